using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Moves;
using Game.Fight.Enemies.Mutants;

namespace Game.Fight.Enemies.Bosses;

/// <summary>
/// A boss fights in two acts. At half its health it stops and roars; from then on it rests less after its moves, and some of them
/// get stronger. Its death counts as soon as it falls.
/// </summary>
public abstract partial class BossEnemy : MutantEnemy
{
    const float DissolvePerSecond = 1.5f;   // share of the body that dissolves per second

    bool isAlwaysImmune;   // to staggers and throws: canNotGetCC as the template sets it

    protected override void OnCreated()
    {
        base.OnCreated();
        isAlwaysImmune = canNotGetCC;
    }

    public override void SetUp(BaseStatData statData)
    {
        base.SetUp(statData);
        (isInSecondAct, isVulnerable) = (false, true);
        canNotGetCC = isAlwaysImmune;
    }

    protected override bool Walks => true;
    protected override NormalEnemiesAttackHolder NewMoves() => new BossHolder();

    /// <summary>Shakes the picture and gamepads at heavy steps, and plays roars, where the animation marks them.</summary>
    protected override void AnimationState_Event(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_Event(entry, mark);
        if (mark.Name == "shake")
        {
            CameraController.Instance?.ShakeCam(mark.Int, mark.Float);
            Vibration.Boss(mark.Int);
        }
        else if (mark.Name == "scream_tracking") Roar();
    }

    /// <summary>Plays a roar and stirs up dust. The figure does not move.</summary>
    void Roar()
    {
        soundHandler?.PlaySFX(Shell.Sound.CharacterSoundDataSO.GetRandom(soundData.growlSFXs), 1);
        EffectManager.Instance?.Get(EffectName.Landing).Active(Object.Position);
    }

    /// <summary>Reports the death as the body begins to fall, not afterwards. Then the body dissolves.</summary>
    protected override IEnumerator<Wait> DoDead()
    {
        Predead();
        if (lastDmgSource != null) FaceCheck(lastDmgSource.Object.Position.X);
        var fall = animControl.Die("").Duration;
        RaiseDie(lastDmgSource, lastDmgSkillSource);
        ShowFinalHit();
        yield return Wait.Seconds(fall);
        Dissolve();
    }

    /// <summary>Emphasises the hit that defeated a boss, with a flash, a close-up and slow motion.</summary>
    protected static void ShowFinalHit()
    {
        const float Near = 0.7f, NearSeconds = 0.8f;
        CameraController.Instance?.Flash();
        CameraController.Instance?.ShakeCam(6, 0.9f);
        CameraController.Instance?.CloseUp(Near, NearSeconds);
        SlowMotion.Begin(0.08f, 1.5f);
    }

    protected override void Dissolve() => StartRoutine(DoDissolve(DissolvePerSecond), nameof(DoDissolve));
}
