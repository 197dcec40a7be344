using System.Numerics;
using Engine;
using Engine.Physics;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.Cards;

/// <summary>A card that throws bombs. Their damage grows with every other held card that throws bombs.</summary>
public abstract class BombThrower : BuffCardSO
{
    /// <summary>Where bombs start, relative to a fighter's feet, in units.</summary>
    protected static readonly Vector2 Hand = new(0, 2);

    public override int GetShown(int level) => GetBonus(level) + FromOthers;

    /// <summary>Damage that the other held cards which throw bombs add to this card's bombs, in percent of attack.</summary>
    public int FromOthers
    {
        get
        {
            var others = 0;
            if (PlayerController.Instance is { } hunters)
                foreach (var held in hunters.GetBuffHandler().currentBuffs)
                    if (held.buffCard is BombThrower && held.buffCard.id != id) others++;
            return others * SheetDataManager.Instance.buffCardCollectionData.bombStackDamageBonus;
        }
    }

    /// <summary>Throws a bomb with the damage of the card's level.</summary>
    /// <param name="power">Above 1 the bomb flies higher and steeper.</param>
    protected void Throw(PlayerController hunters, int level, Vector2 from, BombSize size = BombSize.Small, float power = 1)
    {
        long attack = hunters.cInfo.attack + hunters.statBonusHandler.bonusAtkDamage * hunters.cInfo.attack / 100;
        PoolingManager.Instance?.Take<HandBomb>(nameof(HandBomb)).SetUp(from, (int)(GetShown(level) * attack / 100), hunters, size, power);
    }
}

/// <summary>Throws a small bomb at every dash.</summary>
public sealed class Bombard_SO : BombThrower
{
    public override bool OnDash(PlayerController hunters, int level)
    {
        Throw(hunters, level, hunters.Position + Hand);
        return true;
    }
}

/// <summary>Throws a middle-sized bomb at every swap.</summary>
public sealed class ExplosiveTrick_SO : BombThrower
{
    public override bool IsSimple => true;

    public override bool OnSwap(PlayerController hunters, int level)
    {
        Throw(hunters, level, hunters.Position + Hand, BombSize.Middle);
        return true;
    }
}

/// <summary>When Rovo's second skill strikes, a big bomb is tossed up from the ground three units ahead.</summary>
public sealed class BomToss_SO : BombThrower
{
    const float Ahead = 3;   // from the hunters to the bomb, in units
    const float Above = 2.5f;   // height above the hunters at which the search for the ground starts, in units: below most platforms
    const float Depth = 20;   // how far down the ground is searched, in units
    const float Power = 6;   // of the throw: 1 is normal, more is higher and steeper

    public override int? NeededSkill => 1;

    public override bool OnSkillFinished(PlayerController hunters, int skill, int level)
    {
        if (skill != NeededSkill || hunters.currentCharacter != PlayerController.Rovo) return false;
        var sky = hunters.Position + new Vector2(hunters.GetFacing() * Ahead, Above);
        var ground = Physics.Ray(sky, -Vector2.UnitY, Depth, LayerMask.Of(Layers.Platform));
        Throw(hunters, level, ground is { IsHit: true, Distance: > 0.1f } ? ground.Point + Hand : hunters.Position + Hand, BombSize.Big, Power);
        return true;
    }
}

/// <summary>Every second enemy that the hunters kill, on average, leaves a bomb behind.</summary>
public sealed class DeathWish_SO : BombThrower
{
    public override bool OnKill(PlayerController hunters, Character victim, int level)
    {
        if (Dice.Value >= 0.5f) return false;
        Throw(hunters, level, victim.Position + Hand, BombSize.Middle);
        return true;
    }
}

/// <summary>Bombs are sometimes thrown twice.</summary>
public sealed class DoubleBomb_SO : BuffCardSO
{
    public override bool OnBomb(HandBomb bomb, int level)
    {
        if (bomb.isTwin || Dice.Range(0, 100) >= rates[level]) return false;
        PoolingManager.Instance?.Take<HandBomb>(nameof(HandBomb)).SetUp(bomb.Position, bomb.Damage, bomb.Hunters, bomb.Size, isTwin: true);
        return true;
    }
}

/// <summary>Bombs set enemies on fire.</summary>
public sealed class IncendiaryBomb_SO : FireCard
{
    public override bool OnBomb(HandBomb bomb, int level)
    {
        bomb.SetFire(this);
        return false;   // the flame on the bomb shows the card
    }
}

/// <summary>Bombs explode in a larger radius.</summary>
public sealed class MorePowder_SO : BuffCardSO
{
    public override void ApplyBuff(PlayerController hunters, int level) => hunters.statBonusHandler.bombRange += rates[level];

    /// <summary>Always returns true, which shows the card's effect. The radius is one of the hunters' bonuses.</summary>
    public override bool OnBomb(HandBomb bomb, int level) => true;
}
