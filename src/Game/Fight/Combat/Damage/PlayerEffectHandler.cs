using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Damage;

/// <summary>
/// The status effects on one fighter, a hunter or an enemy. This file holds timed statuses and burns,
/// PlayerEffectHandler.Throws.cs knockbacks and throws.
/// </summary>
public sealed partial class PlayerEffectHandler : Component, IFixedStep
{
    const double FlamesSeconds = 0.6;   // how long new flames appear after a tick of a burn
    const int MaxBurns = 3;   // at the same time, without those by enemies

    /// <summary>A status that ends after some seconds.</summary>
    struct TimedStatus
    {
        public BattleEffectType Kind;
        public float SecondsLeft;
        public EffectAbstract? Effect;   // shown on the fighter meanwhile
        public Action? OnEnded;
    }

    /// <summary>One running burn by a hunter.</summary>
    struct BurnState
    {
        public Character Attacker;
        public float SecondsLeft;
        public float SecondsBetweenTicks;
        public float SecondsToTick;
        public int Damage;   // per tick
        public int SkillSource;   // the skill that caused the burn, from 1 to 3, or 0 for an attack
        public bool IsByBow;   // a death by this burn counts for the bow
    }

    readonly List<TimedStatus> statuses = [];   // at most one of each kind
    readonly List<BurnState> burns = [];
    readonly bool[] styleBuffs = new bool[Enum.GetValues<StyleBuffType>().Length];   // by StyleBuffType: whether it is active
    Character? owner;
    double flamesUntil;   // when the flames on the body end, in seconds of game time
    int enemyBurnStack;   // hits that strengthen the burn by enemies
    int brokenArmour;   // percentage of the last reduction of the defence, even if that is over
    Routine enemyBurn;   // the running burn by enemies

    Character Owner => owner ??= Get<Character>()!;
    static GameInfo Info => SheetDataManager.Instance.gameInfo;

    /// <summary>
    /// Removes all effects, for a fighter that spawns anew. Also ends throws. Each status calls back as if its time were over.
    /// </summary>
    public void Clear()
    {
        foreach (var status in statuses.ToArray()) End(status);
        statuses.Clear();
        burns.Clear();
        Array.Clear(styleBuffs);
        StopAllRoutines();
        enemyBurnStack = brokenArmour = 0;
        isKnockback = false;
    }

    /// <summary>What each kind of status effect does when a hit applies it.</summary>
    static readonly Dictionary<BattleEffectType, Action<PlayerEffectHandler, GameStatusEffect, Character, int, bool>> hitEffects = new()
    {
        [BattleEffectType.Burn] = static (on, effect, attacker, skill, isByBow) =>
            on.ApplyBurnDamage(attacker, effect.duration, effect.timeDelayBetweetTwoTime, (int)effect.value, skill, isByBow),
        [BattleEffectType.Knockback] = static (on, effect, attacker, _, _) => on.ApplyKnockback(attacker, effect.value),
        [BattleEffectType.Knockup] = static (on, effect, attacker, _, _) => on.ApplyKnockup(attacker, effect.value),
        [BattleEffectType.AirborneKnockup] = static (on, effect, attacker, _, _) => on.ApplyAirborneKnockup(attacker, effect.value),
        [BattleEffectType.EnemyBurn] = static (on, _, attacker, _, _) => on.ApplyEnemyBurn(attacker, Info.enemyBurnTime, Info.enemyBurnDmgPerHit),
        [BattleEffectType.GetHit] = static (on, _, _, _, _) => on.ApplyGetHit(),
    };

    /// <summary>Whether hits can apply that kind. None is an unused entry of a table.</summary>
    public static bool IsHitEffect(BattleEffectType kind) => kind == BattleEffectType.None || hitEffects.ContainsKey(kind);

    /// <summary>Applies an effect of a hit. Deaths by a burn count for the skill and weapon that caused it.</summary>
    public void Apply(GameStatusEffect effect, Character attacker, int skillSource, bool isByBow) =>
        hitEffects.GetValueOrDefault(effect.statusEffectName)?.Invoke(this, effect, attacker, skillSource, isByBow);

    // Timed statuses

    /// <summary>
    /// Applies a status and shows its name. A status that is already active keeps its time, and the new call is ignored.
    /// </summary>
    public void ApplyEffect(BattleEffectType type, float duration, Action? onEnded = null)
    {
        if (type == BattleEffectType.None || IsEffectApplied(type)) return;

        var above = Owner.Object.Position + new Vector2(0.5f, 1.5f);
        EffectManager.Instance?.Get(EffectName.StatusWord).Active(above, type)?.SetParent(Owner.Object);
        statuses.Add(new TimedStatus { Kind = type, SecondsLeft = duration, OnEnded = onEnded });
    }

