using System.Numerics;
using Engine.Physics;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Fight.Hunters.Moves;
using Game.Shell;

namespace Game.Fight.Hunters;

/// <summary>Attacks, the katana's hit test, juggling and swapping.</summary>
public sealed partial class PlayerController
{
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
        if (!MayInterrupt(ControlAction.Skill1 + id) || isAirborne) return false;
        if (Moves is not { } moves || !moves.Skill(this, id, onDone)) return false;

        skillBegan = Clock.Now;
        if (isRanger) LookNearEnemy();
        else TurnToEnemyBehind();
        return true;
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

    /// <summary>
    /// Takes an arrow from its pool and puts it on the bow. The caller shoots it. Turns first if an enemy has run past the hunter since
    /// the attack began.
    /// </summary>
    /// <param name="skinEffect">The outfit's index of effects.</param>
    public NormalArrow? InitArrowNew(ComboHit? hit, int skinEffect)
    {
        LookNearEnemy();
        var arrow = PoolingManager.Instance?.GetNormalArrow(skinEffect);
        arrow?.SetUpRovo(this, hit);
        return arrow;
    }

    /// <summary>
    /// Takes a charged arrow, which ends a combo, from its pool and puts it on the bow. The caller shoots it. Turns like
    /// <see cref="InitArrowNew"/>.
    /// </summary>
    /// <param name="skinEffect">The outfit's index of effects.</param>
    public FinalArrow? InitFinalArrow(ComboHit? hit, int skinEffect)
    {
        LookNearEnemy();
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

    /// <summary>Whether the player may swap the hunters while the active one is alive.</summary>
    bool MaySwap => MayInterrupt(ControlAction.Switch) && SecondsToSwap <= 0 && storeCurrentHp >= 1;

    /// <summary>
    /// Swaps the hunters, and returns whether that was possible. It always is when the active one has fallen.
    /// </summary>
    public bool ChangeCharacter()
    {
        var hasFallen = currentHp < 1;
        if (!hasFallen && !MaySwap) return false;

        if (IsInComboOrSkill)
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
}
