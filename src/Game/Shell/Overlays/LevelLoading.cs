using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Start;

namespace Game.Shell.Overlays;

/// <summary>
/// The loading screen between scenes. It covers the screen while a scene loads, or while code rebuilds the open one. Code
/// that needs it longer calls <see cref="RegisterTriggerClose"/>, then <see cref="TriggerClose"/>.
/// </summary>
public sealed class LevelLoading : Component
{
    const float CoverSeconds = 0.7f;   // from the request until the screen is surely opaque
    const float SecondsAfterRebuild = 0.2f;   // from the end of a rebuild until the screen begins to close
    const float MostRebuildSeconds = 8;   // a rebuild that takes longer no longer keeps the screen covered
    const float MostTextureSeconds = 3;   // longest wait for the textures behind the screen
    const string SeenKey = "First2";   // a preference, set once a loading screen has been seen

    /// <summary>The pictures, of which one is chosen at random. New players see the first.</summary>
    public List<Sprite> bgSprites = [];
    public Image? backGroundImg;

    Action? onLoad, onDone, onFailed;
    bool isCloseManually;   // the screen stays covered until other code says that it is ready
    string? scene;   // the scene to load; null for a rebuild of the open one

    /// <summary>The number of the latest request. An earlier one must not close the loading screen.</summary>
    int request;

    public static LevelLoading Instance { get; private set; } = null!;

    public bool IsShown => Object.Shown;

    /// <summary>Whether everything behind the loading screen is hidden. False while it fades in or out.</summary>
    public bool IsOpaque => IsShown && Get<PanelFadeAnimation>()!.IsSteady;

    /// <summary>Keeps the first copy for all scenes, and destroys any further one.</summary>
    public void Init()
    {
        var root = Object.Parent!;
        if (Instance != null)
        {
            root.Destroy();
            return;
        }
        Instance = this;
        root.SetParent(null);   // only root objects can survive a change of scenes
        root.Survives = true;
    }

    /// <summary>Chooses the picture.</summary>
    protected override void OnEnabled()
    {
        if (backGroundImg != null && bgSprites.Count > 0) backGroundImg.Sprite = Preferences.Has(SeenKey) ? Dice.Pick(bgSprites) : bgSprites[0];
    }

    /// <summary>Covers the screen and loads another scene.</summary>
    /// <param name="scene">One of <see cref="SceneKey"/>.</param>
    /// <param name="onLoad">Called when the screen is covered, before the scene loads.</param>
    /// <param name="onDone">Called when the scene is open, still behind the loading screen.</param>
    /// <param name="isCloseManually">Keeps the screen covered until <see cref="TriggerClose"/> is called.</param>
    /// <param name="onFailed">Called if the scene cannot be opened. The village is opened instead.</param>
    public void Active(string scene, Action? onLoad = null, Action? onDone = null, bool isCloseManually = false, Action? onFailed = null)
    {
        (this.scene, this.onLoad, this.onDone, this.onFailed, this.isCloseManually) = (scene, onLoad, onDone, onFailed, isCloseManually);
        Cover();
    }

    /// <summary>
    /// Covers the screen, then calls back to rebuild the open scene. Closes after that, unless
    /// <see cref="RegisterTriggerClose"/> has been called, and after eight seconds in any case.
    /// </summary>
    public void Active(Action onLoad)
    {
        (scene, this.onLoad, onDone, onFailed) = (null, onLoad, null, null);
        Cover();
        CallLater(AutoDeactive, MostRebuildSeconds);
    }

    /// <summary>Keeps the screen covered until <see cref="TriggerClose"/> is called, or <see cref="Close"/> if no scene is loaded.</summary>
    public void RegisterTriggerClose() => isCloseManually = true;

    /// <summary>Lets the loading screen close as soon as the new scene is ready.</summary>
    public void TriggerClose() => isCloseManually = false;

    /// <summary>Fades the loading screen out as soon as the textures behind it are loaded.</summary>
    public void Close()
    {
        CancelAllCalls();
        CloseWhenReady().Forget();
    }

    async Task CloseWhenReady()
    {
        var (own, textures) = (request, TextureWait.Begin(MostTextureSeconds));
        while (!textures.IsOver) await Tasks.NextFrame();
        if (own == request) Get<PanelFadeAnimation>()!.Close(Deactive);
    }

    /// <summary>Hides the loading screen at once, and notes that the player has seen one.</summary>
    public void Deactive()
    {
        Preferences.Set(SeenKey, 1);
        Object.Hide();
    }

    /// <summary>Shows the loading screen and continues with <see cref="OnLoad"/> once it is opaque. Also ends a pause of the game.</summary>
    void Cover()
    {
        Clock.Scale = 1;   // a paused game would also stop the loading screen
        request++;
        CancelAllCalls();
        if (!IsOpaque) Get<PanelFadeAnimation>()!.Show();   // otherwise it would disappear and fade in again
        CallLater(OnLoad, CoverSeconds);
    }

    /// <summary>Calls back, then loads the scene. Without a scene it closes, unless the caller closes it.</summary>
    void OnLoad()
    {
        CallOnLoad();
        if (scene != null)
        {
            DoLoadScene(scene).Forget();
            return;
        }
        if (isCloseManually)
        {
            isCloseManually = false;
            return;
        }
        CancelAllCalls();
        CallLater(Close, SecondsAfterRebuild);
    }

    void CallOnLoad()
    {
        var call = onLoad;
        onLoad = null;
        call?.Invoke();
    }

    /// <summary>Hides the screen at once if a rebuild has not finished in time.</summary>
    void AutoDeactive()
    {
        CallOnLoad();
        Deactive();
    }

    /// <summary>Loads a scene and closes when everything is ready. Opens the village if that fails.</summary>
    async Task DoLoadScene(string scene)
    {
        var own = request;
        try
        {
            await Scenes.Load(scene).Activate();
            if (own == request) onDone?.Invoke();   // otherwise the callback belongs to a newer request
        }
        catch (Exception error) when (own == request)
        {
            Log.Error(error, $"changing to scene {scene}");
            isCloseManually = false;   // the scene that would have called TriggerClose is not there
            var call = onFailed;
            (onDone, onFailed) = (null, null);   // they belong to the scene that failed
            call?.Invoke();
            if (scene != SceneKey.MENU) await DoLoadScene(SceneKey.MENU);
            MessagePanel.Create(static panel => panel.SetUp(LocalizationHandler.GetText("Common/SceneFailed", "This place could not be opened.")));
        }
        await Tasks.Until(() => !isCloseManually || own != request);
        if (own == request) Close();
    }
}
