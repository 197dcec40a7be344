using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.EnemyMoves.Bosses;
using Game.Shell.Sound;

namespace Game.Fight.Enemies.Bosses;

// The second act: a roar in the dark, then shorter breaths. Some bosses fall before it, and nobody is to believe them.
public abstract partial class BossEnemy
{
    const float SecondActAt = 0.5f, ShorterBreath = 0.75f, AuraPerHeight = 0.62f;
    const int BehindTheBoss = -2;

    /// <summary>So long the silence lasts in which he seems to be beaten.</summary>
    const float Suspense = 0.5f;

    /// <summary>Share of his health with which he gets up after his first fall. 0 for those who fall only once.</summary>
    public float encore;

    /// <summary>The second act has begun.</summary>
    [NotAuthored] public bool isRoused;

    bool isWrathShown;
    Effecter? wrath;

    public override float Breath => isRoused ? ShorterBreath : 1;

    /// <summary>What the second act brings.</summary>
    protected virtual void OnRoused() => (mutantHolder as BossHolder)?.GreatMoveNext();

    public override void BatchUpdate()
    {
        if (!isRoused && encore == 0 && currentHp < GetMaxHealth() * SecondActAt
            && this is { isFreezeUpdate: false, isDead: false, isCC: false } && mutantHolder is { isActivating: false })
            StartRoutine(Rouse());
        else base.BatchUpdate();
    }

    public override void Dead()
    {
        if (encore > 0 && !isRoused && !isDead) StartRoutine(PlayDead());
        else base.Dead();
    }

    /// <summary>He falls as if for good. Then he peeks, gets up with new strength, and the second act begins.</summary>
    IEnumerator<Wait> PlayDead()
    {
        (currentHp, isVulnerable) = (1, false);
        StopCDGetHit();
        LoseControl();
        soundHandler?.PlaySFX(CharacterSoundDataSO.GetRandom(soundData.dieSFXs), 1);
        CameraController.Instance?.Flash();
        CameraController.Instance?.ShakeCam(6, 0.9f);
        SoundManager.Instance?.Battle.Hush(true);
        yield return Wait.Seconds(animControl.Die("").Duration + Suspense);

        yield return Wait.Seconds(Figure.Rise());
        SoundManager.Instance?.Battle.Hush(false);
        RankCongratPanel.Create(static banner => banner.SetUp(LocalizationHandler.GetText("Boss/Encore")));
        isCC = false;
        Heal((int)(GetMaxHealth() * encore));
        yield return Wait.For(StartRoutine(Rouse()));
        isVulnerable = true;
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
