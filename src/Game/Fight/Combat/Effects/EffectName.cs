using Engine.Templates;

namespace Game.Fight.Combat.Effects;

/// <summary>Effects of fights and props. Effects.xml lists what each looks like.</summary>
public enum EffectName
{
    DamageNumber,
    HealNumber,
    StatusWord,   // the name of a status, for a moment
    StatusSign,   // the icon of a status, for as long as it lasts
    CardName,   // the name of a card that has just worked on a hit
    Splinters,   // of broken objects
    Dust,   // where a rock, chest, cage or practice dummy disappears
    Appear,   // where a fighter or object appears or disappears
    Landing,   // dust below a fighter that lands or jumps
    GroundWave,   // where a thrown mace hits the ground
    SmallBlood,
    BigBlood,   // for critical hits
    Dissolve,   // where a dead enemy begins to dissolve
    BodyFlames,   // on a burning fighter
    Collected,   // where a flying light arrives
    MeleeSpark,   // where the katana hits
    ArrowHit,
    FinalArrowHit,   // for charged arrows
    StuckArrow,
}

/// <summary>Effects of enemies' moves, also listed in Effects.xml.</summary>
public enum EffectEnemyName
{
    ArcherDoomShotSkull,   // on the target of an archer's strongest shot
    BomberNormalBombExplode,   // explosions of small bombs
    BomberClusterBombExplode,   // explosions of big bombs
    BomberSuicideExplode,   // explosions of bombers, boulders and ground waves
    MageFireBallImpact,   // where a fireball or a thrown axe hits
    EnemySelfBurning,   // on a mutant that is on fire
    TripleCannonImpact,
}

/// <summary>An entry of Effects.xml: the template or drawn effect that shows a named effect.</summary>
public sealed class EffectHolder<T> where T : struct, Enum
{
    public T name;
    [NamesEffect] public string look = "";
}
