using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Journey.Dungeon.Cards;

/// <summary>All cards, including styles. A card's id connects it with its row in the table, its texts and its sound.</summary>
public sealed class BuffCollection : TableData
{
    public BuffCardSO[] collection = [];
    public Dictionary<int, BuffCardSO> dict = [];   // the same cards by id

    /// <summary>Damage that bombs gain for each other held card that throws bombs, in percent of attack.</summary>
    [Cell("bomb attack % per further bomb card")] public int bombStackDamageBonus = 50;

    /// <summary>The card with an id. Throws if there is none.</summary>
    public BuffCardSO Get(int id) => dict[id];

    /// <summary>Adds the numbers of the table to the cards, which BuffCollection.xml defines.</summary>
    protected internal override void Read(Spreadsheets sheets)
    {
        var tab = sheets.Tab("dataDungeonMap/cards");
        dict = [];
        foreach (var card in collection) dict.TryAdd(card.id, card);
        foreach (var row in tab.Rows)
            dict.GetValueOrDefault(row.Int("id"))?.ApplyData(
                row.Int("weight"), [row.Int("level 1"), row.Int("level 2"), row.Int("level 3")], row.Int("rarity"));
        CellFields.Fill(this, tab);
    }
}
