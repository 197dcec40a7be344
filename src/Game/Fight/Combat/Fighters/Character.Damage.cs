using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Hud;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Fighters;

/// <summary>
/// Taking damage. Defence reduces a hit; then it either kills the fighter or reduces its poise. Without poise the fighter
/// staggers, and after a pause the poise refills.
/// </summary>
public abstract partial class Character
{
    const string PoiseRefillRoutine = nameof(DoIncreasing);

    HitFlash? flash;
    Vector2 pointAtt;   // where the hit of the last stagger came from, relative to the fighter
    StaggerImmunity staggerImmunity;
    Routine ieGetHit;   // the running stagger

    IEnumerable<Wait>? stagger, poiseRefill;   // routines, reused to avoid garbage
    Action? startPoiseRefill;
    Action StartPoiseRefill => startPoiseRefill ??= IncreaseGetHitHp;   // one delegate for all delayed calls

    static GameInfo Info => SheetDataManager.Instance.gameInfo;

    /// <summary>False for an invulnerable fighter: hits then have no effect at all.</summary>
    public virtual bool CanBeHurt => !isDead && isVulnerable;

    /// <summary>The last hit came from a bow. The hunters may have swapped since.</summary>
    public bool wasHitByBow { get; protected set; }

    // Entry points

    /// <summary>Takes a melee hit or a burn.</summary>
    /// <param name="dmgDeal">The damage before defence.</param>
    /// <param name="isUpdate">Has no effect.</param>
    /// <param name="isTrueGetHit">Staggers the fighter regardless of its poise.</param>
    /// <param name="skillSource">The skill that hits, from 1 to 3, or 0 for an attack.</param>
    /// <param name="cantGetHit">Leaves the poise unchanged.</param>
    /// <param name="isFirstHit">The first hit of its attack, for listeners that count attacks.</param>
    /// <param name="isByBow">The hit counts for the bow. If null, it counts for the attacker's current weapon.</param>
    public virtual void Hurt(int dmgDeal, Character dmgSource, bool isUpdate = false, bool isTrueGetHit = false, bool isCrit = false,
        BattleEffectType battleEffectType = BattleEffectType.None, int skillSource = 0, bool cantGetHit = false, bool isFirstHit = false,
        bool? isByBow = null)
    {
        if (!CanBeHurt) return;

        (lastDmgSkillSource, wasHitByBow) = (skillSource, isByBow ?? dmgSource.isRanger);
        onHit?.Invoke(this, dmgSource, isFirstHit);
        lastDmgSource = dmgSource;
        dmgDeal = DamageAfterDefence(dmgDeal);
        onTakingDamage?.Invoke(this, ref dmgDeal);
        LoseHealth(dmgDeal);
        TakeDmg(dmgDeal, dmgSource.Object, isUpdate, isTrueGetHit, isCrit, battleEffectType, dmgSource.GetFacing(), cantGetHit);
    }

    /// <summary>
    /// Takes the hit of a projectile. It always counts for the bow, and <see cref="onTakingDamage"/> is not raised.
    /// </summary>
    /// <param name="transSource">The projectile.</param>
    /// <param name="forceDir">Side to which a deadly hit pushes the body: 1, -1 or 0.</param>
    public virtual void HurtByProjectile(int dmgDeal, Character attacker, GameObject transSource, bool isUpdate = false, bool isTrueGetHit = false,
        bool isCrit = false, BattleEffectType battleEffectType = BattleEffectType.None, int forceDir = 0, int skillSource = 0, bool isFirstHit = true)
    {
        if (!CanBeHurt) return;

        (lastDmgSkillSource, wasHitByBow) = (skillSource, true);
        onHit?.Invoke(this, attacker, isFirstHit);
        lastDmgSource = attacker;
        dmgDeal = DamageAfterDefence(dmgDeal);
        LoseHealth(dmgDeal);
        TakeDmg(dmgDeal, transSource, isUpdate, isTrueGetHit, isCrit, battleEffectType, forceDir, cantGetHit: false);
    }

