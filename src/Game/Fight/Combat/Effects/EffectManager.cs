using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Moves;
using Game.Journey.Dungeon.Cards;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Effects;

public enum EffectEnemyName
{
    ArcherDoomShotSkull, BomberNormalBombExplode, BomberClusterBombExplode, BomberSuicideExplode, MageFireBallImpact, EnemySelfBurning, TripleCannonImpact,
}

/// <summary>
/// The scene's store of effects. Each kind has a pool under its number; an idle one is handed out hidden, the caller
/// starts it. Pools grow to the most that was ever shown at once.
/// </summary>
public sealed class EffectManager : Component
{
    const int MeleeSpark = 2, ArrowHit = 5, FinalArrowHit = 6, ArrowLeft = 7, SmallBlood = 9, BigBlood = 10, Sign = 15, CardName = 16;

    public static EffectManager? Instance { get; private set; }

    // Templates or drawn effects by name; their place is their number.
    public List<string> prefabs = [];
    public List<string> combatPrefabs = [];
    public List<string> enemyEffects = [];

    List<EffectAbstract>[] general = [], combat = [], enemy = [];
    readonly Dictionary<string, List<EffectAbstract>> drawn = [];
    string[][] enemyNoises = [];
    SoundHandler? sound;

    protected override void OnCreated()
    {
        Instance = this;
        general = [.. prefabs.Select(static _ => new List<EffectAbstract>())];
        combat = [.. combatPrefabs.Select(static _ => new List<EffectAbstract>())];
        enemy = [.. enemyEffects.Select(static _ => new List<EffectAbstract>())];
        enemyNoises = [.. Enum.GetNames<EffectEnemyName>().Select(static name => SoundCatalogue.Clips($"enemyEffectHolder {name} clip"))];
    }

    protected override void OnDestroyed() { if (Instance == this) Instance = null; }

    public EffectAbstract Get(int type) => Take(general[type], prefabs[type]);
    public EffectAbstract GetCombat(int type) => Take(combat[type], combatPrefabs[type]);

    /// <summary>Blasts make their noise at once: they are taken to go off.</summary>
    public Effecter GetEnemyEffects(EffectEnemyName name)
    {
        if (enemyNoises[(int)name] is { Length: > 0 } noises)
            (sound ??= Get<SoundHandler>() ?? Object.Add<SoundHandler>()).PlaySFX(CharacterSoundDataSO.GetRandom(noises), 1);
        return (Effecter)Take(enemy[(int)name], enemyEffects[(int)name]);
    }

    EffectAbstract Take(List<EffectAbstract> pool, string name)
    {
        foreach (var effect in pool)
            if (!effect.IsUsing()) return effect;

        var made = Assets.Has(name) && Assets.Copy(name, Object) is var copy && copy.Get<EffectAbstract>() is { } found ? found : Effecter.Make(name, Object);
        made.Deactive();
        pool.Add(made);
        return made;
    }

    /// <summary>A drawn effect by its own name, in any size.</summary>
    public Effecter Drawn(string clip, float size = 1)
    {
        if (!drawn.TryGetValue(clip, out var pool)) drawn[clip] = pool = [];
        var effect = (Effecter)Take(pool, clip);
        (effect.par.size, effect.par.color, effect.par.loops) = (size, Color.White, false);
        return effect;
    }

    /// <summary>The same, playing with somebody until it is stopped.</summary>
    public Effecter Glow(string clip, GameObject with, float size = 1)
    {
        var effect = Drawn(clip, size);
        effect.par.loops = true;
        effect.Active(with.Position);
        effect.SetParent(with);
        return effect;
    }

    /// <summary>The small sign of a status above its bearer; idle until it is given to him.</summary>
    public EffectAbstract SignOf(BattleEffectType status, Character bearer) => ((StatusSign)Get(Sign)).SetUp(status, bearer);

    /// <summary>Picture and name of a card that works for the first time.</summary>
    public void NameCard(BuffCardSO card, Vector2 at) => ((CardText)Get(CardName)).Show(card, at);

    // What fights ask for all the time

    public void PlayeMeleeImpact(Vector2 pos, int count = MeleeSpark) => GetCombat(count).Active(pos);
    public void PlayRangeAttackNormal(Vector2 pos) => GetCombat(ArrowHit).Active(pos);
    public void PlayRangeAttackFinal(Vector2 pos) => GetCombat(FinalArrowHit).Active(pos);

    /// <summary>An arrow stays in whom it has hit, or in the ground if that is nobody.</summary>
    public void LeaveArrow(Sprite arrow, Character? victim, Vector2 tip, float angle) =>
        ((StuckArrow)GetCombat(ArrowLeft)).Stick(arrow, victim?.middlePointTrans ?? victim?.Object, tip, angle);

    /// <summary>Scraps fly from a wound at the height of the blow, to the side it came from.</summary>
    public void Blood(bool isBig, Vector2 wound, int side, Character own) =>
        Get(isBig ? BigBlood : SmallBlood).Active(new Vector2(own.GetMidPos().X + own.radBlood * side, wound.Y), side);

    /// <summary>A skull on whom an archer aims at, until the archer takes it away.</summary>
    public Effecter GetGiantArcherEffect(GameObject target)
    {
        var skull = GetEnemyEffects(EffectEnemyName.ArcherDoomShotSkull);
        skull.par.loops = true;
        skull.Active(target.Position);
        skull.SetParent(target);
        return skull;
    }
}
