using Engine.Skeletons;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The guardian sets another mutant nearby on fire, or itself if it finds none that does not burn yet.</summary>
public sealed class MutantGuardiantFireAura : UninterruptibleMove
{
    [Cell("rest s")] public float timeRest = 1;

    /// <summary>Seconds from the guardian's entrance until the first fire.</summary>
    [Cell("first after s")] public int timeToSkill = 2;
    [Cell("cooldown s")] public int timeCooldown = 15;   // seconds from the start of this move until it may start again
    public float rangeBurn = 5;   // distance within which it finds mutants, in units
    [NamesClip] public string comboName = "attack/mutant/combo_3_";
    [NamesEffect] public string castEffectGO = "fire-pit-start";

    Effecter castEffectPS = null!;   // flames at the feet of the mutant that is set on fire

    protected override void OnInit() => castEffectPS = MakeEffect(castEffectGO);

    /// <summary>The mutant to set on fire next, which may be the guardian itself; null if all nearby burn already.</summary>
    public MutantEnemy? FindMutantToBurn() => MutantGuardiantHolder.FindUnburnt(Enemy, rangeBurn);

    protected override IEnumerable<Wait> DoAttack(Character character)
    {
        PlaySound(Enemy.soundData.growlSFXs, 0.3f);
        yield return PlayUnlessReplaced(comboName, "1");
        yield return PlayUnlessReplaced(comboName, "2");
        yield return PlayUnlessReplaced(comboName, "4");
        if (!IsReplaced) yield return RestFor(timeRest);
        EndAttack(character);
    }

    /// <summary>Sets a mutant on fire when the guardian roars.</summary>
    protected override void AnimationState_AttackEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark.Name == "shake") HeavyStep(mark);
        else if (mark.Name == "scream_tracking") IgniteMutant();
    }

    /// <summary>Sets the next mutant on fire, if there is one.</summary>
    void IgniteMutant()
    {
        PlaySound(Enemy.soundData.growlSFXs);
        if (FindMutantToBurn() is not { } mutant) return;
        castEffectPS.Active(mutant.Position);
        mutant.GetMutantHolder()!.SetBurningHit(Hit(0));
        mutant.GetMutantHolder()!.Burning(mutant);
    }
}
