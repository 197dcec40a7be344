using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Moves;

namespace Game.Fight.Enemies.Goblins;

/// <summary>
/// The giant mage lets meteors rain where the target stands, and waits. The width and density of the rain also apply to those of
/// mutant mages.
/// </summary>
public sealed class GoblinMageGiantAttack : EnemyMove
{
    [Cell("rain s")] public float totalTime = 1.5f;
    [Cell("delay s")] public float delayTime = 0.5f;   // seconds between two waves of meteors
    [Cell("range x")] public float rangeX = 2;   // half the width of the rain, in units
    [Cell("range y")] public float rangeY = 1;   // how far above or below the usual height a meteor may start, in units
    [Cell("least meteors")] public int minMeteor = 3;   // in each wave
    [Cell("most meteors")] public int maxMeteor = 5;   // in each wave
    [Cell("first after s")] public float timeDelayFirstTimeDrop = 0.3f;   // seconds from the warning to the first meteors
    public float timeWait = 2;   // seconds that the mage waits after casting
    [NamesClip] public string comboName = "attack/combo_3";
    [NamesEffect] public string chargeObj = "orb-charge";

    Effecter chargeEffecter = null!;   // the glow at the wand before the rain

    protected override void OnInit() => chargeEffecter = MakeEffect(chargeObj);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        isRest = true;
        Enemy.animControl.SetAnim("idle/fight", true);
        yield return Wait.Seconds(timeWait);
        EndAttack(character);
    }

    /// <summary>Also shows the glow at the wand before the rain.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_AttackEvent(entry, mark);
        if (mark is not { Name: "pre_attack_tracking", Text: "start" }) return;
        var wand = ((EnemyGoblinMage)Enemy).wandTrans;
        chargeEffecter.Active(wand.Position).SetParent(wand);
        Enemy.soundHandler?.Play("GoblinMageGiantAttack.castSFX");
    }

    /// <summary>Marks the place where the target stands. The rain begins there a moment later.</summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        PlaySound(Enemy.soundData.growlSFXs);
        if (Controller.Target is { } target)
            PoolingManager.Instance?.GetMeteorRainArea().Active(Enemy, Hit(0), target.GetTransfrom().Position.X, totalTime, timeDelayFirstTimeDrop);
    }

    /// <summary>Also removes the glow, even if the move was cancelled. The rain goes on.</summary>
    public override void EndAttack(Character character)
    {
        chargeEffecter.ImediatelyStop();
        base.EndAttack(character);
    }
}
