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
    static readonly List<FlightTarget> visible = [];   // the last one shown is on top

    /// <summary>The item's id, such as 09000000 for coins. Empty for all items without a target of their own.</summary>
    public string item = "";

    protected override void OnEnabled() => visible.Add(this);
    protected override void OnDisabled() => visible.Remove(this);

    /// <summary>The visible target of a reward: its own, or else the one for all items. Null if there is none.</summary>
    public static FlightTarget? For(ItemData reward)
    {
        var screen = PanelManager.Instance?.Screen;
        return visible.FindLast(target => target.item.Length > 0 && IsUncovered(target, screen) && target.Accepts(reward))
            ?? visible.FindLast(target => target.item.Length == 0 && IsUncovered(target, screen));
    }

    /// <summary>Whether the reward is of the target's kind. Qualities and sets do not matter.</summary>
    bool Accepts(ItemData reward) => new ItemData(item) is var kind && kind.GetTypeID() == reward.GetTypeID() && kind.GetItemTypeID() == reward.GetItemTypeID();

    /// <summary>Whether no screen covers the target.</summary>
    static bool IsUncovered(FlightTarget target, Panel? screen)
    {
        for (var at = target.Object; at is not null; at = at.Parent)
            if (at == screen?.Object || at.Get<Panel>() is { Layer: > PanelLayer.Screen }) return true;
        return screen == null;
    }
}
