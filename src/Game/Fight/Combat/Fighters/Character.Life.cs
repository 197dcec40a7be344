using System.Numerics;
using Engine.Time;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Fighters;

/// <summary>Healing, the melee hit test of enemies, death, revival, and showing and hiding the fighter.</summary>
public abstract partial class Character
{
    /// <summary>The most seconds for which a body falls before it dissolves.</summary>
    const float LongestFall = 1;

    private protected readonly Healing healing;

    protected Character() => healing = new Healing(this);

    /// <summary>Heals gradually. Does nothing for a dead, hidden or unhurt fighter.</summary>
    public void Heal(int health) => healing.Add(health);

    /// <summary>Health after all heals that are still running.</summary>
    public int HealedHp => healing.HealedHp;

    /// <summary>Heals a percentage of the maximum health every few seconds, until the fighter dies or is hidden.</summary>
    public void ActiveHealRegen(int healthRegenRate, int healthRegenDelay) => healing.Regenerate(healthRegenRate, healthRegenDelay);

    // Attacking

    /// <summary>The hit test of enemies: hits every fighter in the hitbox. Returns whether anything was there.</summary>
    /// <param name="impact">Played at the given place for everything that is hit.</param>
    public virtual bool CheckAttack(ComboHit? hit, Effecter? impact = null, Vector2 at = default)
    {
        if (isDead) return false;

        var (isHit, hasHitFighter) = (false, false);
        foreach (var collider in Engine.Physics.Physics.Touching(hitBox, hitLayer))
        {
            isHit = true;
            impact?.Active(at);
            if (collider.Get<Character>() is { } target) hasHitFighter |= this.GetAttackHandler().Attack(target, isFinalAttack: false, isUpdate: true, hit);
            else collider.Get<IHurtable>()?.OnHurt();
        }
        if (hasHitFighter) PlayHitSound();
        return isHit;
    }

    /// <summary>
    /// Plays the sound of an attack that hit a fighter; once per attack, however many it hit. Objects have sounds of
    /// their own.
    /// </summary>
    internal void PlayHitSound() => soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.attackHitTargetSFXs), 1);

    // Dying

    /// <summary>Begins the fighter's death, unless it is dead already.</summary>
    public virtual void Dead()
    {
        if (!isDead) StartRoutine(DoDead(), nameof(DoDead));
    }

    /// <summary>The body falls. Then the death is reported to all listeners, and the body dissolves.</summary>
    protected virtual IEnumerator<Wait> DoDead()
    {
        Predead();
        DeadAnim();
        var push = AddForceDead();
        while (push.MoveNext()) yield return push.Current;
        if (IsHeavy) ShowHeavyLanding();
        RaiseDie(lastDmgSource, lastDmgSkillSource);
        Dissolve();
    }

    void ShowHeavyLanding()
    {
        CameraController.Instance?.ShakeCam(weight / 2, 0.4f);
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
    }

    /// <summary>Marks the fighter as dead and stops everything it does.</summary>
    protected void Predead()
    {
        soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.dieSFXs), weight / 11);
        isDead = true;
        getDmgBox.IsOn = false;
        StopCDGetHit();
        StopImediatelyWithOutAnim(0);
        StopTaskWhenGetHit();
        CancelAllSkill();
        CancelAttack();
        var handler = this.GetEffectHandler();
        handler.ReleaseEffects();
        if (handler.isKnockback) handler.CancelKnockback();
    }

    /// <summary>The body falls facing its killer.</summary>
    protected virtual void DeadAnim()
    {
        animControl.DeadBack(currentWeapName);
        if (lastDmgSource != null) FaceCheck(lastDmgSource.Object.Position.X);
    }

    /// <summary>Pushes the body away from the last hit and waits until it rests.</summary>
    protected IEnumerator<Wait> AddForceDead()
    {
        var force = Info.forceKnockBack * (IsHeavy ? 0.2f : 1);
        rb.AddImpulse(new Vector2(force * deadDir, 0));
        for (var left = Math.Abs(rb.Velocity.X * rb.Mass / (2 * force)); left > 0; left -= Clock.FrameSeconds)
            yield return Wait.Frame;
    }

    /// <summary>Dissolves the body, then returns the object to its pool.</summary>
    protected virtual void Dissolve() => StartRoutine(DoDissolve(), nameof(DoDissolve));

    /// <summary>Waits until the body lies on the ground, dissolves it and returns the object to its pool.</summary>
    /// <param name="perSecond">Share of the body that dissolves per second.</param>
    protected IEnumerator<Wait> DoDissolve(float perSecond = 0.75f)
    {
        for (var falling = 0f; falling < LongestFall && !IsGrounded(); falling += Clock.FrameSeconds) yield return Wait.Frame;
        EffectManager.Instance?.Get(EffectName.Dissolve).Active(Object.Position);
        for (var amount = 0f; amount < 1;)
        {
            amount = Math.Min(1, amount + perSecond * Clock.FrameSeconds);
            ShowDissolved(amount);
            yield return Wait.Frame;
        }
        yield return Wait.Seconds(0.5f);
        Hide();
    }

    /// <summary>Shows the body partly dissolved, from 0 (whole) to 1 (gone), with everything that belongs to it.</summary>
    protected virtual void ShowDissolved(float amount) => animControl.Dissolved = amount;

    /// <summary>Brings the fighter back to life with full health, and cancels all its delayed calls.</summary>
    public virtual void Revive()
    {
        isDead = false;
        currentHp = GetMaxHealth();
        Idle();
        getDmgBox.IsOn = true;
        UpdateStateUI();
        CancelAllCalls();
    }

    // Showing

    public void Hide() => Object.Hide();

    /// <summary>Shows the fighter in its normal colour. Unlike <see cref="SetActive"/>, raises no event.</summary>
    public void Show()
    {
        animControl?.Tint(Engine.Drawing.Color.White, Vector2.Zero);
        Object.Show();
    }

    /// <summary>Shows or hides only the body, and stops it. A hidden fighter stays active, but without physics.</summary>
    public void SetActiveView(bool active)
    {
        rb.Velocity = Vector2.Zero;
        rb.IsKinematic = !active;
        if (Get<Engine.Physics.BoxCollider>() is { } box) box.IsOn = active;
        animControl.GetAnimTrans().Shown = active;
    }
}
