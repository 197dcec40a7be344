using Engine.Objects;
using Game.Core.Data;
using Game.Shell.Panels;

namespace Game.Shell.Kit;

/// <summary>
/// The target to which rewards of one kind fly while it is visible: a counter, the experience bar, or the button of the
/// inventory.
/// </summary>
public sealed class FlightTarget : Component
{
    static readonly List<FlightTarget> seen = [];   // the last one shown is on top

    /// <summary>The item's id, such as 09000000 for coins. Empty for all items without a target of their own.</summary>
    public string item = "";

    protected override void OnEnabled() => seen.Add(this);
    protected override void OnDisabled() => seen.Remove(this);

    public static FlightTarget? For(ItemData reward)
    {
        var screen = PanelManager.Instance?.Screen;
        return seen.FindLast(landing => landing.item.Length > 0 && IsSeen(landing, screen) && landing.Takes(reward))
            ?? seen.FindLast(landing => landing.item.Length == 0 && IsSeen(landing, screen));
    }

    bool Takes(ItemData reward) => new ItemData(item) is var kind && kind.GetTypeID() == reward.GetTypeID() && kind.GetItemTypeID() == reward.GetItemTypeID();

    /// <summary>No screen covers the target.</summary>
    static bool IsSeen(FlightTarget landing, Panel? screen)
    {
        for (var at = landing.Object; at is not null; at = at.Parent)
            if (at == screen?.Object || at.Get<Panel>() is { Layer: > PanelLayer.Screen }) return true;
        return screen == null;
    }
}
