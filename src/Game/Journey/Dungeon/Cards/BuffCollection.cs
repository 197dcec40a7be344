using Engine.Templates;
using Game.Core.Data;

namespace Game.Journey.Dungeon.Cards;

/// <summary>Every card. Row i + 1 of the table belongs to the i-th card, whatever its labels say.</summary>
public sealed class BuffCollection : DataAsset
{
    public BuffCardSO[] collection = [];
    public Dictionary<int, BuffCardSO> dict = [];

    /// <summary>Attack percent that a thrown bomb gains per other bomb card held.</summary>
    public int bombStackDamageBonus = 50;

    public BuffCardSO Get(int id) => dict[id];

    public void ApplyData(List<RowData> rows)
    {
        dict = [];
        foreach (var (row, card) in rows.Skip(1).Zip(collection))
            card.ApplyData(row.Int(2), [row.Int(3), row.Int(4), row.Int(5)], row.Int(6));
        foreach (var card in collection) dict.Add(card.id, card);
        bombStackDamageBonus = rows[0].Int(9, bombStackDamageBonus);
    }
}
