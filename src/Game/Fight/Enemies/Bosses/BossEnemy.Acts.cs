using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Flow;

namespace Game.Fight.Enemies.Bosses;

// The second act: a roar in the dark, then shorter breaths.
public abstract partial class BossEnemy
{
    const float SecondActAt = 0.5f, ShorterBreath = 0.75f, AuraPerHeight = 0.62f;
    const int BehindTheBoss = -2;

    /// <summary>The second act has begun.</summary>
    [NotAuthored] public bool isRoused;

    bool isWrathShown;
    Effecter? wrath;

    public override float Breath => isRoused ? ShorterBreath : 1;

    /// <summary>What the second act brings.</summary>
    protected virtual void OnRoused() { }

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
}