    /// <summary>Takes damage from a trap. Defence doesn't reduce it. A death counts for the last attacker, if any.</summary>
    public virtual void HurtThroughDefByObject(int dmgDeal, GameObject source, bool isUpdate = false, bool isTrueGetHit = false,
        bool isCrit = false, BattleEffectType battleEffectType = BattleEffectType.None)
    {
        if (!CanBeHurt) return;

        onTrapped?.Invoke(this);
        LoseHealth(dmgDeal);
        TakeDmg(dmgDeal, source, isUpdate, isTrueGetHit, isCrit, battleEffectType, forceDir: 0, cantGetHit: false);
    }

    /// <summary>Takes a percentage of the health as a penalty. Only affects hunters.</summary>
    public virtual void DecreaseHP(int fineHP) { }

    /// <summary>The current defence, with bonuses and broken armour.</summary>
    public float GetDef() => Math.Max(0, (long)cInfo.def * Math.Max(0, 100 + statBonusHandler.bonusDefence - this.GetEffectHandler().BrokenArmour) / 100f);

    /// <summary>The damage that is left after the fighter's defence.</summary>
    int DamageAfterDefence(int damage) => cInfo.def == 0 ? damage : (int)(damage / DamageCalculator.DefenceDivisor(GetDef()));

    void LoseHealth(int damage) => currentHp = Math.Max(0, currentHp - damage);

    // Effects of every hit

    /// <summary>Shows a hit that has already reduced the health. The fighter then dies or may stagger.</summary>
    protected virtual void TakeDmg(int finalDmg, GameObject source, bool isUpdate, bool isTrueGetHit, bool isCrit,
        BattleEffectType battleEffectType, int forceDir, bool cantGetHit)
    {
        if (!IsHunter)
        {
            SetFreeze(false);
            onVisible?.Invoke(true, true);
        }

        if (currentHp <= 0)
        {
            deadDir = forceDir;
            Dead();
        }
        else if (!cantGetHit && !LeavesPoiseUnchanged()) GetHitCheck(finalDmg, source, isTrueGetHit);

        ChangeColorWhenHit();
        PlayHurtSound();
        var above = Object.Position + new Vector2(0, 1.5f);
        if (finalDmg > 0 && EffectManager.Instance?.Get(EffectName.DamageNumber).Active(above, finalDmg, isCrit, battleEffectType) is DamageText number)
            number.AdaptTo(this);
        ShowBloodEffect(source, isCrit);
        UpdateStateUI();
    }

    /// <summary>Whether the last hit leaves the poise unchanged, as Rovo's do unless the tables say otherwise.</summary>
    bool LeavesPoiseUnchanged() => lastDmgSource is { IsHunter: true, isRanger: true } && !Info.isRangerCanMakeGetHit;

