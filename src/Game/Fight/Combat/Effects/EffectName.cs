using Engine.Templates;

namespace Game.Fight.Combat.Effects;

/// <summary>Effects of fights and props. Effects.xml lists what each looks like.</summary>
public enum EffectName
{
    DamageNumber,
    HealNumber,
    StatusWord,   // the name of a status, for a moment
    StatusSign,   // the icon of a status, for as long as it lasts
    CardName,
    Splinters,
    Dust,
    Appear,   // where a fighter or object appears or disappears
    Landing,   // dust below a fighter that lands or jumps
    GroundWave,   // where a thrown mace hits the ground
    SmallBlood,
    BigBlood,   // for critical hits
    Dissolve,
    BodyFlames,   // on a burning fighter
    Collected,   // where a flying light arrives
    MeleeSpark,
    ArrowHit,
    FinalArrowHit,   // for charged arrows
    StuckArrow,
}

/// <summary>Effects of enemies' moves, also listed in Effects.xml.</summary>
public enum EffectEnemyName
{
    ArcherDoomShotSkull, BomberNormalBombExplode, BomberClusterBombExplode, BomberSuicideExplode, MageFireBallImpact, EnemySelfBurning, TripleCannonImpact,
}

/// <summary>An entry of Effects.xml: the template or drawn effect that shows a named effect.</summary>
public sealed class EffectHolder<T> where T : struct, Enum
{
    public T name;
    [NamesEffect] public string look = "";
}
