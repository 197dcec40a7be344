using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Combat;

namespace Game.Enemies;

/// <summary>
/// A boss fights in two acts. At half its health it stops and roars; from then on it takes shorter breaths and adds to
/// its great moves. It falls in its own way, and its death counts at once.
/// </summary>
public abstract partial class BossEnemy : MutantEnemy
{
    const float SecondActAt = 0.5f, ShorterBreath = 0.75f, FadePerSecond = 1.5f, AuraPerHeight = 0.62f;

    /// <summary>The second act has begun.</summary>
    [NotAuthored] public bool isRoused;

    const int BehindTheBoss = -2;

    bool couldNotGetCC, isWrathShown;
    Effecter? wrath;

    public override float Breath => isRoused ? ShorterBreath : 1;

    protected override void OnCreated()
    {
        base.OnCreated();
        couldNotGetCC = canNotGetCC;
    }

    public override void SetUp(BaseStatData statData)
    {
        base.SetUp(statData);
        isRoused = false;
        canNotGetCC = couldNotGetCC;
    }

    public override void BatchUpdate()
    {
        if (!isRoused && currentHp < GetMaxHealth() * SecondActAt && this is { isFreezeUpdate: false, isDead: false, isCC: false } && mutantHolder is { isActivating: false })
            StartRoutine(Rouse());
        else base.BatchUpdate();
    }

    /// <summary>Nothing interrupts the roar, but it gives the hunters time.</summary>
    IEnumerator<Wait> Rouse()
    {
        isRoused = canNotGetCC = mutantHolder!.isActivating = true;
        CancelMoving();
        StopImediatelyWithOutAnim(0);
        if (Controller.Target is { } target) FaceCheck(target.GetTransfrom().Position.X);
        OnRoused();
        ShowWrath(true);
        yield return Wait.Seconds(Figure.Scream());
        ShowWrath(false);
        canNotGetCC = couldNotGetCC;
        if (isDead) yield break;
        mutantHolder!.isActivating = false;
        Idle();
    }

    /// <summary>The world goes dark behind the roar: everybody sees that the second act begins.</summary>
    void ShowWrath(bool isOn)
    {
        if (isWrathShown == isOn) return;
        isWrathShown = isOn;
        wrath ??= Effecter.Make("aura-zeduz-demon", Object.Parent);
        if (isOn)
        {
            (wrath.par.loops, wrath.par.order) = (true, BehindTheBoss);
            wrath.par.size = getDmgBox.Bounds.Size.Y * AuraPerHeight;
            wrath.Active(Object.Position);
            CameraController.Instance?.ShowDark();
        }
        else
        {
            wrath.ImediatelyStop();
            CameraController.Instance?.HideDark();
        }
    }

    protected override void OnDisabled()
    {
        base.OnDisabled();
        ShowWrath(false);
    }

    /// <summary>Great ones take their time to come near.</summary>
    protected virtual bool Walks => true;

    public override void Run()
    {
        base.Run();
        if (Walks && !isDead) animControl.Walk("");
    }

    /// <summary>What the second act brings.</summary>
    protected virtual void OnRoused() { }

    /// <summary>Heavy feet and roars are felt.</summary>
    protected override void AnimationState_Event(AnimationEntry entry, AnimationEvent mark)
    {
        base.AnimationState_Event(entry, mark);
        if (mark.Name == "shake") CameraController.Instance?.ShakeCam(mark.Int, mark.Float);
        else if (mark.Name == "scream_tracking") Roar();
    }

    void Roar()
    {
        soundHandler?.PlaySFX(Shell.Sound.CharacterSoundDataSO.GetRandom(soundData.growlSFXs), 1);
        EffectManager.Instance?.Get(8).Active(Object.Position);
    }

    protected override IEnumerator<Wait> DoDead()
    {
        Predead();
        if (lastDmgSource != null) FaceCheck(lastDmgSource!.Object.Position.X);
        var fall = animControl.Die("").Duration;
        RaiseDie(lastDmgSource, 0);
        yield return Wait.Seconds(fall);
        Dissolve();
    }

    protected override void Dissolve() => StartRoutine(DoDissolve(FadePerSecond), nameof(DoDissolve));
}
