using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Damage;

/// <summary>
/// The status effects on one fighter: timed marks, burns, and the knocks that take its body away from it (those lie in
/// PlayerEffectHandler.Knocks.cs).
/// </summary>
public sealed partial class PlayerEffectHandler : Component, IFixedStep
{
    const int MostBurns = 3;

    struct Mark
    {
        public BattleEffectType Kind;
        public float Left;
        public EffectAbstract? Picture;
        public Action? OnEnded;
    }

    struct Fire
    {
        public Character Attacker;
        public float Left, Tick, ToNext;
        public int Damage, SkillSource;
        public bool IsShot;
    }

    readonly List<Mark> marks = [];
    readonly List<Fire> fires = [];
    readonly bool[] styleBuffs = new bool[Enum.GetValues<StyleBuffType>().Length];
    Character? owner;
    int enemyBurnStack, openArmour;
    Routine enemyBurn;

    Character Owner => owner ??= Get<Character>()!;
    static GameInfo Info => SheetDataManager.Instance.gameInfo;

    /// <summary>Ends everything, for a fighter that begins a new life.</summary>
    public void Clear()
    {
        foreach (var mark in marks.ToArray()) End(mark);
        marks.Clear();
        fires.Clear();
        Array.Clear(styleBuffs);
        StopAllRoutines();
        enemyBurnStack = openArmour = 0;
        isKnockback = false;
    }

    /// <summary>What a hit can do besides damage.</summary>
    static readonly Dictionary<BattleEffectType, Action<PlayerEffectHandler, GameStatusEffect, Character, int, bool>> carried = new()
    {
        [BattleEffectType.Burn] = static (on, effect, attacker, skill, isShot) =>
            on.ApplyBurnDamage(attacker, effect.duration, effect.timeDelayBetweetTwoTime, (int)effect.value, skill, isShot),
        [BattleEffectType.Knockback] = static (on, effect, attacker, _, _) => on.ApplyKnockback(attacker, effect.value),
        [BattleEffectType.Knockup] = static (on, effect, attacker, _, _) => on.ApplyKnockup(attacker, effect.value),
        [BattleEffectType.AirborneKnockup] = static (on, effect, attacker, _, _) => on.ApplyAirborneKnockup(attacker, effect.value),
        [BattleEffectType.EnemyBurn] = static (on, _, attacker, _, _) => on.ApplyEnemyBurn(attacker, Info.enemyBurnTime, Info.enemyBurnDmgPerHit),
        [BattleEffectType.GetHit] = static (on, _, _, _, _) => on.ApplyGetHit(),
    };

    /// <summary>Other kinds on a hit would do nothing; None is a place left free.</summary>
    public static bool CanCarry(BattleEffectType kind) => kind == BattleEffectType.None || carried.ContainsKey(kind);

    /// <summary>Whoever burns to death falls to the skill and the weapon that lit the fire.</summary>
    public void Apply(GameStatusEffect effect, Character attacker, int skillSource, bool isShot) =>
        carried.GetValueOrDefault(effect.statusEffectName)?.Invoke(this, effect, attacker, skillSource, isShot);

    // Timed marks

    /// <summary>Puts a mark on the fighter and shows its name. A mark that it already bears is not renewed.</summary>
    public void ApplyEffect(BattleEffectType type, float duration, Action? onEnded = null)
    {
        if (type == BattleEffectType.None || IsEffectApplied(type)) return;

        var above = Owner.Object.Position + new Vector2(0.5f, 1.5f);
        EffectManager.Instance?.Get(EffectName.StatusWord).Active(above, type)?.SetParent(Owner.Object);
        marks.Add(new Mark { Kind = type, Left = duration, OnEnded = onEnded });
    }

    /// <summary>A mark that nobody sees.</summary>
    public void ApplySilently(BattleEffectType type, float duration)
    {
        if (!IsEffectApplied(type)) marks.Add(new Mark { Kind = type, Left = duration });
    }

    /// <summary>A mark with a picture of its own that follows the fighter. The picture goes if the mark is not needed.</summary>
    public void ApplyEffect(BattleEffectType type, EffectAbstract picture, float duration, Action? onEnded = null)
    {
        if (type == BattleEffectType.None || IsEffectApplied(type))
        {
            picture.Deactive();
            return;
        }

        picture.Active(Owner.Object.Position)?.SetParent(Owner.Object);
        marks.Add(new Mark { Kind = type, Left = duration, Picture = picture, OnEnded = onEnded });
    }

    /// <summary>Ends a mark before its time.</summary>
    public void RemoveEffect(BattleEffectType type)
    {
        for (var i = 0; i < marks.Count; i++)
        {
            var mark = marks[i];
            if (mark.Kind != type) continue;
            marks.RemoveAt(i);
            End(mark);
            return;   // nobody bears two of a kind
        }
    }

    public bool IsEffectApplied(BattleEffectType type)
    {
        foreach (var mark in marks)
            if (mark.Kind == type) return true;
        return false;
    }

