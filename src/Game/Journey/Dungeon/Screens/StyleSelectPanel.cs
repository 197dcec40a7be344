using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.Dungeon.Screens;

/// <summary>Offers styles for the whole run, before the first stage of later dungeons.</summary>
public sealed class StyleSelectPanel : CardOffer<StyleSelectPanel>
{
    protected override List<BuffData> Draw(int count) =>
        BuffPool.GetAvailableStyles(count, static card => BattleDungeonController.Instance?.rules.Forbid(card) == true);
}