    /// <summary>Plays the cry of pain, at most once a second.</summary>
    protected void PlayHurtSound()
    {
        if (isDead || Clock.SceneSeconds - lastHurtTime <= 1) return;
        lastHurtTime = Clock.SceneSeconds;
        soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.hurtSFXs), IsHunter ? 1 : weight / 11);
    }

    // Poise

    /// <summary>Reduces the poise by the damage, and staggers the fighter once it is used up.</summary>
    protected virtual void GetHitCheck(int finalDmg, GameObject source, bool isTrueGetHit)
    {
        if (IsHeavy && isCC) return;   // bosses and giants stand up again, however fast the hits come
        StopRoutines(PoiseRefillRoutine);
        CancelCall(StartPoiseRefill);
        if (canResistanceHit)
        {
            currentKnockBackHp -= finalDmg;
            if (currentKnockBackHp > 0 && !isTrueGetHit)
            {
                CallLater(StartPoiseRefill, Info.timeDelayIncreasingKnockbackHp);
                return;
            }
        }
        if (!CanBeStaggered())
        {
            RefillPoiseAtOnce();
            return;
        }
        if (!canResistanceHit && isCC) StopCDGetHit();

        pointAtt = source.Position - Object.Position;
        GetHit();
        CallLater(StartPoiseRefill, Info.timeDelayIncreasingKnockbackHp);
    }

    /// <summary>Staggers the fighter, unless it is immune or being thrown.</summary>
    public virtual void GetHit()
    {
        if (canNotGetCC || this.GetEffectHandler().isKnockback) return;
        ieGetHit = StartRoutine(stagger ??= Stagger());
    }

    /// <summary>Interrupts the fighter for the length of its stagger animation. Heavy fighters then regain full poise.</summary>
    IEnumerable<Wait> Stagger()
    {
        LoseControl();
        canResistanceHit = false;
        yield return Wait.Seconds(GetHitAnim());
        isCC = false;
        if (IsHeavy) RefillPoiseAtOnce();
    }

    /// <summary>False only while the fighter is immune because it was held down for too long.</summary>
    internal bool CanBeStaggered() => !staggerImmunity.IsActive;

    /// <summary>
    /// Advances the immunity that enemies get after being staggered or thrown for long; hunters never do. Returns true at
    /// the moment it begins.
    /// </summary>
    protected bool UpdateStaggerImmunity(float seconds) => staggerImmunity.Update(seconds, isCC);

    /// <summary>Called when the fighter stands up after a knockback or throw.</summary>
    internal virtual void OnStoodUp() { }

    void RefillPoiseAtOnce()
    {
        canResistanceHit = true;
        currentKnockBackHp = cInfo.knockBackHp;
    }

    /// <summary>Cancels whatever the fighter is doing, for a stagger or throw.</summary>
    internal void LoseControl()
    {
        isCC = true;
        StopImediatelyWithOutAnim(0);
        StopTaskWhenGetHit();
        CancelAllSkill();
        CancelAttack();
        isCC = true;   // cancelling a skill may have reset it
    }

    /// <summary>Ends a running stagger at once.</summary>
    public virtual void StopCDGetHit()
    {
        if (!ieGetHit.IsRunning) return;
        isCC = false;
        ieGetHit.Stop();
    }

    /// <summary>Begins to refill the poise gradually.</summary>
    void IncreaseGetHitHp()
    {
        if (isCC || isDead) return;
        StopRoutines(PoiseRefillRoutine);
        StartRoutine(poiseRefill ??= DoIncreasing(), PoiseRefillRoutine);
    }

    /// <summary>Refills the poise gradually. Once full, it protects from staggers again.</summary>
    IEnumerable<Wait> DoIncreasing()
    {
        currentKnockBackHp = Math.Max(0, currentKnockBackHp);
        var most = cInfo.knockBackHp;
        var missing = most - currentKnockBackHp;
        if (most > 0 && missing > 0)
        {
            var left = missing / (float)most * Info.totalTimeIncreaseFullKnockbackHp;
            var perStep = missing / (left / Clock.StepSeconds);
            for (float value = currentKnockBackHp; left > 0; left -= Clock.StepSeconds)
            {
                value += perStep;
                currentKnockBackHp = (int)value;
                UpdateStateUI();
                yield return Wait.Step;
            }
        }
        canResistanceHit = true;
        currentKnockBackHp = most;
    }

    // Looks

    HitFlash Flash => flash ??= Get<HitFlash>() ?? Object.Add<HitFlash>();

    /// <summary>Lets the figure flicker red and shake for a moment.</summary>
    public void ChangeColorWhenHit() => Flash.Play(ShakeRange);
    public void StopChangeColor() => Flash.Stop();   // ends the flicker at once

    /// <summary>How far the figure shakes when it is hit: see <see cref="HitFlash.Play"/>.</summary>
    protected virtual float ShakeRange => Info.normalShakeRange;

    /// <summary>Shows scraps of paper where the weapon hit the body.</summary>
    void ShowBloodEffect(GameObject source, bool isCrit)
    {
        if (EffectManager.Instance is not { } effects) return;
        var point = getDmgBox.Bounds.Nearest(source.Get<Character>() is { weaponTrans: not null } attacker
            ? attacker.hitBox.Bounds.Nearest(attacker.weaponTrans.Position)
            : source.Position);
        effects.Blood(isCrit, point, point.X > source.Position.X ? 1 : -1, this);
    }

    /// <summary>Turns toward where the hit of the last stagger came from.</summary>
    public void FlipWhenGetHit()
    {
        if (pointAtt.X != 0) Flip(Math.Sign(pointAtt.X));
    }

    /// <summary>Turns toward the source of a knockback.</summary>
    public void FlipWhenKnockback(GameObject source)
    {
        var side = source.Position.X - Object.Position.X;
        if (side != 0) Flip(Math.Sign(side));
    }

    /// <summary>Tells health bars the current health and poise.</summary>
    public virtual void UpdateStateUI() => onHurt?.Invoke(currentHp, GetMaxHealth(), currentKnockBackHp, cInfo.knockBackHp);
}
