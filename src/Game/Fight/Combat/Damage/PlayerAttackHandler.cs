using System.Numerics;
using Engine;
using Engine.Objects;
using Game.Core.Data;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Combat.Damage;

/// <summary>
/// Turns every hit of a fighter into damage. Counts the attack's percentage, hits from behind, cards on both sides,
/// bonuses, critical hits and a random spread of one percent.
/// </summary>
public sealed class PlayerAttackHandler : Component
{
    const int LightHitStop = 3;   // length of the hit stop in frames
    const int HeavyHitStop = 6;   // the same for critical, final and deadly hits
    const float FramesPerSecond = 60;   // converts the length of a hit stop to seconds
    const float LightPush = 0.08f;   // how far a hunter's hit pushes the camera, in units
    const float HeavyPush = 0.22f;   // the same for critical, final and deadly hits

    Character? owner;

    /// <summary>Raised for every hit on a target that can be hurt, before its damage is known.</summary>
    public event Action? onAttack;

    Character Owner => owner ??= Get<Character>()!;

    /// <summary>Deals a melee hit. Returns false if the target is invulnerable.</summary>
    /// <param name="isFinalAttack">Staggers the target regardless of its poise.</param>
    /// <param name="isUpdate">Has no effect.</param>
    /// <param name="hit">Damage and status effects. If null, the hit deals 100 percent of the attack and has no effects.</param>
    /// <param name="bonusDmg">Additional damage, in percentage points.</param>
    /// <param name="skillType">The skill that hits, from 1 to 3, or 0 for an attack.</param>
    public bool Attack(Character target, bool isFinalAttack, bool isUpdate, ComboHit? hit, int bonusDmg = 0, int skillType = 0, bool isFirstHit = true)
    {
        if (!target.CanBeHurt) return false;
        var toAttacker = Owner.Object.Position.X - target.Object.Position.X;
        var isFrontal = toAttacker * target.GetFacing() > 0;
        var damage = CalculateDamage(target, isFinalAttack, hit, bonusDmg, skillType, isFrontal, out var isCrit, out var status);
        var frames = ShowImpact(target, damage, isFinalAttack, isCrit, Owner.GetFacing());
        if (skillType == 0) Freeze(Owner, frames);   // skills may hit far away from their hunter
        target.Hurt(damage, Owner, isUpdate, isFinalAttack, isCrit, status, skillType, cantGetHit: false, isFirstHit, IsBowHit(hit));
        return true;
    }

    /// <summary>Deals the hit of a projectile and plays its sound. Does nothing if the target is invulnerable or the attacker dead.</summary>
    /// <param name="isFinalAttack">Staggers the target regardless of its poise.</param>
    /// <param name="isUpdate">Has no effect.</param>
    /// <param name="forceDir">Side to which the hit pushes: 1, -1 or 0.</param>
    public void AttackRange(Character target, GameObject projectileTrans, bool isFinalAttack, bool isUpdate, ComboHit? hit,
        int bonusDmg = 0, int forceDir = 0, int skillType = 0)
    {
        if (!target.CanBeHurt || Owner.isDead) return;
        var meeting = target.getDmgBox.Bounds.Nearest(projectileTrans.Position);
        var isFrontal = target.Object.ToLocal(meeting).X >= 0;
        var damage = CalculateDamage(target, isFinalAttack, hit, bonusDmg, skillType, isFrontal, out var isCrit, out var status);
        ShowImpact(target, damage, isFinalAttack, isCrit, forceDir);
        target.HurtByProjectile(damage, Owner, projectileTrans, isUpdate, isFinalAttack, isCrit, status, forceDir, skillType, isFirstHit: true);
        Owner.PlayHitSound();
    }

    /// <summary>
    /// Plays the hit stop of the target, and pushes the camera if a hunter attacks. Returns the length of the hit stop in
    /// frames.
    /// </summary>
    int ShowImpact(Character target, int damage, bool isFinalAttack, bool isCrit, int side)
    {
        var isHeavy = isCrit || isFinalAttack || damage >= target.currentHp;
        var frames = isHeavy ? HeavyHitStop : LightHitStop;
        Freeze(target, frames);
        if (!Owner.IsHunter) return frames;
        CameraController.Instance?.Push(new Vector2(side * (isHeavy ? HeavyPush : LightPush), 0));
        if (isFinalAttack) Vibration.Finisher();
        return frames;
    }

    /// <summary>
    /// Freezes a fighter's animation. Only hits of hunters also stop its body: those of a crowd would pin the hunters
    /// down.
    /// </summary>
    void Freeze(Character fighter, int frames)
    {
        fighter.animControl.Hold(frames);
        if (Owner.IsHunter) fighter.rb.Hold(frames / FramesPerSecond);
    }

    /// <summary>Returns a hit's damage. Also applies its status effects, and lets the attacker's cards react.</summary>
    int CalculateDamage(Character target, bool isFinalAttack, ComboHit? hit, int bonusDmg, int skillType, bool isFrontal, out bool isCrit,
        out BattleEffectType status)
    {
        onAttack?.Invoke();
        var percent = (hit?.damage ?? 100) + bonusDmg;
        if (hit != null)
            foreach (var effect in hit.listEffects) target.GetEffectHandler().Apply(effect, Owner, skillType, IsBowHit(hit));

        if (target.cInfo.reduceDmgFront != 0)
        {
            if (isFrontal) target.reduceImpactEffecter?.Active();
            percent += isFrontal ? -target.cInfo.reduceDmgFront : target.cInfo.increaseDmgBehind;
        }

        var cardBonus = Owner.Get<IHitBonus>()?.OnAttack(target, isFinalAttack, skillType) ?? 0;
        var bonus = Owner.statBonusHandler;
        var ownBonus = cardBonus + bonus.bonusAtkDamage + (Owner.isRanger ? bonus.bonusRangeAtkDamage : bonus.bonusMeleeAtkDamage);

        // Both parts are rounded down separately
        var full = (long)Owner.cInfo.attack * Math.Max(percent, 0) / 100f;
        var attack = Math.Max(0, (int)(full * AttackPercent / 100f) + (int)(full * ownBonus / 100f));

        var spread = Dice.Range(99f, 101f);
        var damage = DamageCalculator.NormalAttack(attack,
            Owner.cInfo.critRate + bonus.bonusCritRate + (Owner.isRanger ? bonus.bonusRangeCritRate : bonus.bonusMeleeCritRate),
            Owner.cInfo.critDmg + bonus.bonusCritDamage, out isCrit);
        status = Owner.Get<IHitBonus>()?.ShowHit(target, isFinalAttack, skillType, isCrit) ?? BattleEffectType.None;
        return (int)(spread / 100 * DamageTakenFactor(target) * damage);
    }

    /// <summary>
    /// Whether a kill by this hit counts for the bow. The hunters may have swapped since the shot or throw: kills count for
    /// the weapon, while damage and cards follow the active hunter.
    /// </summary>
    bool IsBowHit(ComboHit? hit) => hit is { weapon: not WeaponName.none } ? hit.weapon == WeaponName.bow : Owner.isRanger;

    /// <summary>Factor on the damage by the target's cards.</summary>
    static float DamageTakenFactor(Character target) => (100 + (target.Get<IHitBonus>()?.DamageTaken ?? 0)) / 100f;

    /// <summary>Percent of the attack that counts. A dungeon may change it for its enemies.</summary>
    int AttackPercent => Owner.IsHunter ? 100 : GameController.Current?.enemyNeftAttack ?? 100;
}
