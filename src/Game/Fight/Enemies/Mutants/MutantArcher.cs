using System.Numerics;
using Engine.Objects;
using Game.Fight.Combat.Attacks;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant archer. It shoots single arrows, a fan of heavy ones, and a big one that a skull announces.</summary>
public sealed class MutantArcher : MutantEnemy, IArcher
{
    public GameObject rightHandTrans = null!, bowTrans = null!;

    /// <summary>Angles at which the arrows of the fan leave, in degrees. Steeper ones land farther away.</summary>
    public List<float> fan = [5, 18, 38];

    /// <summary>Shoots an arrow at the target.</summary>
    public void InitArrow(ComboHit? hit) => PoolingManager.Instance?.GetGoblinArrow().SetUp(this, rightHandTrans, bowTrans, hit, isBig: false);

    /// <summary>Shoots a big arrow at the target.</summary>
    public void InitBigArrow(ComboHit? hit) => PoolingManager.Instance?.GetGoblinArrow().SetUp(this, rightHandTrans, bowTrans, hit, isBig: true);

    /// <summary>Shoots the fan, with one arrow for each hit.</summary>
    public void InitMultiArrow(List<ComboHit> listHits)
    {
        for (var i = 0; i < listHits.Count; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(fan[i % fan.Count]));
            PoolingManager.Instance?.GetGoblinArrow().SetUpMutant(this, bowTrans.Position, new Vector2(cos * GetFacing(), sin), listHits[i]);
        }
    }
}
