namespace Game.Core.Data;

/// <summary>
/// A reward in tables and saves: an item id, or one of the short ids "100" to "108" for currencies, and an amount.
/// </summary>
public record struct RewardInfo(string id, int amount)
{
    // Fields, since saves hold fields.
    public string id = id;
    public int amount = amount;
}

/// <summary>A reward that can be granted and shown: an item and an amount.</summary>
public sealed class RewardPackage
{
    public readonly ItemData item;
    public int amount;

    /// <summary>Called when the player clicks the reward, if its item has no details to show.</summary>
    public readonly Action? onClick;

    public RewardPackage(ItemData item, int amount, Action? onClick = null) =>
        (this.item, this.amount, this.onClick) = (item, amount, onClick);

    public RewardPackage(RewardInfo line) : this(ItemData.Of(line.id), line.amount) { }

    /// <summary>Converts rewards from a table or a save.</summary>
    public static List<RewardPackage> Of(IEnumerable<RewardInfo> lines) => [.. lines.Select(static line => new RewardPackage(line))];

    /// <summary>One reward per item with the sum of its amounts, for showing them.</summary>
    public static List<RewardPackage> SumByItem(IEnumerable<RewardPackage> lines) =>
        [.. lines.GroupBy(static line => line.item).Select(static same => new RewardPackage(same.Key, same.Sum(static line => line.amount)))];

    public override string ToString() => $"{item.itemName}\t{item.quality}\t{item.setType}";
}
