using System.Numerics;
using Engine.Physics;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>An explosion that hurts every enemy within a radius once.</summary>
sealed class Blast
{
    readonly Collider[] found = new Collider[32];   // reused for every explosion, which hits no more than these

    /// <summary>The enemies hit by the last explosion.</summary>
    public readonly List<Character> victims = [];

    /// <summary>Explodes: hurts all enemies within the radius (in units), and hits objects that can be broken.</summary>
    public void Burst(PlayerController hunters, Vector2 at, float radius, int damage)
    {
        victims.Clear();
        var count = Physics.OverlapCircle(at, radius, hunters.hitLayer, found);
        for (var i = 0; i < count; i++)
            if (HitBox.FighterOf(found[i]) is { } victim)
            {
                if (!victims.Contains(victim)) victims.Add(victim);
            }
            else found[i].Get<DestroyableObject>()?.OnHit();
        foreach (var victim in victims)
            victim.Hurt(damage, hunters, battleEffectType: BattleEffectType.Blast, isFirstHit: true);
    }
}
