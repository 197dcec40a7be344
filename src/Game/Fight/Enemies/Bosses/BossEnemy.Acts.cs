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

// The second act: a roar in the dark, then shorter rests. Some bosses pretend to die first.
public abstract partial class BossEnemy
{
    const float SecondActAt = 0.5f, ShorterBreath = 0.75f, AuraPerHeight = 0.62f;
    const int BehindTheBoss = -2;

    /// <summary>Seconds for which a boss that pretends to be dead lies still.</summary>
    const float Suspense = 0.5f;

    /// <summary>Share of its health with which the boss gets up after its first death; 0 if it dies only once.</summary>
    public float encore;

    /// <summary>Whether the second act has begun.</summary>
    [NotAuthored] public bool isRoused;

    bool isWrathShown;
    Effecter? wrath;

    public override float Breath => isRoused ? ShorterBreath : 1;

    /// <summary>Called when the second act begins. By default the boss's great move comes next.</summary>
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

    /// <summary>Lets the boss fall as if dead. Then it gets up with part of its health, and the second act begins.</summary>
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

    /// <summary>Begins the second act with a roar, which nothing can interrupt.</summary>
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

    /// <summary>Darkens the stage and shows an aura behind the roaring boss, or ends both.</summary>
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
