using Engine.Objects;
using Game.Enemies.Projectiles;
using Game.Moves;

namespace Game.Enemies;

/// <summary>The mutant archer: single arrows, a heavy fan of them, and one big one with a name on it.</summary>
public sealed class MutantArcher : MutantEnemy
{
    public GameObject rightHandTrans = null!, bowTrans = null!;

    /// <summary>Where the further arrows of the fan go.</summary>
    public List<GameObject> fanTrans = [];

    public void InitArrow(ComboHit? hit) => Shoot(bowTrans, hit);
    public void InitBigArrow(ComboHit? hit) => Shoot(bowTrans, hit, isBig: true);

    /// <summary>One arrow for each hit.</summary>
    public void InitMultiArrow(List<ComboHit> listHits)
    {
        for (var i = 0; i < listHits.Count; i++) Shoot(i == 0 ? bowTrans : fanTrans[(i - 1) % fanTrans.Count], listHits[i], isHeavy: true);
    }

    void Shoot(GameObject to, ComboHit? hit, bool isBig = false, bool isHeavy = false) =>
        PoolingManager.Instance?.GetGoblinArrow().SetUp(this, rightHandTrans, to, hit, isBig, isHeavy);
}
