using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hud;
using Game.Shell.Overlays;

namespace Game.Fight.Hunters;

/// <summary>The health of both hunters, damage, death and revival.</summary>
public sealed partial class PlayerController
{
    const float HeavyHitShare = 0.1f;   // a hit that takes this share of the maximum health vibrates the gamepad

    const double InvulnerableAfterTrap = 1.5;   // seconds from when a trap has put the hunter back
    const double InvulnerableAfterThrow = 0.4;   // seconds from when the hunter has stood up
    const double InvulnerableAfterRevival = ReviveCountDownPanel.Seconds + 3;   // seconds; the countdown begins at the same time

    double invulnerableUntil;   // game time

    // Health

    public override int GetOtherMaxHealth()
    {
        var hp = cInfos[1 - currentCharacter].hp;
        return (int)(hp + (long)statBonusHandler.bonusMaxHealth * hp / 100);
    }

    /// <summary>Sets the health of the active and of the waiting hunter.</summary>
    public void SetHealth(int present, int other)
    {
        (currentHp, storeCurrentHp) = (present, other);
        UpdateStateUI();
    }

    /// <summary>Heals the waiting hunter at once.</summary>
    public void HealOther(int health) => SetHealth(currentHp, Math.Min(storeCurrentHp + health, GetOtherMaxHealth()));

    // Damage

    /// <summary>Whether hunters are invulnerable while they dash.</summary>
    static bool IsDashInvulnerable => !SheetDataManager.Instance.gameInfo.gethitWhileDashing;

    /// <summary>Hunters are invulnerable during an ultimate or an evading dash, and briefly after a trap, a throw or a revival.</summary>
    public override bool CanBeHurt =>
        base.CanBeHurt && Clock.Now >= invulnerableUntil && !(isDashing && IsDashInvulnerable) && Moves is not { IsInUltimate: true };

    /// <summary>Makes the hunter briefly invulnerable.</summary>
    internal override void OnStoodUp() => MakeInvulnerable(InvulnerableAfterThrow);

    /// <summary>Makes the hunters invulnerable for that many seconds. Never shortens a longer invulnerability.</summary>
    void MakeInvulnerable(double seconds) => invulnerableUntil = Math.Max(invulnerableUntil, Clock.Now + seconds);

    /// <summary>Hunters have no poise: only attacks with a knockback or forced stagger stop them.</summary>
    protected override void GetHitCheck(int finalDmg, GameObject source, bool isTrueGetHit)
    {
        if (finalDmg >= GetMaxHealth() * HeavyHitShare) Vibration.HeavyHit();
    }

    /// <summary>Ends the effects of an interrupted attack or skill: restores gravity and cancels the skill.</summary>
    public override void StopTaskWhenGetHit()
    {
        AddGravity();
        CancelAllSkill();
    }

    /// <summary>Both hunters lose that percentage of their current health. The number shown is the percentage.</summary>
    public override void DecreaseHP(int fineHP)
    {
        currentHp -= (int)(fineHP * currentHp / 100f);
        storeCurrentHp -= (int)(fineHP * storeCurrentHp / 100f);
        ChangeColorWhenHit();
        PlayHurtSound();
        EffectManager.Instance?.Get(EffectName.DamageNumber).Active(Object.Position + new Vector2(0, 1.5f), fineHP, true, BattleEffectType.None);
        EffectManager.Instance?.Blood(false, GetMidPos(), 1, this);
        UpdateStateUI();
    }

    // Death and revival

    /// <summary>Swaps to the other hunter if it has at least 2 health; otherwise the hunters are defeated.</summary>
    public override void Dead()
    {
        if (storeCurrentHp >= 2)
        {
            if (this.GetEffectHandler() is { isKnockback: true } handler) handler.CancelKnockback();
            isCC = false;
            ChangeCharacter();
            return;
        }
        if (isDead) return;

        CancelAllSkill();
        CancelAttack();
        PlayOneOf(soundData.dieSFXs);
        isDead = true;
        StopImediatelyWithOutAnim(0);
        DieAnim();
        StopCDGetHit();
        getDmgBox.IsOn = false;
        SlowMotion.Begin(0.2f, 0.9f);   // the final fall plays in slow motion
        RaiseDie(lastDmgSource, 0);
    }

    /// <summary>Brings back both hunters with full health, and makes them invulnerable for some seconds.</summary>
    public override void Revive()
    {
        AttackHolderCheck();
        isVulnerable = true;
        MakeInvulnerable(InvulnerableAfterRevival);
        SetActive(true);
        storeCurrentHp = GetOtherMaxHealth();
        base.Revive();
        smokeChangePS?.Play();
    }

    /// <summary>Sends a small light from every enemy that the hunters have killed to them.</summary>
    void OnKilled(Character victim, Character? killer, int skillSource)
    {
        if (killer != this || victim == this) return;
        FlyItemManager.Instance?.Get(-1)?.SetUp(victim.middlePointTrans ?? victim.Object, middlePointTrans ?? Object, 2);
    }

    /// <summary>Moves the defeated hunter to the front, above the battle's interface, until the loading screen covers everything.</summary>
    public void DieInEndGame() => StartRoutine(MoveAboveInterface());

    IEnumerator<Wait> MoveAboveInterface()
    {
        Object.Layer = Layers.Interface;
        (Figure.anim.layer, Figure.anim.order) = (Engine.Drawing.SortingLayer.UI, 105);
        rb.IsKinematic = true;
        var camera = CameraController.Instance!;
        camera.Target = null;   // the view stands still, also above a pit
        var half = camera.Get<Engine.Drawing.Camera>()!.HalfHeight;
        var (size, place) = (Object.Scale * half * 0.22f, camera.GetPos() + half * new Vector2(0.28f * GetFacing(), -0.7f));
        while (LevelLoading.Instance is not { IsShown: true })
        {
            Object.LocalPosition += (place - Object.LocalPosition) * 0.033f;
            Object.Scale += (size - Object.Scale) * 0.033f;
            yield return Wait.Frame;
        }
        Figure.anim.order = 80;   // the loading screen has 85
    }
}
