using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>
/// An ogre's thrown mace. It hits a hunter once, flies on and sticks in the ground until its owner takes it back. Each ogre has
/// its own.
/// </summary>
public sealed class WarriorMace : TouchShot, IFrame
{
    public float spin = 720;   // degrees per second

    bool isHitPlayer;   // whether this throw has hit a hunter
    GroundSpot stuckIn;   // where it sticks once the flight has ended

    /// <summary>Creates the hidden mace of one owner, which each throw uses again.</summary>
    public static WarriorMace Make(string template, Character owner)
    {
        var mace = Assets.Copy(template, owner.Object.Parent).Get<WarriorMace>()!;
        mace.owner = owner;
        mace.Hide();
        return mace;
    }

    /// <summary>Throws the mace from the hand at a place, at the speed of the hit.</summary>
    public void SetUp(Vector2 hand, Vector2 throwPos, ComboHit? hit)
    {
        isHitPlayer = false;
        Object.Position = StartOfThrow(owner, hand, throwPos);
        Launch(throwPos - Object.Position, SpeedFor(hit));
        rb.AngularVelocity = -spin * ForceDir;
    }

    /// <summary>Damages a hunter once in each throw, and flies on.</summary>
    protected override void OnTouchPlayer(Character target)
    {
        if (isHitPlayer) return;
        isHitPlayer = true;
        OnHitObject(target);
        ShowHit(2.5f);
    }

    /// <summary>Hurts a person in a side quest, and flies on.</summary>
    protected override void OnTouchOther(IHurtable somebody) => somebody.OnHurt();

    /// <summary>Sticks in the ground, and stays visible.</summary>
    protected override void OnTouchGround(Collider ground)
    {
        (isDeactive, rb.IsKinematic, rb.Velocity, rb.AngularVelocity) = (true, true, Vector2.Zero, 0);
        stuckIn = new GroundSpot(Object.Position);
        ShowHit(6);
        EffectManager.Instance?.Get(EffectName.GroundWave).Active(ground.Nearest(Object.Position));
    }

    /// <summary>Moves along with the ground in which the mace sticks.</summary>
    public void Frame()
    {
        if (isDeactive) Object.Position = stuckIn.Position;
    }

    /// <summary>Shakes the camera and plays the sound of an impact.</summary>
    void ShowHit(float power)
    {
        CameraController.Instance?.ShakeCam(power, 0.5f);
        owner.soundHandler?.Play("WarriorMace.impactSFX");
    }
}
