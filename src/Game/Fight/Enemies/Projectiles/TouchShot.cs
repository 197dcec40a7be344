using Engine.Physics;
using Game.Core;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>A projectile that reacts to touching hunters, people in side quests, ground or walls, but no enemies.</summary>
public abstract class TouchShot : ThrowInf, ITriggerEnter
{
    public void TriggerEnter(Collider other)
    {
        if (isDeactive) return;
        if (other.Layer is Layers.Platform or Layers.Wall) OnTouchGround(other);
        else if (other.Object.Tag == BattleGameUtility.PLAYER_TAG)
        {
            if (other.Get<Character>() is { } target) OnTouchPlayer(target);
        }
        else if (other.Get<IHurtable>() is { } somebody) OnTouchOther(somebody);
    }

    /// <summary>Damages a hunter and ends the flight. Some projectiles fly on instead.</summary>
    protected virtual void OnTouchPlayer(Character target)
    {
        OnHitObject(target);
        Deactive();
    }

    /// <summary>Hurts a person in a side quest and ends the flight.</summary>
    protected virtual void OnTouchOther(IHurtable somebody)
    {
        somebody.OnHurt();
        Deactive();
    }

    /// <summary>Ends the flight at ground or a wall.</summary>
    protected virtual void OnTouchGround(Collider ground) => Deactive();
}
