using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.Dungeon.Screens;

/// <summary>Before the first stage of the later dungeons: one style for the whole run.</summary>
public sealed class StyleSelectPanel : CardOffer<StyleSelectPanel>
{
    protected override List<BuffData> Draw(int count) =>
        BuffPool.GetAvailableStyles(count, static card => BattleDungeonController.Instance?.rules.Forbid(card) == true);
}
