using Game.Dungeon.Cards;
using Game.Dungeon.Run;

namespace Game.Dungeon.Screens;

/// <summary>Before the first stage of the later dungeons: one style for the whole run.</summary>
public sealed class StyleSelectPanel : CardOffer<StyleSelectPanel>
{
    protected override List<BuffData> Draw(int count) => BuffPool.GetAvailableStyles(count, static card => BattleDungeonController.Instance?.rules.Forbid(card) == true);
}
