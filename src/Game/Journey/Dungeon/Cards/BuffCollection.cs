using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Journey.Dungeon.Cards;

/// <summary>Every card. Row i + 1 of the table belongs to the i-th card, whatever its labels say.</summary>
public sealed class BuffCollection : TableData
{
    public BuffCardSO[] collection = [];
    public Dictionary<int, BuffCardSO> dict = [];

    /// <summary>Attack percent that a thrown bomb gains per other bomb card held.</summary>
    [Cell("bomb attack % per further bomb card")] public int bombStackDamageBonus = 50;

    public BuffCardSO Get(int id) => dict[id];

    protected internal override void Read(Spreadsheets sheets)
    {
        var tab = sheets.Tab("dataDungeonMap/cards");
        dict = [];
        foreach (var (row, card) in tab.Rows.Zip(collection))
            card.ApplyData(row.Int("weight"), [row.Int("level 1"), row.Int("level 2"), row.Int("level 3")], row.Int("rarity"));
        foreach (var card in collection) dict.Add(card.id, card);
        Cells.Fill(this, tab);
    }
}
