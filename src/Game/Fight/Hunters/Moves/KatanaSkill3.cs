using System.Numerics;
using Engine.Physics;

namespace Game.Fight.Hunters.Moves;

/// <summary>Zeduz's ultimate: one cut through everything in front of him.</summary>
public sealed class KatanaSkill3 : UltimateSkill
{
    /// <summary>Width and height of the area ahead that is hit, in units.</summary>
    public Vector2 size = new(15, 8);

    /// <summary>Reach below the feet in units, since the ground may slope down.</summary>
    const float Below = 1.5f;

    protected override float ShakePower => 6;

    protected override void LandHit()
    {
        var feet = Hunter.Position;
        foreach (var collider in Physics.OverlapBox(feet - new Vector2(0, Below), feet + size with { X = size.X * Hunter.GetFacing() }, Hunter.hitLayer))
            Hunter.HitCollider(collider, isFinalAttack: false, Hit(0), skillType: 3);
    }
}