    /// <summary>Applies a status without showing its name, unless it is already active.</summary>
    public void ApplySilently(BattleEffectType type, float duration)
    {
        if (!IsEffectApplied(type)) statuses.Add(new TimedStatus { Kind = type, SecondsLeft = duration });
    }

    /// <summary>
    /// Applies a status with an effect that follows the fighter. If the status is already active, the effect is released.
    /// </summary>
    public void ApplyEffect(BattleEffectType type, EffectAbstract effect, float duration, Action? onEnded = null)
    {
        if (type == BattleEffectType.None || IsEffectApplied(type))
        {
            effect.Deactive();
            return;
        }

        effect.Active(Owner.Object.Position)?.SetParent(Owner.Object);
        statuses.Add(new TimedStatus { Kind = type, SecondsLeft = duration, Effect = effect, OnEnded = onEnded });
    }

    /// <summary>Ends a status early, and calls back as if its time were over.</summary>
    public void RemoveEffect(BattleEffectType type)
    {
        for (var i = 0; i < statuses.Count; i++)
        {
            var status = statuses[i];
            if (status.Kind != type) continue;
            statuses.RemoveAt(i);
            End(status);
            return;   // there is at most one of each kind
        }
    }

    /// <summary>Whether a timed status is active. Ordinary burns do not count: see <see cref="IsBurning"/>.</summary>
    public bool IsEffectApplied(BattleEffectType type)
    {
        foreach (var status in statuses)
            if (status.Kind == type) return true;
        return false;
    }

    /// <summary>
    /// Reduces the fighter's defence by a percentage for some seconds. Returns false if it is already reduced, or if the fighter is
    /// dead.
    /// </summary>
    /// <param name="status">ArmorBreak or ArmorMelt. Its sign is shown meanwhile.</param>
    public bool BreakArmour(int percent, float duration, BattleEffectType status)
    {
        if (Owner.isDead || BrokenArmour > 0) return false;
        brokenArmour = percent;
        if (EffectManager.Instance is { } effects) ApplyEffect(status, effects.SignOf(status, Owner), duration);
        else ApplySilently(status, duration);
        return true;
    }

    /// <summary>Percentage by which the defence is reduced now.</summary>
    public int BrokenArmour =>
        brokenArmour > 0 && (IsEffectApplied(BattleEffectType.ArmorBreak) || IsEffectApplied(BattleEffectType.ArmorMelt)) ? brokenArmour : 0;

    /// <summary>Marks a style as active until it is removed. Other code reads the mark; nothing happens here.</summary>
    public void ApplyEffect(StyleBuffType type) => styleBuffs[(int)type] = true;

    /// <summary>Marks a style as inactive.</summary>
    public void RemoveEffect(StyleBuffType type) => styleBuffs[(int)type] = false;

    /// <summary>Whether a style is marked as active.</summary>
    public bool IsEffectApplied(StyleBuffType type) => styleBuffs[(int)type];

    public void Step(float seconds)
    {
        if (burns.Count > 0) UpdateBurns(seconds);
        for (var i = statuses.Count - 1; i >= 0 && i < statuses.Count; i--)   // ending one status may remove others
        {
            var status = statuses[i];
            status.SecondsLeft -= seconds;
            statuses[i] = status;
            if (status.SecondsLeft > seconds / 2) continue;
            statuses.RemoveAt(i);
            End(status);
        }
    }

    /// <summary>Releases the effects of a hidden fighter. Its statuses pause until it is shown again.</summary>
    protected override void OnDisabled() => ReleaseEffects();

    /// <summary>Hides the effects of all statuses. The statuses themselves continue.</summary>
    public void ReleaseEffects()
    {
        for (var i = 0; i < statuses.Count; i++)
        {
            statuses[i].Effect?.Deactive();
            statuses[i] = statuses[i] with { Effect = null };
        }
    }

    /// <summary>Hides the effect of a status and calls back. The caller removes the status from the list.</summary>
    static void End(TimedStatus status)
    {
        status.Effect?.Deactive();
        status.OnEnded?.Invoke();
    }

    // Burns

    /// <summary>Number of running burns, without the one of <see cref="ApplyEnemyBurn"/>.</summary>
    public int burnCount => burns.Count;

    public bool IsBurning => burnCount > 0 || enemyBurnStack > 0 || IsEffectApplied(BattleEffectType.Burn);

