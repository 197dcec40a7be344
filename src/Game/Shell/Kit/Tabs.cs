using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Shell.Kit;

/// <summary>
/// Tabs, its own children, and the pages that they open. Q and E, the page keys or the pad's shoulders lead to the
/// neighbour. A tab that is not clickable is locked and passed over.
/// </summary>
public sealed class Tabs : Component, IFrame
{
    readonly List<TabButton> tabs = [];
    int current = -1;

    /// <summary>In the order of the tabs; fewer, or none, if the screen fills its one page itself.</summary>
    public List<GameObject> pages = [];

    /// <summary>Off for tabs within a page: there the shoulders belong to the outer ones.</summary>
    public bool hasKeys = true;

    /// <summary>The moment in the catalogue of sounds.</summary>
    [NamesSound] public string sound = "Tabs.turnSFX";

    /// <summary>Operations that a change runs.</summary>
    [Calls] public string change = "";

    public event Action<int>? Changed;

    /// <summary>The open one. Setting it runs no operations; <see cref="Open"/> does.</summary>
    public int Current
    {
        get => Math.Max(0, current);
        set
        {
            current = value;
            for (var i = 0; i < tabs.Count; i++) tabs[i].Active = i == value;
            for (var i = 0; i < pages.Count; i++) pages[i].Shown = i == value;
        }
    }

    protected override void OnCreated()
    {
        foreach (var child in Object.Children)
        {
            if (child.Get<TabButton>() is not { } tab) continue;
            var place = tabs.Count;
            tabs.Add(tab);
            child.Get<Button>()?.Clicked += () => Open(place);
        }
        if (current < 0) current = Math.Max(0, tabs.FindIndex(static tab => tab.Active));
        Current = current;
    }

    /// <summary>What a click on a tab does; on the open one nothing.</summary>
    public void Open(int tab)
    {
        if (tab == current || tab < 0 || tab >= tabs.Count) return;
        Current = tab;
        SoundManager.Play(sound);
        Changed?.Invoke(tab);
        Call.Run(this, change);
    }

    public void Frame()
    {
        if (!hasKeys || Devices.IsTyping) return;
        if (Devices.WentDown(Key.Q) || Devices.WentDown(Key.PageUp) || Devices.WentDown(PadButton.LeftShoulder)) Turn(-1);
        else if (Devices.WentDown(Key.E) || Devices.WentDown(Key.PageDown) || Devices.WentDown(PadButton.RightShoulder)) Turn(1);
    }

    void Turn(int way)
    {
        if (current < 0 || !IsReachable(tabs[current])) return;
        for (var next = current + way; next >= 0 && next < tabs.Count; next += way)
        {
            if (!tabs[next].Object.Shown || tabs[next].Get<Button>() is not { Clickable: true } button) continue;
            button.Click();
            return;
        }
    }

    /// <summary>No popup lies over them.</summary>
    static bool IsReachable(TabButton tab)
    {
        var rect = (Rect)tab.Object.Placement!;
        return Pointers.At(rect.ToWindow(rect.Centre)) == tab.Object;
    }
}
