using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin archer, small or giant.</summary>
public sealed class EnemyGoblinAcher : EnemyController, IArcher
{
    public GameObject rightHandTrans = null!, bowTrans = null!;

    /// <summary>Shoots an arrow at the target.</summary>
    public void InitArrow(ComboHit? hit) => PoolingManager.Instance?.GetGoblinArrow().SetUp(this, rightHandTrans, bowTrans, hit, isBig: false);

    /// <summary>Shoots a big arrow at the target.</summary>
    public void InitBigArrow(ComboHit? hit) => PoolingManager.Instance?.GetGoblinArrow().SetUp(this, rightHandTrans, bowTrans, hit, isBig: true);

    /// <summary>The side to which a leap leads farther away from the target: 1, -1, or 0 if neither does.</summary>
    public int GetDirectToJump()
    {
        if (Controller.Target is not { } target) return 0;
        var x = target.GetTransfrom().Position.X;
        var here = Square(Object.Position.X - x);
        var (left, right) = (Square(LandingX(-1) - x), Square(LandingX(1) - x));
        return right > Math.Max(here, left) ? 1 : left > here ? -1 : 0;
    }

    /// <summary>The x position at which a leap to that side would end.</summary>
    float LandingX(int side)
    {
        var hit = Physics.Ray(Object.Position, new Vector2(side, 0), 2, groundLayer);
        return hit.IsHit ? hit.Point.X : Object.Position.X + 2 * side;
    }

    static float Square(float x) => x * x;
}
