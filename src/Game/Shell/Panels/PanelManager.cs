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

/// <summary>A scene's panels are its children. It puts each into its layer, and hands the back key to the topmost.</summary>
public sealed class PanelManager : Component, IFrame
{
    readonly List<Panel> panels = [];

    public static PanelManager? Instance { get; private set; }

    /// <summary>Off while something plays that must not be left half-way.</summary>
    [NotAuthored] public bool canBack = true;

    public IReadOnlyList<Panel> Panels => panels;

    protected override void OnCreated() => Instance = this;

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
            catch (Exception error) { Log.Error(error, child.Name); }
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

    /// <summary>Runs at the daily reset, a second before the new day. Refreshes after that, when all countdowns to it have ended.</summary>
    async void OnNewDay()
    {
        var begin = GameDay.Current(TimeManager.GetCurrentTime());
        await Tasks.Until(() => TimeManager.GetCurrentTime() >= begin);
        await Tasks.NextFrame();
        RefreshOpen();
    }

    void OnLanguageChanged(LanguageKey language) => RefreshOpen();

    void RefreshOpen()
    {
        foreach (var panel in panels.FindAll(static panel => panel.IsOpen))
        {
            try { panel.Refresh(); }
            catch (Exception error) { Log.Error(error, panel.Object.Name); }
        }
    }

    public void Register(Panel panel)
    {
        if (!panels.Contains(panel)) panels.Add(panel);
    }

    public void DeRegister(Panel panel) => panels.Remove(panel);

    /// <summary>It comes to the front of its layer. A popup that a reward has opened lies above that reward.</summary>
    public void OnPanelShown(Panel panel)
    {
        Register(panel);
        if (panel.Layer == PanelLayer.Ground || panel.Object.Parent != Object) return;

        var isOverReward = panel.Layer == PanelLayer.Popup && panels.Exists(static one => one is { IsOpen: true, Layer: PanelLayer.Reward });
        (panel.Get<OwnOrder>() ?? panel.Object.Add<OwnOrder>()).order = (int)(isOverReward ? PanelLayer.Reward : panel.Layer);
        if (!panel.IsOpen) panel.Object.SiblingIndex = int.MaxValue;
    }

    /// <summary>Clears the ground before a jump to another screen.</summary>
    public void CloseAnythingBut(params Panel?[] excludes)
    {
        foreach (var panel in panels.ToArray())
            if (panel.IsOpen && panel.Layer != PanelLayer.Ground && !excludes.Contains(panel)) panel.Close();
    }

    /// <summary>Behind the curtain nobody turns back any more, nor leaves the game while it starts.</summary>
    public void Frame()
    {
        if (!canBack || LoadingScreen.Instance != null || LevelLoading.Instance is { IsShown: true } || !Controls.Back.WentDown && !IsLeftByPad) return;
        if (Top is not { AcceptsInput: true } top || IsTeaching && top.isPersistant) return;
        if (top.AllBelow<DropDown>().Find(static choice => choice.IsUnfolded) is { } choice) choice.Fold();   // that lies on top of it
        else top.OnBack();
    }

    /// <summary>The panel that the back key means.</summary>
    public Panel? Top
    {
        get
        {
            Panel? top = null;
            foreach (var panel in panels)
                if (panel.Layer is PanelLayer.Ground or PanelLayer.Screen or PanelLayer.Popup or PanelLayer.Reward
                    && (panel.IsOpen || panel is { isPersistant: true, IsDestroyed: false }) && (top is null || Height(panel).CompareTo(Height(top)) > 0))
                    top = panel;
            return top;
        }
    }

    /// <summary>The screen that hides everything under it; null over the bare ground.</summary>
    public Panel? Screen => panels.Where(static panel => panel is { IsOpen: true, Layer: PanelLayer.Screen }).MaxBy(Height);

    /// <summary>Nothing is open over the ground, so that news cover nothing.</summary>
    public bool IsBare => !panels.Exists(static panel => panel is { IsOpen: true, Layer: not (PanelLayer.Ground or PanelLayer.Toast or PanelLayer.Tip) });

    /// <summary>A page within a screen lies above that screen.</summary>
    (bool, int, int, int) Height(Panel panel)
    {
        var (root, depth) = (panel.Object, 0);
        for (; root.Parent is { } parent && parent != Object; root = parent) depth++;
        return (!panel.isPersistant, root.Get<OwnOrder>()?.order ?? 0, root.SiblingIndex, depth);
    }

    /// <summary>The pad's right button closes what is open over the village or over a paused fight; elsewhere it dashes.</summary>
    bool IsLeftByPad =>
        Devices.WentDown(PadButton.FaceRight) && (Scenes.ActiveName == SceneKey.MENU || Clock.Scale == 0) && Top is { isPersistant: false };

    /// <summary>A lesson is not left by the back key, but what has been opened in it closes.</summary>
    static bool IsTeaching => DataManager.Instance is { isInit: true } && FeatureBook.Lessons.Exists(static goesOn => goesOn());
}