    /// <summary>
    /// Burns the fighter at once and with every tick, for a percentage of the attacker's attack. At most three burns run
    /// at the same time.
    /// </summary>
    /// <param name="burnTime">Seconds.</param>
    /// <param name="timeBetweenBurn">Seconds between two ticks; 0 for the value of the tables.</param>
    /// <param name="burnDamage">Percent of the attacker's attack per tick.</param>
    /// <param name="skillSource">The skill that caused the burn, from 1 to 3, or 0 for an attack.</param>
    /// <param name="isByBow">A death counts for the bow. If null, it counts for the attacker's current weapon.</param>
    public void ApplyBurnDamage(Character attacker, float burnTime, float timeBetweenBurn, int burnDamage, int skillSource = 0, bool? isByBow = null)
    {
        if (Owner.isDead || burnCount >= MaxBurns) return;

        var tick = timeBetweenBurn > 0 ? timeBetweenBurn : SheetDataManager.Instance.battleEffectData.timeBetweenBurn;
        var damage = (int)((long)burnDamage * attacker.cInfo.attack / 100);
        var burn = new BurnState
        {
            Attacker = attacker, SecondsLeft = burnTime, SecondsBetweenTicks = tick, SecondsToTick = tick,
            Damage = damage, SkillSource = skillSource, IsByBow = isByBow ?? attacker.isRanger,
        };
        burns.Add(burn);
        BurnOnce(attacker, damage, skillSource, burn.IsByBow);
    }

    /// <summary>Burns the fighter with the strength and duration of the tables.</summary>
    public void ApplyBurnDamage(Character attacker)
    {
        var usual = SheetDataManager.Instance.battleEffectData;
        ApplyBurnDamage(attacker, usual.burnTime, usual.timeBetweenBurn, usual.burnDamageRate);
    }

    void UpdateBurns(float seconds)
    {
        for (var i = burns.Count - 1; i >= 0 && i < burns.Count; i--)   // the fighter's death may remove all burns
        {
            var burn = burns[i];
            (burn.SecondsLeft, burn.SecondsToTick) = (burn.SecondsLeft - seconds, burn.SecondsToTick - seconds);
            if (burn.SecondsLeft < -seconds / 2 || Owner.isDead)   // the last tick falls on the end of the burn
            {
                burns.RemoveAt(i);
                continue;
            }
            var isDue = burn.SecondsToTick <= seconds / 2;
            if (isDue) burn.SecondsToTick += burn.SecondsBetweenTicks;
            burns[i] = burn;
            if (isDue) BurnOnce(burn.Attacker, burn.Damage, burn.SkillSource, burn.IsByBow);
        }
    }

    /// <summary>
    /// Burns the fighter as enemies do. Each call restarts the burn and makes it stronger, in percent of the fighter's own
    /// health.
    /// </summary>
    /// <param name="burnTime">Seconds.</param>
    /// <param name="burnDamage">Percent of the fighter's maximum health per tick, for each hit so far.</param>
    public void ApplyEnemyBurn(Character attacker, float burnTime, float burnDamage)
    {
        if (Owner.isDead) enemyBurnStack = 0;
        else if (enemyBurnStack < Info.maxEnemyBurnStack) enemyBurnStack++;

        enemyBurn.Stop();
        enemyBurn = StartRoutine(EnemyBurn(attacker, burnTime, (int)(enemyBurnStack * burnDamage * Owner.cInfo.hp / 100)));
    }

    /// <summary>The ticks of a burn by enemies.</summary>
    /// <param name="damage">Per tick, before defence.</param>
    IEnumerator<Wait> EnemyBurn(Character attacker, float burnTime, int damage)
    {
        for (var start = Clock.SceneSeconds; Clock.SceneSeconds - start <= burnTime;)
        {
            BurnOnce(attacker, damage);
            if (Owner.isDead) break;
            yield return Wait.Seconds(Info.timeBetweenEnemyBurn);
        }
        enemyBurnStack = 0;
    }

    /// <summary>Ends all burns.</summary>
    public void Extinguish()
    {
        burns.Clear();
        enemyBurn.Stop();
        enemyBurnStack = 0;
    }

    /// <summary>Shows flames on the fighter and deals the damage of one tick.</summary>
    void BurnOnce(Character attacker, int damage, int skillSource = 0, bool? isByBow = null)
    {
        if (Clock.Now >= flamesUntil)   // more flames at the same time would cover a hunter
        {
            EffectManager.Instance?.Get(EffectName.BodyFlames).Active(Owner);
            flamesUntil = Clock.Now + FlamesSeconds;
        }
        Owner.Hurt(damage, attacker, battleEffectType: BattleEffectType.Burn, skillSource: skillSource, isByBow: isByBow);
    }
}
