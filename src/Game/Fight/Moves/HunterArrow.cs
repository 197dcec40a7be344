using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Enemies.Projectiles;

namespace Game.Fight.Moves;

/// <summary>
/// What Rovo's arrows have in common: they leave the bow in the step in which they were taken from the pool, look one
/// unit ahead, hit nobody twice and end on the first who is hit, unless a card lets them pierce.
/// </summary>
public abstract class HunterArrow : ThrowInf
{
    /// <summary>So deep it goes into a body, in world units.</summary>
    const float Depth = 0.55f;

    /// <summary>Above the soles. She holds the bow higher than a goblin's head; her arrows must not pass over it.</summary>
    internal const float HighestShot = 1.75f;

    /// <summary>What stays where it has hit.</summary>
    public Sprite? alone;

    readonly List<Collider> met = [];
    protected int skillType;
    float left;

    /// <summary>Ready at the bow, aimed where the animation points it.</summary>
    public void SetUpRovo(PlayerController own, ComboHit? hit, int skillType = 0) => SetUpRovoWithLocalPos(own, Vector2.Zero, hit, skillType);

    public void SetUpRovoWithLocalPos(PlayerController own, Vector2 localPos, ComboHit? hit, int skillType = 0)
    {
        met.Clear();
        (owner, this.hit, this.skillType) = (own, hit, skillType);
        left = SheetDataManager.Instance.gameInfo.timeArrowAppear;
        var bow = own.bowTrans ?? own.Object;
        var place = bow.ToWorld(localPos);
        Object.Position = place with { Y = Math.Min(place.Y, own.Position.Y + HighestShot) };
        aim = -bow.Up;
    }

    Vector2 aim;

    public void SetTimeAlive(float seconds) => left = seconds;

    /// <summary>Shoots level, to where the hunter looks.</summary>
    public void Active() => Shoot(new Vector2(owner.GetFacing(), 0));

    /// <summary>Shoots along the bow's line.</summary>
    public void ActiveWithDirect() => Shoot(aim);

    /// <summary>Light breaks from the string, and the picture feels the bow's kick: it is pushed back by so many world units.</summary>
    public void LeaveString(ComboEffectSO muzzle, float recoil)
    {
        muzzle.ActionAt(Object);
        CameraController.Instance?.Push(new Vector2(-recoil * owner.GetFacing(), 0));
    }

    void Shoot(Vector2 direction)
    {
        (direction, var length) = Aim.At(Object.Position, direction, owner.hitLayer, owner.groundLayer);
        Object.Facing = 1;
        Object.Rotation = float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));
        Launch(direction, speed);
        MeetWhoIsTooNear(length);
    }

    /// <summary>
    /// Somebody who stands between the archer and her bow is hit as well, or else a chest there. So is whoever is close where
    /// no arrow flies, a step lower or on a board above her: blades reach her from there.
    /// </summary>
    void MeetWhoIsTooNear(float length)
    {
        const float blades = PlayerController.BladesLength;
        var hunter = (PlayerController)owner;
        var reach = length < blades ? Math.Abs(Object.Position.X - owner.Position.X) : blades;
        foreach (var kind in (ReadOnlySpan<LayerMask>)[LayerMask.Of(Layers.Enemy), owner.hitLayer])
            foreach (var near in hunter.Within(reach, hunter.GetFacing(), kind))
            {
                if (met.Contains(near) || !hunter.Reaches(near)) continue;
                met.Add(near);
                Meet(near, near.Bounds.Nearest(Object.Position));
                if (isDeactive) return;
            }
    }

    protected override void Fly(float seconds)
    {
        if ((left -= seconds) <= 0)
        {
            Hide();
            return;
        }
        foreach (var ahead in Physics.RayAll(Object.Position, dir, 1, contactLayer))
        {
            if (met.Contains(ahead.Collider!)) continue;
            met.Add(ahead.Collider!);
            Meet(ahead.Collider!, ahead.Point);
            if (isDeactive) return;
        }
    }

    void Meet(Collider other, Vector2 point)
    {
        if (HitBox.FighterOf(other) is { } target)
        {
            OnHitObject(target);
            if (owner.GetEffectHandler().IsEffectApplied(StyleBuffType.Piercing)) return;
            Stay(target, point);
            DeactiveAt(point);
            return;
        }
        Stay(null, point);
        (other.Get<DestroyableObject>() ?? other.Object.Parent?.Get<DestroyableObject>())?.OnHit();
        Deactive();
    }

    void Stay(Character? victim, Vector2 point)
    {
        if (alone != null) EffectManager.Instance?.LeaveArrow(alone, victim, point + dir * Depth, Object.Rotation);
    }
}

/// <summary>The arrow of combos and jump shots.</summary>
public sealed class NormalArrow : HunterArrow
{
    protected override void OnHitObject(Character target) =>
        owner.GetAttackHandler().AttackRange(target, Object, isFinalAttack: false, isUpdate: false, hit, bonusDmg, ForceDir, skillType);
}

/// <summary>The charged arrow: its hit always staggers, and its end is felt.</summary>
public sealed class FinalArrow : HunterArrow
{
    public float forceShake = 7;

    protected override void OnHitObject(Character target) =>
        owner.GetAttackHandler().AttackRange(target, Object, isFinalAttack: true, isUpdate: false, hit, bonusDmg, ForceDir, skillType);

    protected override void PlayImpact(Vector2 point)
    {
        EffectManager.Instance?.PlayRangeAttackFinal(point);
        CameraController.Instance?.ShakeCam(forceShake, 0.5f);
    }
}
