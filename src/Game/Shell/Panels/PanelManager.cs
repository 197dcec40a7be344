using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Time;
using Game.Data.Saves;
using Game.Registry;
using Game.Shell.Start;

namespace Game.Shell.Panels;

/// <summary>A scene's panels are its children. It knows which are open, and hands the back key to the topmost.</summary>
public sealed class PanelManager : Component, IFrame
{
    readonly List<Panel> panels = [];
    readonly List<Panel> stack = [];   // the last one opened stands last

    public static PanelManager? Instance { get; private set; }

    /// <summary>Off while something plays that must not be left half-way.</summary>
    [NotAuthored] public bool canBack = true;

    public IReadOnlyList<Panel> Panels => panels;

    protected override void OnCreated() => Instance = this;
    protected override void OnDestroyed() { if (Instance == this) Instance = null; }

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

    public void Register(Panel panel)
    {
        if (!panels.Contains(panel)) panels.Add(panel);
    }

    public void DeRegister(Panel panel) => panels.Remove(panel);

    /// <summary>One that still lies among the others keeps its place.</summary>
    public void OnPanelShown(Panel panel)
    {
        if (!stack.Contains(panel)) stack.Add(panel);
    }

    public void OnPanelHidden(Panel panel)
    {
        if (stack.Count > 0 && stack[^1] == panel) stack.RemoveAt(stack.Count - 1);
    }

    /// <summary>Clears the screen before a jump to another one.</summary>
    public void CloseAnythingBut(params Panel?[] excludes)
    {
        foreach (var panel in panels.ToArray())
            if (!panel.IsDestroyed && panel.Object.Shown && !excludes.Contains(panel)) panel.Close();
    }

    public bool IsAnythingOpenned(params Panel?[] excludes) =>
        panels.Exists(panel => !panel.IsDestroyed && panel.Object.Shown && !excludes.Contains(panel));

    public void Frame()
    {
        if (canBack && (Controls.BackWentDown || IsLeftByPad) && stack.Count > 0 && !IsTutorialRunning) GoBack();
    }

    /// <summary>The pad's right button closes what is open over the village or over a paused fight; elsewhere it dashes.</summary>
    bool IsLeftByPad =>
        Devices.WentDown(PadButton.FaceRight) && (Scenes.ActiveName == SceneKey.MENU || Clock.Scale == 0)
        && stack.Exists(static panel => !panel.IsDestroyed && panel.Object.IsActive && !panel.isPersistant);

    /// <summary>The village's lessons do not keep anybody from pausing a fight.</summary>
    static bool IsTutorialRunning =>
        DataManager.Instance is { isInit: true } data
        && (!data.campaignSaveData.isTutorialFinished || data.userSaveData.functionTutStep != -1 && Scenes.ActiveName == SceneKey.MENU);

    void GoBack()
    {
        while (stack.Count > 0 && (stack[^1].IsDestroyed || !stack[^1].Object.Shown && !stack[^1].isPersistant)) stack.RemoveAt(stack.Count - 1);
        if (stack.Count == 0) return;

        var top = stack[^1];
        if (!top.isPersistant) stack.RemoveAt(stack.Count - 1);
        top.OnBack();
    }
}
