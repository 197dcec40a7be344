using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Effects;

/// <summary>The pools of all effects. Callers get an idle, hidden effect and start it themselves.</summary>
public sealed class EffectManager : Component
{
    const int SkullOrder = 31;   // drawing order: in front of the hunter that it marks

    public static EffectManager? Instance { get; private set; }

    public List<EffectHolder<EffectName>> effects = [];   // what each effect looks like
    public List<EffectHolder<EffectEnemyName>> enemyEffects = [];   // the same for effects of enemies' moves

    Dictionary<EffectName, EffectPool> generalPools = [];
    Dictionary<EffectEnemyName, EffectPool> enemyPools = [];
    readonly Dictionary<string, EffectPool> drawnPools = [];   // by clip
    SoundHandler sound = null!;

    protected override void OnCreated()
    {
        Instance = this;
        sound = Get<SoundHandler>() ?? Object.Add<SoundHandler>();
        generalPools = PoolsOf(effects);
        enemyPools = PoolsOf(enemyEffects);
    }

    Dictionary<T, EffectPool> PoolsOf<T>(List<EffectHolder<T>> holders) where T : struct, Enum =>
        holders.ToDictionary(static holder => holder.name, holder => new EffectPool(holder.look, Object, sound, $"EffectManager {holder.name}"));

    /// <summary>Returns an idle, hidden effect, which the caller must start. Plays its sound.</summary>
    public EffectAbstract Get(EffectName name) => generalPools[name].Take();

    /// <summary>Returns an idle, hidden effect of an enemy's move, which the caller must start. Plays its sound.</summary>
    public Effecter GetEnemyEffects(EffectEnemyName name) => (Effecter)enemyPools[name].Take();

    /// <summary>Returns an idle, hidden effect by the name of its clip. The caller must start it.</summary>
    /// <param name="size">Factor on the size of the drawing.</param>
    public Effecter Drawn(string clip, float size = 1)
    {
        if (!drawnPools.TryGetValue(clip, out var pool)) drawnPools[clip] = pool = new EffectPool(clip, Object);
        var effect = (Effecter)pool.Take();
        (effect.par.size, effect.par.color, effect.par.loops) = (size, Color.White, false);
        return effect;
    }

    /// <summary>Plays a drawn effect that loops and follows an object, until the caller stops it.</summary>
    public Effecter Glow(string clip, GameObject with, float size = 1)
    {
        var effect = Drawn(clip, size);
        effect.par.loops = true;
        effect.Active(with.Position);
        effect.SetParent(with);
        return effect;
    }

    /// <summary>Returns the sign of a status, prepared for a fighter. The caller starts it.</summary>
    public EffectAbstract SignOf(BattleEffectType status, Character bearer) => ((StatusSign)Get(EffectName.StatusSign)).SetUp(status, bearer);

    // Frequent effects

    /// <summary>Shows sparks where the katana hits.</summary>
    public void PlayeMeleeImpact(Vector2 pos) => Get(EffectName.MeleeSpark).Active(pos);

    /// <summary>Shows the impact of an arrow.</summary>
    public void PlayRangeAttackNormal(Vector2 pos) => Get(EffectName.ArrowHit).Active(pos);

    /// <summary>Shows the impact of a charged arrow.</summary>
    public void PlayRangeAttackFinal(Vector2 pos) => Get(EffectName.FinalArrowHit).Active(pos);

    /// <summary>Leaves an arrow stuck in the fighter it has hit, or in the ground if there is no victim.</summary>
    public void LeaveArrow(Sprite arrow, Character? victim, Vector2 tip, float angle) =>
        ((StuckArrow)Get(EffectName.StuckArrow)).Stick(arrow, victim?.middlePointTrans ?? victim?.Object, tip, angle);

    /// <summary>Shows scraps that fly off a fighter at the height of a hit, to the right (1) or left (-1).</summary>
    /// <param name="wound">Only its height counts.</param>
    /// <param name="own">The fighter who was hit.</param>
    public void Blood(bool isBig, Vector2 wound, int side, Character own) =>
        Get(isBig ? EffectName.BigBlood : EffectName.SmallBlood).Active(new Vector2(own.GetMidPos().X + own.radBlood * side, wound.Y), side);

    /// <summary>Shows a skull on an archer's target, until the caller stops it.</summary>
    public Effecter GetGiantArcherEffect(GameObject target)
    {
        var skull = GetEnemyEffects(EffectEnemyName.ArcherDoomShotSkull);
        (skull.par.loops, skull.par.order) = (true, SkullOrder);
        skull.Active(target.Position);
        skull.SetParent(target);
        return skull;
    }
}

/// <summary>The pool of one effect.</summary>
/// <param name="look">The template or drawn effect.</param>
/// <param name="home">Parent of all copies.</param>
/// <param name="noise">Key of the effect's sound in the catalogue.</param>
sealed class EffectPool(string look, GameObject home, SoundHandler? soundHandler = null, string noise = "")
{
    readonly List<EffectAbstract> copies = [];
    long lastSoundFrame;

    /// <summary>Returns an idle, hidden effect, which the caller must start. Plays its sound, but only once per frame.</summary>
    public EffectAbstract Take()
    {
        if (lastSoundFrame != Clock.Frames) soundHandler?.Play(noise);
        lastSoundFrame = Clock.Frames;
        foreach (var effect in copies)
            if (!effect.IsUsing()) return effect;

        var made = Assets.Has(look) && Assets.Copy(look, home) is var copy && copy.Get<EffectAbstract>() is { } found ? found : Effecter.Make(look, home);
        made.Deactive();
        copies.Add(made);
        return made;
    }
}
