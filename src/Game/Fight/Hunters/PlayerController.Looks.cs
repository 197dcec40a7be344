/*
 * Shows what the hunter does through animation, sound and particles, and lets marks inside the
 * animations move the hunter in return. Control, swap and damage code calls the methods here,
 * which play the clip for currentWeapName; standing, running and landing have a second variant for
 * isAction. These three also write isRunning, which the controls read, so they change more than
 * the looks. In the other direction, AnimationState_Event sets velocity and gravity when a clip
 * reaches a mark.
 */
using System.Numerics;
using Engine;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Hunters;

/// <summary>The hunters' animations, sounds and effects.</summary>
public sealed partial class PlayerController
{
    /// <summary>Plays the active hunter's shout of victory.</summary>
    public void Cheer() => PlayOneOf(soundData.winSFXs);

    /// <summary>Plays one of several sounds at random.</summary>
    void PlayOneOf(string[] clips, float volume = 1) => soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(clips), volume);

    public override void Idle()
    {
        if (isDead) return;
        isRunning = false;
        if (isAction) Figure.IdleFight(currentWeapName);
        else Figure.Idle(currentWeapName);
    }

    public override void Run()
    {
        if (isDead) return;
        // StartRunning calls this only while the flag is false, so a held direction does not
        // restart the animation in every frame.
        isRunning = true;
        if (isAction) Figure.RunFight(currentWeapName);
        else Figure.Run(currentWeapName);
    }

    public override void JumpAnim()
    {
        if (isDead) return;
        jumpSmokePS?.Play();
        PlayOneOf(soundData.jumpWhooshSFXs);
        if (Dice.Value > 0.5f) PlayOneOf(soundData.jumpSFXs);
        Figure.Jump(currentWeapName);
    }

    public override void JumpAirborne()
    {
        if (isDead) return;
        jumpElectricPS?.Play();
        PlayOneOf(soundData.jumpWhooshSFXs);
        PlayOneOf(soundData.zapSFXs, 0.8f);
        if (Dice.Value > 0.5f) PlayOneOf(soundData.doubleJumpSFXs);
        Figure.JumpDouble(currentWeapName);
    }

    public override void DashAnim()
    {
        if (isDead) return;
        PlayOneOf(soundData.dashSFXs);
        Figure.Dash(currentWeapName);
    }

    /// <summary>Plays the falling animation, even during an attack.</summary>
    public override void OnAirAnim() { if (!isDead) Figure.JumpFalling(currentWeapName); }
    /// <summary>
    /// Plays although isDead is set: Dead sets the flag first, so that a later Idle or Run cannot
    /// replace this animation.
    /// </summary>
    public override void DieAnim() => Figure.Die(currentWeapName);

    public override float GetHitAnim()
    {
        if (isDead) return 0;
        PlayOneOf(soundData.parrySFXs);
        return Figure.GetHit(currentWeapName);
    }

    /// <summary>Plays the animation and sound of a landing.</summary>
    void JumpDownAnim()
    {
        // Cleared even during a knockback, so that a direction still held makes StartRunning call
        // Run again.
        isRunning = false;
        if (this.GetEffectHandler().isKnockback) return;
        Figure.JumpGrounding(currentWeapName);
        // Queued behind the landing; StopRunning spares a landing animation for the same reason.
        if (isAction) Figure.AddIdleFight(currentWeapName);
        else Figure.AddIdle(currentWeapName);
        PlayOneOf(soundData.landSFXs);
    }

    /// <summary>Shows a puff of smoke with its sound, for hunters who appear or disappear.</summary>
    public void ShowSmoke()
    {
        soundHandler?.PlaySFX(soundData.appearSFX, 0.6f);
        smokeChangePS?.Play();
    }

    /// <summary>The weapon in use.</summary>
    public GameObject WeaponPoint => (isRanger ? bowTrans : swordTrans) ?? Object;

    protected override float ShakeRange => SheetDataManager.Instance.gameInfo.characterShakeRange;

    /// <summary><see cref="AnimationState_Event"/> as one delegate, reused to avoid garbage.</summary>
    Action<AnimationEntry, AnimationEvent> OnAnimationEvent => onAnimationEvent ??= AnimationState_Event;
    Action<AnimationEntry, AnimationEvent>? onAnimationEvent;

    /// <summary>
    /// Marks that match no case are ignored.
    /// </summary>
    protected override void AnimationState_Event(AnimationEntry entry, AnimationEvent mark)
    {
        switch (mark.Name, mark.Text)
        {
            case ("move_tracking", "start" or "end"): MoveWhileAttacking(mark.Int); break;
            case ("move_tracking", "up"): rb.Velocity = new Vector2(0, 20); AddGravity(); break;
            // Despite its name, this mark halts the hunter in place, as no gravity pulls until
            // AddGravity is called.
            case ("move_tracking", "down"): rb.Velocity = Vector2.Zero; RemoveGravity(); break;
            // Without gravity the rise keeps its speed: a mark with 5 lifts by 5 units per second,
            // or by 0 if the hunter is too high.
            case ("air_tracking", "start"): RemoveGravity(); rb.Velocity = new Vector2(0, IsTooHighToLift ? 0 : mark.Int); break;
            case ("footSteps", _): footStepEffect?.Play(); break;
        }
    }
}
