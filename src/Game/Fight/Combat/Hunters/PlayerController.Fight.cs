using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Moves;
using Game.Shell;
using Game.Shell.Overlays;

namespace Game.Fight.Combat.Hunters;

/// <summary>Attacks, the katana's hit test, juggling, swapping, death and revival.</summary>
public sealed partial class PlayerController
{
    const float HeavyHitShare = 0.1f;   // a hit that takes this share of the maximum health vibrates the gamepad

    readonly List<Character> listAirHitEnemies = [];   // enemies that the plunge takes down
    double timerChangeCharacter;   // game time of the last swap
    double skillBegan;   // game time of the last cast

    // Attacks and skills

    /// <summary>
    /// Begins the next attack and turns to an enemy behind if that is better. Returns false if the hunter cannot attack
    /// now.
    /// </summary>
    public bool Attack()
    {
        if (!MayInterrupt(ControlAction.Attack) || Moves is not { } moves || !moves.Attack(this)) return false;
        LookNearEnemy();
        return true;
    }

    /// <summary>
    /// Attacks again while the attack key is held. Unlike a press, this never interrupts a dash, a skill, a jump or a
    /// run.
    /// </summary>
    public void ContinueAttacking()
    {
        if (CurrentActivity == Activity.Free && !DelaysHeldAttack) Attack();
    }

    /// <summary>
    /// A held attack key waits while the hunter rises in a jump or runs without a target in reach, unless an enemy in the
    /// air can be hit.
    /// </summary>
    public bool DelaysHeldAttack => (rb.Velocity.Y >= RisingFast || isPressing && !HasTargetInReach) && !CanJuggle;

    /// <summary>Casts skill 0, 1 or 2 and returns whether the cast has begun.</summary>
    /// <param name="onDone">Called when the skill ends.</param>
    public bool Skill(int id, Action? onDone = null)
    {
        if (!MayInterrupt(ControlAction.Skill1 + id) || isAirborne || Moves is not { } moves || !moves.Skill(this, id, onDone)) return false;
        skillBegan = Clock.Now;
        AimSkill();
        return true;
    }

    /// <summary>Turns a skill that has just begun, unless only the other side has a target.</summary>
    void TurnSkill(int x)
    {
        Flip(x);
        AimSkill();
    }

    /// <summary>Turns to an enemy behind if the skill would hit nothing ahead.</summary>
    void AimSkill()
    {
        if (isRanger) LookNearEnemy();
        else TurnToEnemyBehind();
    }

    /// <summary>Cancels the running attack and its combo, and plays the idle or falling animation.</summary>
    public override void CancelAttack()
    {
        Moves?.CancelAttack(this);
        ToIdleAnim();
    }

    public override void CancelAllSkill()
    {
        if (Moves is { isSkilling: true } moves) moves.CancelAllSkill(this);
    }

    /// <summary>Cancels the running attack or skill. A combo that waits for its next attack goes on waiting.</summary>
    public void AttackHolderCheck()
    {
        if (Moves is { isAttacking: true } moves) moves.CancelAttack(this);
        CancelAllSkill();
    }

    /// <summary>No attack and no skill is running. The hunter may still be staggered or dead.</summary>
    public bool CanAttack() => Moves is not ({ isAttacking: true } or { isSkilling: true });
    public bool CanMove() => !isCC && !isDead;   // may be true during an attack or skill

    /// <summary>The katana's hit test: hits everything that touches its hitbox. Returns whether anything did.</summary>
    /// <param name="isFinalAttack">The hit ends a combo: it staggers enemies regardless of their poise.</param>
    /// <param name="skillType">The skill that hits, from 1 to 3, or 0 for an attack.</param>
    public bool CheckAttack(bool isFinalAttack, ComboHit? hit, int skillType = 0)
    {
        var (isHit, hasHitFighter) = (false, false);
        foreach (var collider in Physics.Touching(hitBox, hitLayer))
        {
            isHit = true;
            var blade = collider.Bounds.Nearest((swordTrans ?? Object).Position);
            hasHitFighter |= HitCollider(collider, isFinalAttack, hit, skillType);
            EffectManager.Instance?.PlayeMeleeImpact(hitBox.Bounds.Nearest(blade));
        }
        if (hasHitFighter) PlayHitSound();
        return isHit;
    }

    /// <summary>Hits the fighter or object that a collider belongs to. Returns true if a fighter was hit.</summary>
    public bool HitCollider(Collider collider, bool isFinalAttack, ComboHit? hit, int skillType, int bonusDmg = 0)
    {
        if (HitBox.FighterOf(collider) is { } victim)
            return this.GetAttackHandler().Attack(victim, isFinalAttack, isUpdate: false, hit, bonusDmg, skillType);
        collider.Get<DestroyableObject>()?.OnHit();
        return false;
    }

