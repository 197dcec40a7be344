using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Shell.Kit;

/// <summary>
/// A row of tabs and the pages that they open. The tabs are its children. Q and E, the page keys and the pad's shoulder
/// buttons turn to the next tab. Tabs that are not clickable are locked and skipped.
/// </summary>
public sealed class Tabs : Component, IFrame
{
    readonly List<TabButton> tabs = [];
    int current = -1;

    /// <summary>The pages, in the order of the tabs. Empty if the screen fills a single page itself.</summary>
    public List<GameObject> pages = [];

    /// <summary>Whether keys and pad buttons turn the tabs. Off for tabs within a page, since those keys turn the tabs of the screen.</summary>
    public bool hasKeys = true;

    /// <summary>The sound of turning to another tab: a key in the sound catalogue.</summary>
    [NamesSound] public string sound = "Tabs.turnSFX";

    /// <summary>Methods run when <see cref="Open"/> turns to another tab.</summary>
    [Calls] public string change = "";

    /// <summary>Raised with the number of the new tab when <see cref="Open"/> turns to it.</summary>
    public event Action<int>? Changed;

    /// <summary>The number of the open tab. Setting it turns without a sound and without <see cref="change"/>.</summary>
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

    /// <summary>Opens a tab like a click on it. Does nothing for the open one.</summary>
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

    /// <summary>Clicks the next tab that is not locked. Does nothing while a popup covers the tabs.</summary>
    void Turn(int direction)
    {
        if (current < 0 || !IsReachable(tabs[current])) return;
        for (var next = current + direction; next >= 0 && next < tabs.Count; next += direction)
        {
            if (!tabs[next].Object.Shown || tabs[next].Get<Button>() is not { Clickable: true } button) continue;
            button.Click();
            return;
        }
    }

    /// <summary>Whether nothing covers the tab.</summary>
    static bool IsReachable(TabButton tab)
    {
        var rect = (Rect)tab.Object.Placement!;
        return Pointers.At(rect.ToWindow(rect.Centre)) == tab.Object;
    }
}
