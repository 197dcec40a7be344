using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The ape fires shells with goblins inside, until maxSum of them are alive. Then he rests for long.</summary>
public sealed class KingKongGoblinLaunch : SignatureMove
{
    [Cell("rest s")] public float timeRest = 4;

    /// <summary>The most goblins from his shells that may be alive at a time.</summary>
    [Cell("most called")] public int maxSum = 5;

    /// <summary>Enemy id of the goblins in the shells.</summary>
    [Cell("called enemy")] public int sumID;

    [NamesClip] public string comboName = "attack/combo_3";

    /// <summary>Possible while the ape has fewer goblins than he may have.</summary>
    public override bool MayBegin => ((KingKong)Enemy).ChildrenAlive < maxSum;

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        for (var left = Math.Max(1, maxSum - ((KingKong)Enemy).ChildrenAlive); left > 0; left--) yield return PlayThrough(comboName);
        yield return RestFor(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.attackSFXs);
        ((KingKong)Enemy).InitBomb(sumID);
    }
}
