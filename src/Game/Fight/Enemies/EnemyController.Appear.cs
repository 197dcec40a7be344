using System.Numerics;
using Engine.Drawing;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Shell.Sound;

namespace Game.Fight.Enemies;

/// <summary>
/// Entering the stage: out of the ground, a vortex, a bush or a portal. Meanwhile the enemy does not act, unless it is hit.
/// </summary>
public abstract partial class EnemyController
{
    /// <summary>How far an enemy walks out of a portal, in units.</summary>
    const float PortalDistance = 3.2f;

    /// <summary>Drawing order of the figure during an attack: in front of other enemies, so that the player sees it coming.</summary>
    const int AttackingOrder = 1;

    int defaultOrder;   // drawing order of the figure after the entrance

    /// <summary>Freezes the enemy, invulnerable and without a health bar, and starts its entrance.</summary>
    public virtual void Appear(SpawnerType spawnerType)
    {
        SetFreeze(true);
        RaiseVisible(false, true);
        getDmgBox.IsOn = false;
        defaultOrder = 0;
        Place(SortingLayer.Unit, defaultOrder);
        switch (spawnerType)
        {
            case SpawnerType.Single: StartRoutine(FromGround()); break;
            case SpawnerType.Expedition: Place(SortingLayer.UI, 110); StartRoutine(FromGround()); break;
            case SpawnerType.Vortex: StartRoutine(FromVortex()); break;
            case SpawnerType.Bush: StartRoutine(FromBush()); break;
            case SpawnerType.Portal: FromPortal(); break;
        }
    }

    /// <summary>Sets where the figure is drawn: in front of or behind others.</summary>
    void Place(SortingLayer layer, int order) => (animControl.anim.layer, animControl.anim.order) = (layer, order);

    /// <summary>Appears on the ground. Some enemies scream first, and can be hit meanwhile.</summary>
    IEnumerator<Wait> FromGround()
    {
        EffectManager.Instance?.Get(EffectName.Appear).Active(Object.Position);
        StartRoutine(DoAppear());
        var scream = Figure.Scream();
        if (weight >= 5) PlayGrowl();
        if (scream > 0)
        {
            getDmgBox.IsOn = true;
            PlayGrowl();
            yield return Wait.Seconds(scream);
        }
        OnAppearCompleted();
    }

    /// <summary>Falls out of the vortex, and acts after the landing. Can be hit from the beginning.</summary>
    IEnumerator<Wait> FromVortex()
    {
        Figure.WaitInVortex();
        getDmgBox.IsOn = true;
        isAirborne = true;
        EffectManager.Instance?.Get(EffectName.Appear).Active(Object.Position);
        StartRoutine(DoAppear());

        // On the edge of a platform, or on a slope, a wide enemy may come to rest with no ground right below its middle.
        for (var rest = 0f; !IsGrounded() && rest < 0.2f;)
        {
            yield return Wait.Frame;
            rest = Math.Abs(rb.Velocity.Y) < 0.1f ? rest + Clock.FrameSeconds : 0;
        }

        isAirborne = false;
        soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.landSFXs), Math.Min(1, weight / 7));
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
        if (weight > 2) CameraController.Instance?.ShakeCam(Math.Min(weight, 8), 0.5f);
        if (isFreezeUpdate) yield return Wait.Seconds(Figure.LeaveVortex());
        OnAppearCompleted();
    }

    /// <summary>Waits in a bush, where it cannot be hit, then jumps out.</summary>
    IEnumerator<Wait> FromBush()
    {
        Place(SortingLayer.Ground, -5);
        yield return Wait.Seconds(Figure.WaitInBush());
        getDmgBox.IsOn = true;
        Place(SortingLayer.Unit, defaultOrder);
        yield return Wait.Seconds(Figure.LeaveBush());
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
        OnAppearCompleted();
    }

    /// <summary>Walks out of a portal. Can be hit from the beginning.</summary>
    void FromPortal()
    {
        Place(SortingLayer.Unit, -5);
        animControl.SetMaskInteraction(MaskMode.Outside);
        getDmgBox.IsOn = true;
        animControl.Walk("");
        DoAppearPortal(Object.LocalPosition + new Vector2(GetFacing() * PortalDistance, 0), () =>
        {
            if (isFreezeUpdate) PlayGrowl();
            OnAppearCompleted();
        });
    }

    void PlayGrowl() => soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.growlSFXs), 1);

    /// <summary>Ends the entrance: the enemy can be hit, and acts. Does nothing for a dead enemy.</summary>
    public void OnAppearCompleted()
    {
        if (isDead) return;
        animControl.SetMaskInteraction(MaskMode.None);
        animControl.anim.order = defaultOrder;
        if (!isFreezeUpdate) return;   // it was hit while it appeared, and fights already
        RaiseVisible(true, false);
        getDmgBox.IsOn = true;
        SetFreeze(false);
        Idle();
    }
}
