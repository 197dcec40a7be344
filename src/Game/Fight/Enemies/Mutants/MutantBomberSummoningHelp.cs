using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The bomb king calls for help: with both hands he throws bombs that contain goblin bombers.</summary>
public sealed class MutantBomberSummoningHelp : EnemyMove
{
    /// <summary>Seconds from his entrance to the first call.</summary>
    [Cell("calls after s")] public float timeToSum = 3;

    /// <summary>How often he calls after his entrance, and again in his second act.</summary>
    [Cell("most called")] public int maxSum = 5;
    [NamesClip] public string comboName = "attack/mutant/combo_3";

    /// <summary>Angles of the throws with the right and the left hand, in degrees above the horizontal.</summary>
    float[] bombAngles = [20, 30];

    public override void Read(GSheetData tab)
    {
        base.Read(tab);
        bombAngles = [tab[1].Dec("bomb angle"), tab[2].Dec("bomb angle")];
    }

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs, 0.3f);
        yield return PlayThrough(comboName);
        EndAttack(character);
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        var king = (MutantBomber)Enemy;
        king.SetCurrentBombTrans(isLeft: count % 2 == 1);
        king.InitSummoningBomb(Hit(count % 2), bombAngles[count % 2]);
        count++;
    }
}
