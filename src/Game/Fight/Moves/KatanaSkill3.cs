using System.Numerics;
using Engine.Physics;

namespace Game.Fight.Moves;

/// <summary>Zeduz' ultimate: one cut through everything in front.</summary>
public sealed class KatanaSkill3 : UltimateSkill
{
    /// <summary>What the cut reaches: so far ahead and so high.</summary>
    public Vector2 size = new(15, 8);

    /// <summary>Ground may fall away ahead: so far below the soles the cut still reaches.</summary>
    const float Below = 1.5f;

    protected override float Shake => 6;

    protected override void Strike()
    {
        var feet = Hunter.Position;
        foreach (var collider in Physics.OverlapBox(feet - new Vector2(0, Below), feet + size with { X = size.X * Hunter.GetFacing() }, Hunter.hitLayer))
            Hunter.Strike(collider, isFinalAttack: false, Hit(0), skillType: 3);
    }
}
