using System.Numerics;
using Engine.Physics;

namespace Game.Fight.Moves;

/// <summary>Zeduz' ultimate: one cut through everything in front.</summary>
public sealed class KatanaSkill3 : UltimateSkill
{
    /// <summary>What the cut reaches: so far ahead and so high.</summary>
    public Vector2 size = new(15, 8);

    protected override float Shake => 6;

    protected override void Strike()
    {
        var corner = Hunter.Position;
        foreach (var collider in Physics.OverlapBox(corner, corner + size with { X = size.X * Hunter.GetFacing() }, Hunter.hitLayer))
            Hunter.Strike(collider, isFinalAttack: false, Hit(0), skillType: 3);
    }
}
