namespace Game.Core.Data;

/// <summary>A reward as tables and save records hold it: an item id or one of the short ids "100" to "108", and how many.</summary>
public record struct RewardInfo(string id, int amount)
{
    // Fields, since saves hold fields.
    public string id = id;
    public int amount = amount;
}

/// <summary>One line of a reward that can be granted and shown.</summary>
public sealed class RewardPackage
{
    public readonly ItemData item;
    public int amount;

    /// <summary>Runs when the line's view is clicked and has no preview of its own.</summary>
    public readonly Action? onClick;

    public RewardPackage(ItemData item, int amount, Action? onClick = null) =>
        (this.item, this.amount, this.onClick) = (item, amount, onClick);

    public RewardPackage(RewardInfo line) : this(ItemData.Of(line.id), line.amount) { }

    /// <summary>Lines of a table or a save, ready to be granted and shown.</summary>
    public static List<RewardPackage> Of(IEnumerable<RewardInfo> lines) => [.. lines.Select(static line => new RewardPackage(line))];

    /// <summary>One line for each item, to be shown.</summary>
    public static List<RewardPackage> Joined(IEnumerable<RewardPackage> lines) =>
        [.. lines.GroupBy(static line => line.item).Select(static same => new RewardPackage(same.Key, same.Sum(static line => line.amount)))];

    public override string ToString() => $"{item.itemName}\t{item.quality}\t{item.setType}";
}
