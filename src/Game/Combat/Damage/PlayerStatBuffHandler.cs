using Engine.Objects;
using Game.Combat.Fighters;
using Game.Dungeon.Cards;

namespace Game.Combat.Damage;

/// <summary>The buff cards in force on a fighter during a dungeon run.</summary>
public sealed class PlayerStatBuffHandler : Component
{
    public readonly List<BuffData> currentBuffs = [];

    /// <summary>Applies the cards anew for a stage: lasting effects every time, one-time effects only once per run.</summary>
    public void SetUp(List<BuffData> buffs)
    {
        var player = Get<Character>()!;
        currentBuffs.Clear();
        player.statBonusHandler.Clear();
        foreach (var given in buffs)
        {
            var held = new BuffData(given.buffCard, given.buffLevel) { isUsed = given.isUsed };
            currentBuffs.Add(held);
            held.buffCard.ApplyBuff(player, held.buffLevel);
            if (held.isUsed) continue;
            held.buffCard.ApplyOnce(player, held.buffLevel);
            held.isUsed = given.isUsed = true;
        }
    }

    public void Clear()
    {
        foreach (var held in currentBuffs) held.buffCard.Clear();
        currentBuffs.Clear();
    }
}
