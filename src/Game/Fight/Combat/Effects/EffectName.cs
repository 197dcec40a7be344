using Engine.Templates;

namespace Game.Fight.Combat.Effects;

/// <summary>What fights and props show. Effects.xml says what each looks like.</summary>
public enum EffectName
{
    DamageNumber, HealNumber, StatusWord, StatusSign, CardName,
    Splinters, Dust, Appear, Landing, GroundWave, SmallBlood, BigBlood, Dissolve, BodyFlames, Collected,
    MeleeSpark, ArrowHit, FinalArrowHit, StuckArrow,
}

/// <summary>What enemies' moves show. Each has noises of its own.</summary>
public enum EffectEnemyName
{
    ArcherDoomShotSkull, BomberNormalBombExplode, BomberClusterBombExplode, BomberSuicideExplode, MageFireBallImpact, EnemySelfBurning, TripleCannonImpact,
}

/// <summary>An entry of Effects.xml: a template of its folder, or a drawn effect.</summary>
public sealed class EffectHolder<T> where T : struct, Enum
{
    public T name;
    [NamesEffect] public string look = "";
}
