using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Projectiles;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The Cannon Ape. A temple bell on his back fires shells, and goblins that join the fight where they land.</summary>
public sealed class KingKong : BossEnemy
{
    const float MissDistance = 4;   // how far beyond staggered or thrown hunters shells come down, in units
    const float SearchDepth = 30;   // how far below the target ground is searched, in units

    /// <summary>The cannon's mouth; it fires along its up axis.</summary>
    public GameObject headGunTrans = null!;

    /// <summary>The goblins he has brought in, dead ones included.</summary>
    public readonly List<Character> listChildren = [];

    /// <summary>How many of these goblins still fight.</summary>
    public int ChildrenAlive => listChildren.Count(static child => child is { isDead: false, Object.Shown: true });

    public override void SetUp(BaseStatData statData)
    {
        base.SetUp(statData);
        listChildren.Clear();
    }

    /// <summary>His goblins fall with him, since his death may end the fight.</summary>
    public override void Dead()
    {
        base.Dead();
        foreach (var child in listChildren)
            if (child is { isAdditionalMonster: true, Object.Shown: true }) child.Dead();
    }

    /// <summary>
    /// Where shells come down: on the ground below the target, or beyond it while the hunters are staggered or thrown.
    /// </summary>
    public Vector2 Goal
    {
        get
        {
            var goal = Controller.Target?.GetTransfrom().Position ?? headGunTrans.Position;
            if (PlayerController.Instance is { isCC: true }) goal.X += MissDistance * GetFacing();
            var floor = Physics.Ray(goal + Vector2.UnitY, -Vector2.UnitY, SearchDepth, groundLayer);
            return floor.IsHit ? floor.Point : goal;
        }
    }

    /// <summary>Direction and speed at which a shell must leave the cannon, as it points now, to come down at the goal.</summary>
    public (Vector2 Direction, float Speed) Aim(Vector2 goal, float gravityScale)
    {
        var angle = Math.Clamp(float.RadiansToDegrees(MathF.Atan2(headGunTrans.Up.Y, headGunTrans.Up.X * GetFacing())), 45, 78);
        return (Math3d.Direction(float.DegreesToRadians(angle), GetFacing()), Math3d.GetSpeedWithAngleNew(headGunTrans.Position, goal, angle, gravityScale));
    }

    /// <summary>Fires a shell with a goblin inside. <paramref name="sumID"/> is the goblin's id.</summary>
    public void InitBomb(int sumID) => PoolingManager.Instance?.GetBombGoblinLaunch().SetUp(this, sumID);

    /// <summary>Fires a shell that explodes and hits a hunter within that radius in units.</summary>
    public void InitBombNormal(ComboHit? hit, float radius) => PoolingManager.Instance?.GetTripleCannon().SetUpLaunch(this, hit, radius);
}