    /// <summary>Whether the katana's hitbox touches anything that can be hit.</summary>
    public bool CheckOverlapHitBox()
    {
        foreach (var _ in Physics.Touching(hitBox, hitLayer)) return true;
        return false;
    }

    // Arrows

    /// <summary>Takes an arrow from its pool and puts it on the bow. The caller shoots it.</summary>
    /// <param name="skinEffect">The outfit's index of effects.</param>
    public NormalArrow? InitArrowNew(ComboHit? hit, int skinEffect)
    {
        var arrow = PoolingManager.Instance?.GetNormalArrow(skinEffect);
        arrow?.SetUpRovo(this, hit);
        return arrow;
    }

    /// <summary>
    /// Takes a charged arrow, which ends a combo, from its pool and puts it on the bow. The caller shoots it.
    /// </summary>
    /// <param name="skinEffect">The outfit's index of effects.</param>
    public FinalArrow? InitFinalArrow(ComboHit? hit, int skinEffect)
    {
        var arrow = PoolingManager.Instance?.GetFinalArrow(skinEffect);
        arrow?.SetUpRovo(this, hit);
        return arrow;
    }

    /// <summary>Plays a shout for a shot.</summary>
    /// <param name="isFinal">The shot ends a combo.</param>
    public void BowAttackSFX(bool isFinal) => PlayOneOf(isFinal ? soundData.finalAttackSFXs : soundData.attackSFXs);

    // Juggling: the plunge that ends the air combo pulls enemies in the air down with it

    /// <summary>Catches the thrown enemies that the katana's hitbox touches.</summary>
    public void CheckHitObj()
    {
        foreach (var collider in Physics.Touching(hitBox, hitLayer))
            if (collider.Get<Character>() is { isAirborne: true } enemy && enemy.GetEffectHandler().isKnockback && !listAirHitEnemies.Contains(enemy))
                listAirHitEnemies.Add(enemy);
    }

    /// <summary>Moves the caught enemies as fast as the hunter, until they land.</summary>
    public void DragMonster()
    {
        for (var i = listAirHitEnemies.Count - 1; i >= 0; i--)
        {
            var enemy = listAirHitEnemies[i];
            var isFlying = enemy.CastBottom();
            enemy.rb.Velocity = isFlying ? rb.Velocity : Vector2.Zero;
            if (!isFlying) listAirHitEnemies.RemoveAt(i);
        }
    }

    /// <summary>Releases all caught enemies at half their speed.</summary>
    public void ReleaseHitEnemies()
    {
        foreach (var enemy in listAirHitEnemies) enemy.rb.Velocity /= 2;
        listAirHitEnemies.Clear();
    }

    /// <summary>Releases an enemy that has landed.</summary>
    public void CheckReleaseEnemies(Character enemy) => listAirHitEnemies.Remove(enemy);
    public void ClearList() => listAirHitEnemies.Clear();   // releases all of them

    // Swapping

    /// <summary>Seconds until the hunters may swap again.</summary>
    public float SecondsToSwap =>
        (float)Math.Max(0, timerChangeCharacter + SheetDataManager.Instance.gameInfo.timeCoolDownChangeCharacter - Clock.Now);

    /// <summary>
    /// Swaps the hunters, and returns whether that was possible. It always is when the active one has fallen.
    /// </summary>
    public bool ChangeCharacter()
    {
        if (currentHp >= 1 && (!MayInterrupt(ControlAction.Switch) || SecondsToSwap > 0 || storeCurrentHp < 1)) return false;

        if (IsAttackOrSkillActive)
        {
            CancelAllSkill();
            CancelAttack();
        }
        if (currentHp > 0) healing.FinishNow();
        timerChangeCharacter = Clock.Now;
        soundHandler?.PlaySFX(soundData.swapSFX, 1);
        changePar?.Play();
        (currentHp, storeCurrentHp) = (storeCurrentHp, currentHp);
        (currentKnockBackHp, storeCurrentKnback) = (storeCurrentKnback, currentKnockBackHp);

        StopChangeColor();
        Moves?.effectInSkin?.StopRunningEffect();
        Figure.RemoveEvent(OnAnimationEvent);
        var isShown = Figure.GetAnimTrans().Shown;   // false while a hazard carries the hunters back
        Figure.DeactiveAnim();
        Activate(1 - currentCharacter);
        if (isShown) Figure.ActiveAnim();
        if (isDashing) DashAnim();
        else if (isAirborne) OnAirAnim();
        else if (isRunning) Run();
        else Idle();
        onSwap?.Invoke(currentCharacter);
        UpdateStateUI();
        return true;
    }

    public override int GetOtherMaxHealth()
    {
        var hp = cInfos[1 - currentCharacter].hp;
        return (int)(hp + (long)statBonusHandler.bonusMaxHealth * hp / 100);
    }

    // Health of both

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
