using Engine.Physics;
using Engine.Templates;
using Game.Core;

namespace Game.Fight.Hunters.Moves;

/// <summary>Tells auto-play whether an attack or skill is worth using now.</summary>
public abstract class SkillChecking : DataAsset
{
    public float range = 10;   // how far ahead of the hunter to look for enemies, in units
    public LayerMask mask = LayerMask.Of(Layers.Enemy);   // what counts as an enemy

    /// <summary>Whether the attack or skill is worth using now; always, unless overridden.</summary>
    public virtual bool CanUsing() => true;
}

/// <summary>Worth it while an enemy is straight ahead.</summary>
public sealed class NormalCheck : SkillChecking
{
    public override bool CanUsing() =>
        PlayerController.Instance is { } hunter && Physics.Ray(hunter.GetMidPos(), new(hunter.GetFacing(), 0), range, mask).IsHit;
}

/// <summary>Worth it while an enemy ahead is attacking, so that a stagger would interrupt it.</summary>
public sealed class AttackingEnemyCheck : SkillChecking
{
    public override bool CanUsing()
    {
        if (PlayerController.Instance is not { } hunter) return false;
        foreach (var enemy in Physics.OverlapBox(hunter.Position, hunter.Position + new System.Numerics.Vector2(range * hunter.GetFacing(), 2), mask))
            if (enemy.Get<Enemies.EnemyController>() is { IsMidAttack: true }) return true;
        return false;
    }
}

/// <summary>Worth it while enough enemies are in reach of the ultimate.</summary>
public sealed class KatanaSkill3Check : SkillChecking
{
    /// <summary>More enemies than this must be in reach.</summary>
    public int minEnemyRequire = 4;
    public System.Numerics.Vector2 size = new(15, 8);   // width and height of that reach, in units

    public override bool CanUsing()
    {
        if (PlayerController.Instance is not { } hunter) return false;
        var crowd = new Collider[minEnemyRequire + 1];
        return Physics.OverlapBox(hunter.Position, hunter.Position + size with { X = size.X * hunter.GetFacing() }, mask, crowd) > minEnemyRequire;
    }
}
