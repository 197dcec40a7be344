using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Shell.Sound;

namespace Game.Fight.Enemies.Bosses;

/// <summary>The second act: a roar in the dark, then shorter rests. Some bosses pretend to die first.</summary>
public abstract partial class BossEnemy
{
    const float SecondActAt = 0.5f;   // share of health below which the second act begins
    const float SecondActRestFactor = 0.75f;   // factor on the rests after moves in the second act
    const float AuraPerHeight = 0.62f;   // size of the aura per unit of the boss's height
    const int AuraOrder = -2;   // drawing order of the aura

    /// <summary>Seconds for which a boss that pretends to be dead lies still.</summary>
    const float SecondsPlayingDead = 0.5f;

    /// <summary>
    /// Share of its health with which the boss gets up after its first death, to begin the second act; 0 if it dies only once.
    /// </summary>
    public float revivalHealth;

    /// <summary>Whether the second act has begun.</summary>
    [NotAuthored] public bool isInSecondAct;

    bool isAuraShown;   // the stage is dark for as long
    Effecter? aura;

    public override float RestFactor => isInSecondAct ? SecondActRestFactor : 1;

    /// <summary>Called when the second act begins. By default the boss's signature move comes next.</summary>
    protected virtual void OnSecondAct() => (mutantHolder as BossHolder)?.ResetCooldown();

    /// <summary>
    /// Begins the second act once the boss is below half health and between two moves, unless a revival will begin it. Otherwise
    /// decides as other enemies do.
    /// </summary>
    public override void BatchUpdate()
    {
        var isBetweenMoves = CanAct && mutantHolder is { isActivating: false };
        if (IsSecondActDue && isBetweenMoves) StartRoutine(BeginSecondAct());
        else base.BatchUpdate();
    }

    bool IsSecondActDue => !isInSecondAct && revivalHealth == 0 && currentHp < GetMaxHealth() * SecondActAt;

    /// <summary>The first death of a boss with a revival is only pretended.</summary>
    public override void Dead()
    {
        if (revivalHealth > 0 && !isInSecondAct && !isDead) StartRoutine(PlayDead());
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
        SoundManager.Instance?.Battle.SetPaused(true);
        yield return Wait.Seconds(animControl.Die("").Duration + SecondsPlayingDead);

        yield return Wait.Seconds(Figure.StandUp());
        if (GameController.Current is { isProcessing: true })   // the hunters may have lost meanwhile
        {
            SoundManager.Instance?.Battle.SetPaused(false);
            RankCongratPanel.Create(static banner => banner.SetUp(LocalizationHandler.GetText("Boss/Encore")));
        }
        isCC = false;
        Heal((int)(GetMaxHealth() * revivalHealth));
        yield return Wait.For(StartRoutine(BeginSecondAct()));
        isVulnerable = true;
    }

    /// <summary>Begins the second act with a roar, which nothing can interrupt.</summary>
    IEnumerator<Wait> BeginSecondAct()
    {
        isInSecondAct = canNotGetCC = mutantHolder!.isActivating = true;
        CancelMoving();
        StopImediatelyWithOutAnim(0);
        if (Controller.Target is { } target) FaceCheck(target.GetTransfrom().Position.X);
        OnSecondAct();
        ShowAura(true);
        yield return Wait.Seconds(Figure.Scream());
        ShowAura(false);
        canNotGetCC = isAlwaysImmune;
        if (isDead) yield break;
        mutantHolder!.isActivating = false;
        Idle();
    }

    /// <summary>Darkens the stage and shows an aura behind the roaring boss, or ends both.</summary>
    void ShowAura(bool isOn)
    {
        if (isAuraShown == isOn) return;
        isAuraShown = isOn;
        aura ??= Effecter.Make("aura-zeduz-demon", Object.Parent);
        if (isOn)
        {
            (aura.par.loops, aura.par.order) = (true, AuraOrder);
            aura.par.size = getDmgBox.Bounds.Size.Y * AuraPerHeight;
            aura.Active(Object.Position);
            CameraController.Instance?.ShowDark();
        }
        else
        {
            aura.ImediatelyStop();
            CameraController.Instance?.HideDark();
        }
    }

    /// <summary>Also ends the aura and the darkness of an unfinished roar.</summary>
    protected override void OnDisabled()
    {
        base.OnDisabled();
        ShowAura(false);
    }
}
