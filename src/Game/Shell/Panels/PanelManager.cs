using Engine;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Overlays;
using Game.Shell.Start;

namespace Game.Shell.Panels;

/// <summary>Holds the scene's panels as its children, puts each into its layer, and passes the back key to the topmost one.</summary>
public sealed class PanelManager : Component, IFrame
{
    readonly List<Panel> panels = [];
    long requestFrame = -1;   // in which a panel was last requested; it opens in the next one
    bool isBackDue;   // the back key was pressed, but may wait until that panel is visible

    public static PanelManager? Instance { get; private set; }

    /// <summary>Whether the back key works. Off during animations that must not be interrupted.</summary>
    [NotAuthored] public bool canBack = true;

    /// <summary>All panels of the scene, including hidden ones.</summary>
    public IReadOnlyList<Panel> Panels => panels;

    protected override void OnCreated() => Instance = this;

    /// <summary>Initializes and adds the panels that belong to the scene.</summary>
    protected override void OnStart()
    {
        foreach (var child in Object.Children.ToArray())
        {
            if (child.Get<Panel>() is not { } panel) continue;
            try
            {
                panel.PostInit();
                Register(panel);
            }
            catch (Exception error) { Log.Error(error, $"initializing {child.Name}"); }
        }
    }

    protected override void OnEnabled()
    {
        TimeManager.onDailyRefresh += OnNewDay;
        LocalizationHandler.onLanguageChanged += OnLanguageChanged;
    }

    protected override void OnDisabled()
    {
        TimeManager.onDailyRefresh -= OnNewDay;
        LocalizationHandler.onLanguageChanged -= OnLanguageChanged;
    }

    /// <summary>Called at the daily reset, up to a second before the new day. Refreshes the open panels once the day has begun.</summary>
    async void OnNewDay()
    {
        var newDay = GameDay.Current(TimeManager.GetCurrentTime());
        await Tasks.Until(() => TimeManager.GetCurrentTime() >= newDay);
        await Tasks.NextFrame();
        RefreshOpen();
    }

    void OnLanguageChanged(LanguageKey language) => RefreshOpen();

    void RefreshOpen()
    {
        foreach (var panel in panels.FindAll(static panel => panel.IsOpen))
        {
            try { panel.Refresh(); }
            catch (Exception error) { Log.Error(error, $"refreshing {panel.Object.Name}"); }
        }
    }

    /// <summary>Adds a panel if it is not known yet.</summary>
    public void Register(Panel panel)
    {
        if (!panels.Contains(panel)) panels.Add(panel);
    }

    public void DeRegister(Panel panel) => panels.Remove(panel);

    /// <summary>Moves a panel to the front of its layer. A popup that opens over a reward is drawn above that reward.</summary>
    public void OnPanelShown(Panel panel)
    {
        Register(panel);
        if (panel.Layer == PanelLayer.Ground || panel.Object.Parent != Object) return;

        var isOverReward = panel.Layer == PanelLayer.Popup && panels.Exists(static one => one is { IsOpen: true, Layer: PanelLayer.Reward });
        (panel.Get<OwnOrder>() ?? panel.Object.Add<OwnOrder>()).order = (int)(isOverReward ? PanelLayer.Reward : panel.Layer);
        if (!panel.IsOpen) panel.Object.SiblingIndex = int.MaxValue;
    }

    /// <summary>Closes all panels but the given ones and those of the ground layer.</summary>
    public void CloseAnythingBut(params Panel?[] excludes)
    {
        foreach (var panel in panels.ToArray())
            if (panel.IsOpen && panel.Layer != PanelLayer.Ground && !excludes.Contains(panel)) panel.Close();
    }

    /// <summary>Makes the back key wait for a panel that opens in the next frame, so that it does not close the screen below.</summary>
    internal void ExpectPanel() => requestFrame = Clock.Frames;

    /// <summary>Handles the back key. Does nothing behind a loading screen.</summary>
    public void Frame()
    {
        isBackDue |= Controls.Back.WentDown || ClosesByPad;
        if (!isBackDue || requestFrame == Clock.Frames || panels.Exists(static panel => panel.IsLoading)) return;
        isBackDue = false;
        if (!canBack || LoadingScreen.Instance != null || LevelLoading.Instance is { IsShown: true }) return;
        if (Top is not { AcceptsInput: true } top) return;
        if (IsLessonRunning && top.isPersistant) return;
        if (top.AllBelow<DropDown>().Find(static dropDown => dropDown.IsUnfolded) is { } dropDown) dropDown.Fold();   // it lies over the panel
        else top.OnBack();
    }

    /// <summary>The panel that handles the back key: the topmost open one. Null if there is none.</summary>
    public Panel? Top
    {
        get
        {
            Panel? top = null;
            foreach (var panel in panels)
            {
                if (panel.Layer is not (PanelLayer.Ground or PanelLayer.Screen or PanelLayer.Popup or PanelLayer.Reward)) continue;
                var takesBackKey = panel.IsOpen || panel is { isPersistant: true, IsDestroyed: false };
                if (!takesBackKey) continue;
                if (top is null || DrawingOrder(panel).CompareTo(DrawingOrder(top)) > 0) top = panel;
            }
            return top;
        }
    }

    /// <summary>The topmost open screen; null if there is none.</summary>
    public Panel? Screen => panels.Where(static panel => panel is { IsOpen: true, Layer: PanelLayer.Screen }).MaxBy(DrawingOrder);

    /// <summary>Nothing is open over the ground but toasts and tips.</summary>
    public bool HasNoOpenPanels =>
        !panels.Exists(static panel => panel is { IsOpen: true, Layer: not (PanelLayer.Ground or PanelLayer.Toast or PanelLayer.Tip) });

    /// <summary>
    /// The drawing order of a panel: higher ones are in front. Pages are above their screen, persistent panels below all.
    /// </summary>
    (bool, int, int, int) DrawingOrder(Panel panel)
    {
        var (root, depth) = (panel.Object, 0);
        for (; root.Parent is { } parent && parent != Object; root = parent) depth++;
        return (!panel.isPersistant, root.Get<OwnOrder>()?.order ?? 0, root.SiblingIndex, depth);
    }

    /// <summary>
    /// Whether the pad's right face button has just been pressed to close a panel. During a fight this button is the dash, so it
    /// only closes panels in the village, in a pause, and over a screen, which covers the fight.
    /// </summary>
    bool ClosesByPad
    {
        get
        {
            if (!Devices.WentDown(PadButton.FaceRight) || Top is not { isPersistant: false } top) return false;
            var isOverScreen = Screen is { } screen && screen != top;
            return isOverScreen || Scenes.ActiveName == SceneKey.MENU || Clock.Scale == 0;
        }
    }

    /// <summary>
    /// Whether a lesson is running. The back key then closes panels, but does not leave the village or the fight.
    /// </summary>
    static bool IsLessonRunning => DataManager.Instance is { isInit: true } && FeatureRegistry.Lessons.Exists(static isRunning => isRunning());
}
