using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Ogres;

/// <summary>The ogre rushes ahead behind his gate until he hits something, for up to 2 s. Then he rests.</summary>
public sealed class GoblinOgreGuardAttack1 : EnemyMove
{
    const float LongestRush = 2;   // seconds

    [Cell("wait s")] public float timeWaitNormal = 1;   // seconds of the rest after the rush
    [Cell("wait s", Row = 2)] public float timeWaitGiant = 2;   // seconds of a giant's rest after the rush
    [NamesClip] public string comboName = "attack/combo_2_";
    [NamesEffect] public string rushObj = "dash";

    Effecter rushEffecter = null!;   // attached to the ogre while he rushes

    protected override void OnInit() => rushEffecter = MakeEffect(rushObj);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs);
        yield return PlayThrough(comboName, "1");

        CameraController.Instance?.ShakeCam(3, 1);
        Play(character, comboName, "2", loop: true);
        rushEffecter.Active(Enemy.Object.Position, Enemy.GetFacing()).SetParent(Enemy.Object);
        foreach (var wait in Rush(Hit(0)!.speed, LongestRush, () => !TryHit())) yield return wait;

        rushEffecter.ImediatelyStop();
        PlaySound(Enemy.soundData.growlSFXs);
        yield return PlayThrough(comboName, "3");
        yield return RestFor(Enemy.isGiant ? timeWaitGiant : timeWaitNormal);
        EndAttack(character);
    }

    /// <summary>Hits all fighters in the hitbox. Returns whether there were any.</summary>
    bool TryHit() => Enemy.CheckAttack(Hit(0));

    /// <summary>Only plays the heavy steps: the rush hits by itself.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark.Name == "shake") HeavyStep(mark);
    }

    /// <summary>Also removes the effect of the rush, even if the move was cancelled.</summary>
    public override void EndAttack(Character character)
    {
        rushEffecter.ImediatelyStop();
        base.EndAttack(character);
    }
}
