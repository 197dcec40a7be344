using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Enemies.Projectiles;
using Game.Fight.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant assassin, who is rarely where one looks.</summary>
public sealed class MutantAssassin : MutantEnemy
{
    /// <summary>The hand that throws.</summary>
    public GameObject skillFromTrans = null!;

    public GoblinAssassinKunai? InitKunai(ComboHit? hit, Vector2 toPos, float timeActive)
    {
        var kunai = PoolingManager.Instance?.GetAssassinKunai();
        kunai?.SetUp(this, skillFromTrans, toPos, hit, timeActive);
        return kunai;
    }

    /// <summary>While its animation hides it, nobody can touch it; its feet stay on the ground.</summary>
    public void Vanish()
    {
        getDmgBox.IsOn = false;
        SetVisible(false, isQuick: true);
    }

    public void Reappear()
    {
        if (!isDead) getDmgBox.IsOn = true;
        SetVisible(true, isQuick: true);
    }

    /// <summary>Goes somewhere else while nobody sees it, unless the ground is in the way there.</summary>
    public void SlipTo(float x)
    {
        var there = Object.Position with { X = x };
        if (Physics.FirstInCircle(there + GetMidPos() - Object.Position, 0.3f, groundLayer) == null) Object.Position = there;
    }
}
