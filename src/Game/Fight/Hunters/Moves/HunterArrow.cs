using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Hunters.Moves;

/// <summary>
/// Rovo's arrows. They fly in the same step in which they leave the pool, look one unit ahead, and hit each target only
/// once. They end at the first target, unless a card lets them pierce.
/// </summary>
public abstract class HunterArrow : ThrowInf
{
    /// <summary>How deep an arrow sticks in its target, in world units.</summary>
    const float StickDepth = 0.55f;

    /// <summary>
    /// Greatest height above the feet at which an arrow starts, in units. Rovo holds the bow above a goblin's head, and her
    /// arrows must not fly over it.
    /// </summary>
    internal const float MaxBowHeight = 1.75f;

    /// <summary>The sprite that remains stuck in the target.</summary>
    public Sprite? stuckSprite;

    readonly List<Collider> alreadyHit = [];
    protected int skillType;   // the skill that shot it, from 1 to 3, or 0 for an attack
    float secondsLeft;   // of its flight

    /// <summary>Places the arrow at the bow and aims it along the bow. Does not shoot it yet.</summary>
    /// <param name="own">The hunters: they shoot the arrow.</param>
    /// <param name="hit">Damage and status effects.</param>
    /// <param name="skillType">The skill that shoots, from 1 to 3, or 0 for an attack.</param>
    public void SetUpRovo(PlayerController own, ComboHit? hit, int skillType = 0) => SetUpRovoWithLocalPos(own, Vector2.Zero, hit, skillType);

    /// <summary>Places the arrow at a position relative to the bow and aims it along the bow. Does not shoot it yet.</summary>
    /// <param name="own">The hunters: they shoot the arrow.</param>
    /// <param name="skillType">The skill that shoots, from 1 to 3, or 0 for an attack.</param>
    public void SetUpRovoWithLocalPos(PlayerController own, Vector2 localPos, ComboHit? hit, int skillType = 0)
    {
        alreadyHit.Clear();
        (owner, this.hit, this.skillType) = (own, hit, skillType);
        secondsLeft = SheetDataManager.Instance.gameInfo.timeArrowAppear;
        var bow = own.bowTrans ?? own.Object;
        var place = bow.ToWorld(localPos);
        Object.Position = place with { Y = Math.Min(place.Y, own.Position.Y + MaxBowHeight) };
        aim = -bow.Up;
    }

    Vector2 aim;   // direction of the bow when the arrow was placed

    /// <summary>Limits the flight. Call it after placing the arrow, which sets the usual limit.</summary>
    public void SetTimeAlive(float seconds) => secondsLeft = seconds;

    /// <summary>Shoots in the direction the hunter faces, turned up or down to a target there.</summary>
    public void Active() => Shoot(new Vector2(owner.GetFacing(), 0));

    /// <summary>Shoots in the direction of the bow, or at a target near that line.</summary>
    public void ActiveWithDirect() => Shoot(aim);

    /// <summary>Shows a flash at the bow and pushes the camera back by that many world units.</summary>
    public void PlayReleaseEffects(ComboEffectSO muzzle, float recoil)
    {
        muzzle.ActionAt(Object);
        CameraController.Instance?.Push(new Vector2(-recoil * owner.GetFacing(), 0));
    }

    /// <summary>
    /// Shoots at an enemy near that direction, else at an object there, else straight ahead. Hits very close targets at once.
    /// </summary>
    void Shoot(Vector2 direction)
    {
        (direction, var distance) = Aim.At(Object.Position, direction, LayerMask.Of(Layers.Enemy), owner.groundLayer);
        if (!float.IsFinite(distance)) (direction, distance) = Aim.At(Object.Position, direction, owner.hitLayer, owner.groundLayer);
        Object.Facing = 1;
        Object.Rotation = float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));
        Launch(direction, speed);
        HitCloseTargets(distance);
    }

    /// <summary>
    /// Hits targets that the flight would miss: those between the archer and her bow and, if no arrow can fly to them,
    /// those close by on a step below or a platform above. Enemies go before objects.
    /// </summary>
    /// <param name="targetDistance">Distance to the target of the shot, as <see cref="Aim.At"/> returns it.</param>
    void HitCloseTargets(float targetDistance)
    {
        const float BladeReach = PlayerController.BladeReach;
        var hunter = (PlayerController)owner;
        var reach = targetDistance < BladeReach ? Math.Abs(Object.Position.X - owner.Position.X) : BladeReach;
        foreach (var kind in (ReadOnlySpan<LayerMask>)[LayerMask.Of(Layers.Enemy), owner.hitLayer])
            foreach (var near in hunter.CollidersWithin(reach, hunter.GetFacing(), kind))
            {
                if (alreadyHit.Contains(near) || !hunter.HasLineOfFire(near)) continue;
                alreadyHit.Add(near);
                HitCollider(near, near.Bounds.Nearest(Object.Position));
                if (isDeactive) return;
            }
    }

    /// <summary>Hits new targets up to one unit ahead, and hides the arrow when its time is up.</summary>
    protected override void Fly(float seconds)
    {
        if ((secondsLeft -= seconds) <= 0)
        {
            Hide();
            return;
        }
        foreach (var ahead in Physics.RayAll(Object.Position, dir, 1, contactLayer))
        {
            if (alreadyHit.Contains(ahead.Collider!)) continue;
            alreadyHit.Add(ahead.Collider!);
            HitCollider(ahead.Collider!, ahead.Point);
            if (isDeactive) return;
        }
    }

    /// <summary>Hits a fighter or an object. Ends the flight, unless the arrow pierces a fighter.</summary>
    void HitCollider(Collider other, Vector2 point)
    {
        if (HitBox.FighterOf(other) is { } target)
        {
            OnHitObject(target);
            if (owner.GetEffectHandler().IsEffectApplied(StyleBuffType.Piercing)) return;
            StickIn(target, point);
            DeactiveAt(point);
            return;
        }
        StickIn(null, point);
        (other.Get<DestroyableObject>() ?? other.Object.Parent?.Get<DestroyableObject>())?.OnHit();
        Deactive();
    }

    /// <summary>Leaves an arrow sticking in a fighter, or in an object or wall if the target is null.</summary>
    void StickIn(Character? target, Vector2 point)
    {
        if (stuckSprite != null) EffectManager.Instance?.LeaveArrow(stuckSprite, target, point + dir * StickDepth, Object.Rotation);
    }
}

/// <summary>The arrow of combos and of shots in the air.</summary>
public sealed class NormalArrow : HunterArrow
{
    protected override void OnHitObject(Character target) =>
        owner.GetAttackHandler().AttackRange(target, Object, isFinalAttack: false, isUpdate: false, hit, bonusDmg, ForceDir, skillType);
}

/// <summary>The charged arrow. It staggers regardless of poise, and shakes the camera.</summary>
public sealed class FinalArrow : HunterArrow
{
    public float forceShake = 7;   // strength of the camera shake

    protected override void OnHitObject(Character target) =>
        owner.GetAttackHandler().AttackRange(target, Object, isFinalAttack: true, isUpdate: false, hit, bonusDmg, ForceDir, skillType);

    protected override void PlayImpact(Vector2 point)
    {
        EffectManager.Instance?.PlayRangeAttackFinal(point);
        CameraController.Instance?.ShakeCam(forceShake, 0.5f);
    }
}
