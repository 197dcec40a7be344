using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Bosses;

namespace Game.Fight.EnemyMoves.Bosses;

/// <summary>A salvo of shells that release goblins, as many as there is room for. Then he is out of breath for long.</summary>
public sealed class KingKongGoblinLaunch : GreatMove
{
    [Cell("rest s")] public float timeRest = 4;

    /// <summary>Shells of a salvo, and the most goblins that he has at a time.</summary>
    [Cell("most called")] public int maxSum = 5;

    /// <summary>The id of those who come.</summary>
    [Cell("called enemy")] public int sumID;

    [NamesClip] public string comboName = "attack/combo_3";

    /// <summary>He opens with it, and fires the next one as soon as there is room for more.</summary>
    public override bool MayBegin => ((KingKong)Enemy).ChildrenAlive < maxSum;

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        for (var left = Math.Max(1, maxSum - ((KingKong)Enemy).ChildrenAlive); left > 0; left--) yield return PlayThrough(comboName);
        yield return Breathe(timeRest);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Say(Enemy.soundData.attackSFXs);
        ((KingKong)Enemy).InitBomb(sumID);
    }
}
