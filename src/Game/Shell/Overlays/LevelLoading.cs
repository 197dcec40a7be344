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
/// The curtain between scenes. It covers the screen while another scene loads, or while somebody rebuilds the open one.
/// Whoever needs it closed longer registers for that and closes it himself.
/// </summary>
public sealed class LevelLoading : Component
{
    const float UntilCovered = 0.7f, AfterRebuilding = 0.2f, AtMost = 8, UntilReady = 3;   // seconds
    const string HasOpened = "First2";   // a preference: newcomers have seen the first picture

    /// <summary>Pictures to choose from; newcomers see the first.</summary>
    public List<Sprite> bgSprites = [];
    public Image? backGroundImg;

    Action? onLoad, onDone, onFailed;
    bool isCloseManually;
    string? scene;

    /// <summary>Counts the requests: one that was overtaken by the next must not open the curtain.</summary>
    int request;

    public static LevelLoading Instance { get; private set; } = null!;

    public bool IsShown => Object.Shown;

    /// <summary>Nothing can be seen behind it, until it begins to open.</summary>
    public bool IsOpaque => IsShown && !Get<PanelFadeAnimation>()!.IsClosing;

    /// <summary>Of all copies, the first lives on through every scene.</summary>
    public void Init()
    {
        var root = Object.Parent!;
        if (Instance != null)
        {
            root.Destroy();
            return;
        }
        Instance = this;
        root.SetParent(null);   // only roots live on
        root.Survives = true;
    }

    protected override void OnEnabled()
    {
        if (backGroundImg != null && bgSprites.Count > 0) backGroundImg.Sprite = Preferences.Has(HasOpened) ? Dice.Pick(bgSprites) : bgSprites[0];
    }

    /// <summary>Covers the screen and changes to another scene.</summary>
    /// <param name="scene">One of <see cref="SceneKey"/>.</param>
    /// <param name="onFailed">Called if that scene cannot be opened; the player comes home instead.</param>
    public void Active(string scene, Action? onLoad = null, Action? onDone = null, bool isCloseManually = false, Action? onFailed = null)
    {
        (this.scene, this.onLoad, this.onDone, this.onFailed, this.isCloseManually) = (scene, onLoad, onDone, onFailed, isCloseManually);
        Cover();
    }

    /// <summary>Covers the screen while the callback rebuilds the open scene.</summary>
    public void Active(Action onLoad)
    {
        (scene, this.onLoad, onDone, onFailed) = (null, onLoad, null, null);
        Cover();
        CallLater(AutoDeactive, AtMost);
    }

    /// <summary>Keeps the curtain closed until <see cref="TriggerClose"/>.</summary>
    public void RegisterTriggerClose() => isCloseManually = true;
    public void TriggerClose() => isCloseManually = false;

    public void Close()
    {
        CancelAllCalls();
        Get<PanelFadeAnimation>()!.Close(Deactive);
    }

    public void Deactive()
    {
        Preferences.Set(HasOpened, 1);
        Object.Hide();
    }

    void Cover()
    {
        Clock.Scale = 1;   // whatever has stopped the time lies behind it now, and would stop the curtain too
        request++;
        CancelAllCalls();
        Get<PanelFadeAnimation>()!.Show();
        CallLater(OnLoad, UntilCovered);
    }

    void OnLoad()
    {
        RunOnLoad();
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
        CallLater(Close, AfterRebuilding);
    }

    void RunOnLoad()
    {
        var call = onLoad;
        onLoad = null;
        call?.Invoke();
    }

    /// <summary>Somebody wanted to close it and never did.</summary>
    void AutoDeactive()
    {
        RunOnLoad();
        Deactive();
    }

    async Task DoLoadScene(string scene)
    {
        var own = request;
        try
        {
            await Scenes.Load(scene).Activate();
            if (own == request) onDone?.Invoke();   // else it belongs to the next, whose scene is still on its way
        }
        catch (Exception error) when (own == request)
        {
            Log.Error(error, $"changing to scene {scene}");
            isCloseManually = false;   // whoever wanted to open the curtain is not there
            var call = onFailed;
            (onDone, onFailed) = (null, null);   // neither has anything to do with the village
            call?.Invoke();
            if (scene != SceneKey.MENU) await DoLoadScene(SceneKey.MENU);
            MessagePanel.Create(static panel => panel.SetUp(LocalizationHandler.GetText("Common/SceneFailed", "This place could not be opened.")));
        }
        await Tasks.Until(() => !isCloseManually || own != request);
        Screen.Window.GetReady();
        var atLast = Clock.RealNow + UntilReady;
        await Tasks.Until(() => Screen.Window.IsReady || Clock.RealNow > atLast || own != request);
        if (own == request) Close();
    }
}