    /// <summary>Takes that percentage of the fighter's defence for a while. False while its armour is still open.</summary>
    public bool BreakArmour(int percent, float duration, BattleEffectType mark)
    {
        if (OpenArmour > 0) return false;
        openArmour = percent;
        if (EffectManager.Instance is { } effects) ApplyEffect(mark, effects.SignOf(mark, Owner), duration);
        else ApplySilently(mark, duration);
        return true;
    }

    /// <summary>Percent of the defence that is broken just now.</summary>
    public int OpenArmour => openArmour > 0 && (IsEffectApplied(BattleEffectType.ArmorBreak) || IsEffectApplied(BattleEffectType.ArmorMelt)) ? openArmour : 0;

    public void ApplyEffect(StyleBuffType type) => styleBuffs[(int)type] = true;
    public void RemoveEffect(StyleBuffType type) => styleBuffs[(int)type] = false;
    public bool IsEffectApplied(StyleBuffType type) => styleBuffs[(int)type];

    public void Step(float seconds)
    {
        if (fires.Count > 0) Burn(seconds);
        for (var i = marks.Count - 1; i >= 0 && i < marks.Count; i--)   // an end may take others with it
        {
            var mark = marks[i];
            mark.Left -= seconds;
            marks[i] = mark;
            if (mark.Left > seconds / 2) continue;
            marks.RemoveAt(i);
            End(mark);
        }
    }

    /// <summary>Who has gone takes the pictures along: his marks stand still until he comes back.</summary>
    protected override void OnDisabled()
    {
        for (var i = 0; i < marks.Count; i++)
        {
            marks[i].Picture?.Deactive();
            marks[i] = marks[i] with { Picture = null };
        }
    }

    static void End(Mark mark)
    {
        mark.Picture?.Deactive();
        mark.OnEnded?.Invoke();
    }

    // Burns

    /// <summary>Fires on this fighter.</summary>
    public int burnCount => fires.Count;

    public bool IsBurning => burnCount > 0 || enemyBurnStack > 0 || IsEffectApplied(BattleEffectType.Burn);

    /// <summary>Burns for a share of the attacker's attack, at once and with every tick. Three fires at once are the most.</summary>
    public void ApplyBurnDamage(Character attacker, float burnTime, float timeBetweenBurn, int burnDamage, int skillSource = 0, bool? isShot = null)
    {
        if (Owner.isDead || burnCount >= MostBurns) return;

        var tick = timeBetweenBurn > 0 ? timeBetweenBurn : SheetDataManager.Instance.battleEffectData.timeBetweenBurn;
        var damage = (int)((long)burnDamage * attacker.cInfo.attack / 100);
        var fire = new Fire
        {
            Attacker = attacker, Left = burnTime, Tick = tick, ToNext = tick,
            Damage = damage, SkillSource = skillSource, IsShot = isShot ?? attacker.isRanger,
        };
        fires.Add(fire);
        Scorch(attacker, damage, skillSource, fire.IsShot);
    }

    /// <summary>A burn with the configured time and strength.</summary>
    public void ApplyBurnDamage(Character attacker)
    {
        var usual = SheetDataManager.Instance.battleEffectData;
        ApplyBurnDamage(attacker, usual.burnTime, usual.timeBetweenBurn, usual.burnDamageRate);
    }

    void Burn(float seconds)
    {
        for (var i = fires.Count - 1; i >= 0 && i < fires.Count; i--)   // a death may end them all
        {
            var fire = fires[i];
            (fire.Left, fire.ToNext) = (fire.Left - seconds, fire.ToNext - seconds);
            if (fire.Left < -seconds / 2 || Owner.isDead)   // the last tick comes with the end
            {
                fires.RemoveAt(i);
                continue;
            }
            var isDue = fire.ToNext <= seconds / 2;
            if (isDue) fire.ToNext += fire.Tick;
            fires[i] = fire;
            if (isDue) Scorch(fire.Attacker, fire.Damage, fire.SkillSource, fire.IsShot);
        }
    }

    /// <summary>The fire of enemies: each new hit stacks it up, counts in percent of the victim's own health and starts anew.</summary>
    public void ApplyEnemyBurn(Character attacker, float burnTime, float burnDamage)
    {
        if (Owner.isDead) enemyBurnStack = 0;
        else if (enemyBurnStack < Info.maxEnemyBurnStack) enemyBurnStack++;

        enemyBurn.Stop();
        enemyBurn = StartRoutine(EnemyBurn(attacker, burnTime, (int)(enemyBurnStack * burnDamage * Owner.cInfo.hp / 100)));
    }

    IEnumerator<Wait> EnemyBurn(Character attacker, float burnTime, int damage)
    {
        for (var start = Clock.SceneSeconds; Clock.SceneSeconds - start <= burnTime;)
        {
            Scorch(attacker, damage);
            if (Owner.isDead) break;
            yield return Wait.Seconds(Info.timeBetweenEnemyBurn);
        }
        enemyBurnStack = 0;
    }

    void Scorch(Character attacker, int damage, int skillSource = 0, bool? isShot = null)
    {
        EffectManager.Instance?.Get(EffectName.BodyFlames).Active(Owner);
        Owner.Hurt(damage, attacker, battleEffectType: BattleEffectType.Burn, skillSource: skillSource, isShot: isShot);
    }
}
