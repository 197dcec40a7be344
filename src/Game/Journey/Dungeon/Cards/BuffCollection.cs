using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Journey.Dungeon.Cards;

/// <summary>Every card. Row i + 1 of the table belongs to the i-th card, whatever its labels say.</summary>
public sealed class BuffCollection : TableData
{
    public BuffCardSO[] collection = [];
    public Dictionary<int, BuffCardSO> dict = [];

    /// <summary>Attack percent that a thrown bomb gains per other bomb card held.</summary>
    public int bombStackDamageBonus = 50;

    public BuffCardSO Get(int id) => dict[id];

    protected internal override void Read(Spreadsheets sheets)
    {
        var tab = sheets.Tab("dataDungeonMap/cards");
        dict = [];
        foreach (var (row, card) in tab.Rows.Zip(collection))
            card.ApplyData(row.Int(2), [row.Int(3), row.Int(4), row.Int(5)], row.Int(6));
        foreach (var card in collection) dict.Add(card.id, card);
        bombStackDamageBonus = tab[0].Int(9, bombStackDamageBonus);
    }
}
