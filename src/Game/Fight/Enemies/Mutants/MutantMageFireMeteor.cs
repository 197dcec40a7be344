using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant mage lets meteors rain where the target stands, and waits.</summary>
public sealed class MutantMageFireMeteor : MutantSpell
{
    [Cell("rain s")] public float totalTime = 1.5f;
    [Cell("first after s")] public float timeDelayFirstTimeDrop = 0.3f;   // seconds from the warning to the first meteors
    public float timeWait = 2;   // seconds that the mage waits after casting
    const string comboName = "attack/combo_3";

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        yield return PlayThrough(comboName);
        isRest = true;
        Enemy.animControl.SetAnim("idle/fight", true);
        yield return Wait.Seconds(timeWait);
        EndAttack(character);
    }

    /// <summary>Marks the place where the target stands. The rain begins there a moment later.</summary>
    protected override void OnAttackTracking(AnimationEvent mark)
    {
        Enemy.soundHandler?.Play("MutantMageFireMeteor.castSFX");
        PlaySound(Enemy.soundData.growlSFXs);
        if (Controller.Target is { } target)
            PoolingManager.Instance?.GetMeteorRainArea().Active(Enemy, Hit(0), target.GetTransfrom().Position.X, totalTime, timeDelayFirstTimeDrop);
    }
}
