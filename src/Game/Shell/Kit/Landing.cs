using Engine.Objects;
using Game.Data;

namespace Game.Shell.Kit;

/// <summary>Where rewards of some kind fly to while it can be seen: a counter, the experience bar, the door of the bag.</summary>
public sealed class Landing : Component
{
    static readonly List<Landing> seen = [];   // the one shown last lies on top

    /// <summary>The item's id, as 09000000 for coins; without one everything that is counted nowhere else.</summary>
    public string item = "";

    protected override void OnEnabled() => seen.Add(this);
    protected override void OnDisabled() => seen.Remove(this);

    public static Landing? For(ItemData reward) =>
        seen.FindLast(landing => landing.item.Length > 0 && new ItemData(landing.item) is var kind && kind.GetTypeID() == reward.GetTypeID() && kind.GetItemTypeID() == reward.GetItemTypeID())
        ?? seen.FindLast(static landing => landing.item.Length == 0);
}
