using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Rules;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

// The end of a run: cleared, or lost after the one revival that each stage allows.
partial class BattleDungeonController
{
    const int DefeatMusicDelay = 1000;   // from the defeat to its music, in ms
    const int DefeatPanelDelay = 1750;   // from the music to the panel, in ms

    // Cleared

    /// <summary>
    /// Ends the cleared run in the save and records its time. The first clear also adds rewards to those of the last stage, and
    /// unlocks what follows. The caller grants the rewards, which also saves.
    /// </summary>
    void FinishRun()
    {
        currentSave.fastestClearTime = Math.Min(currentSave.fastestClearTime, currentSave.timePlay);
        if (!currentSave.isFinished)
        {
            stackRewards = RewardPackage.SumByItem([.. stackRewards, .. RewardPackage.Of(Kind.ClearRewards)]);
            currentSave.isFinished = true;
            Kind.UnlockNext();
        }
        currentSave.Clear();
        Kind.Record = currentSave.Clone();
    }

    /// <summary>Shows the last stage's rewards, celebrates the run, then leaves it.</summary>
    /// <param name="isFirst">The player has cleared this dungeon for the first time.</param>
    void ShowRunWon(bool isFirst) => DungeonWinPanel.Instance!.SetUp(StageName, stackRewards, isContinue => Kind.Celebrate(() =>
    {
        if (!isContinue) Controller.GoHome();
        else if (isFirst && ReviewRequest.HoursSinceLast is null) ReviewRequest.Ask(AnnounceNewMode).Forget();
        else AnnounceNewMode();
    }));

    /// <summary>
    /// Announces a game mode that has been unlocked meanwhile, then leaves the run, for that mode if the player wants.
    /// </summary>
    void AnnounceNewMode() => Kind.TellNews(door =>
    {
        if (door != null) Controller.GoHome(door.Open);
        else ReturnToVillage();
    });

    /// <summary>
    /// Returns to the village. If its lessons are over, also opens the screen from which the run was started.
    /// </summary>
    void ReturnToVillage() => Controller.GoHome(Profile.userSaveData.Lesson != VillageLesson.Over ? null : Kind.Screen.Open);

    // Lost

    /// <summary>The phase in which the hunters lost. A revival returns to it.</summary>
    RunPhase phaseOfDefeat;

    /// <summary>The hunters have not been revived on this stage yet: once is allowed.</summary>
    bool CanRevive => currentSave.reviveCount == 0;

    /// <summary>
    /// Saves and shows the defeat: both hunters are dead, the time is up, or a challenge rule was broken. Ignored if the stage is
    /// already lost or left.
    /// </summary>
    public override void Lose()
    {
        var here = Phase;
        if (!Enter(RunPhase.Lost)) return;
        phaseOfDefeat = here;
        Player.isVulnerable = false;   // after a time limit or broken rule, the hunters are still alive
        rules.OnBattleStateChanged(false);
        SaveDefeat();
        CameraController.Instance?.DeactiveDark();
        DungeonGameUI.Instance!.ShowDefeat(DefeatKey);
        ShowDefeat().Forget();
    }

    /// <summary>From this number of cards on, the player is advised to upgrade some.</summary>
    const int ManyCards = 5;

    /// <summary>The text key that says why the hunters have lost.</summary>
    string DefeatKey => currentSave.isTimeUp ? "DungeonLosePanel/Late" : "DungeonLosePanel/Title";

    /// <summary>The text key of the old man's advice after a defeat, or of a joke if there is nothing to improve.</summary>
    string AdviceKey => currentSave.isTimeUp ? "DefeatAdvice/Late" : advice.Key ?? CardAdviceKey ?? "DungeonLosePanel/Text";

    /// <summary>The text key of an advice about the held cards; null if there is nothing to improve.</summary>
    string? CardAdviceKey
    {
        get
        {
            if (playerBuffs.Exists(static held => held.buffCard is StyleCard { MakesVulnerable: true })) return "DefeatAdvice/Style";
            var cards = playerBuffs.FindAll(static held => held.buffCard.HasLevels);
            return cards.Count >= ManyCards && cards.TrueForAll(static held => held.buffLevel == 0) ? "DefeatAdvice/Cards" : null;
        }
    }

    /// <summary>Names the challenge rule that was broken; null if none was, or if the title already says it.</summary>
    string? BrokenRule =>
        !currentSave.isTimeUp && rules.All.FirstOrDefault(rule => rule.id == currentSave.brokenRule) is { } rule
            ? $"{LocalizationHandler.GetText("ChallengeSelectPanel/Rules")}: {DungeonChallengeDataSO.Describe(rule.id, rule.Strength)}"
            : null;

    /// <summary>A challenge rule was broken: the stage is lost, but only if this happens during its fight.</summary>
    void OnRuleBroken(DungeonChallengeDataSO rule)
    {
        if (!isReady) return;
        (currentSave.isTimeUp, currentSave.brokenRule) = (rule.KeepsTime, rule.id);
        Lose();
    }

    /// <summary>After a pause, plays the defeat's music and opens the panel.</summary>
    async Task ShowDefeat()
    {
        await Tasks.RealDelay(DefeatMusicDelay, Lifespan);
        SoundManager.Instance?.Battle.SetPaused(true);
        SoundManager.Play("BattleDungeonController.loseSFX");
        await Tasks.RealDelay(DefeatPanelDelay, Lifespan);
        DungeonLosePanel.Instance!.SetUp(DefeatKey, AdviceKey, CanRevive, OnDefeatAnswered, BrokenRule);
    }

    /// <summary>The player has answered the panel: revives the hunters, or ends the run for good and leaves it.</summary>
    void OnDefeatAnswered(bool isRevived)
    {
        if (isRevived) Revive().Forget();
        else
        {
            ClearSave();
            ReturnToVillage();
        }
    }

    /// <summary>Revives the hunters. After a countdown, the run continues where they lost.</summary>
    async Task Revive()
    {
        currentSave.reviveCount++;
        currentSave.ForgetDefeat();
        Player.Revive();
        rules.OnRevive();
        SaveProgress(currentSave.step);
        ReviveCountDownPanel.Instance!.SetUp();
        await Tasks.Until(static () => !ReviveCountDownPanel.IsCounting, Lifespan);
        Phase = phaseOfDefeat;
        SoundManager.Instance?.ChangeMusic(music, MusicVolume, noFade: true);
        if (arena.IsRunning) SoundManager.Instance?.PauseMusic();
        SoundManager.Instance?.Battle.SetPaused(false);
        DungeonGameUI.Instance!.GoOn();
        if (!isReady) return;
        if (!arena.IsRunning) OnArenaCleared();   // the last enemy died after the hunters
        else
        {
            advice.Begin();
            rules.OnBattleStateChanged(true);
            StartTimer();
        }
    }
}
