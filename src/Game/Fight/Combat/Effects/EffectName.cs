using Engine.Templates;

namespace Game.Fight.Combat.Effects;

/// <summary>Effects of fights and props. Effects.xml lists what each looks like.</summary>
public enum EffectName
{
    DamageNumber, HealNumber, StatusWord, StatusSign, CardName,
    Splinters, Dust, Appear, Landing, GroundWave, SmallBlood, BigBlood, Dissolve, BodyFlames, Collected,
    MeleeSpark, ArrowHit, FinalArrowHit, StuckArrow,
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
