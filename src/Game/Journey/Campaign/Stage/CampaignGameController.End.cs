using Engine;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Journey.Campaign.Screens;
using Game.Shell.Sound;

namespace Game.Journey.Campaign.Stage;

// Won or lost: stars, rewards, and what opens next.
partial class CampaignGameController
{
    /// <summary>The hunters have left through the gate to the next sub-level.</summary>
    bool doMoveToSubLevel;

    /// <summary>The level itself, or the one to which this sub-level belongs.</summary>
    CampaignLevel.LevelInfo MainLevel => levelInfo.episodeInfo.GetLevel(levelInfo.level - 1);

    /// <summary>
    /// Records that the hunters leave through the gate to the next sub-level. <see cref="Finish"/> then unlocks it.
    /// </summary>
    public override void MoveToSubLevel() => doMoveToSubLevel = true;

    /// <summary>Ends the level as won: grants its rewards, unlocks what follows, and saves.</summary>
    public override void Finish()
    {
        if (!isProcessing) return;
        StopPlay();
        PlayerController.Instance?.isVulnerable = false;   // the hunters may still burn
        GrantChests();

        if (saveLevelData is not { } record) FinishLesson();
        else
        {
            CampaignTaskManager.CheckTask();
            for (var i = 0; i < CampaignTaskManager.currentTasks.Count; i++) record.taskStates[i] |= CampaignTaskManager.currentTasks[i].isFinished;
            var claimed = record.isTaskRewardClaimed.Count(static done => done);
            record.totalRetry--;   // this one is won
            var energy = LevelPrice.RefundFor(levelInfo, record);
            Unlock();
            Grant(record);
            if (energy > 0) CurrencyKind.Energy.Add(energy, Place.Adventure);
            CampaignWinPanel.Instance?.SetUp(claimed, energy);
        }
        onStageEnded?.Invoke();
        DataManager.Instance.fullSavePackage.Save(static code => Log.Info($"SAVE RESULT: {code}"));
    }

    /// <summary>Grants the rewards of the broken chests, and records that these chests are gone.</summary>
    void GrantChests()
    {
        RewardHandleController.Instance.ApplyReward([.. chestRewards], Place.ChestReward);
        if (saveLevelData is not { } record) return;
        foreach (var (id, isGolden) in brokenChests)
        {
            record.chestClaimedStates.Add(id, true);
            record.isResouceClaimed |= isGolden;
        }
    }

    /// <summary>Records that the first lesson is finished, and returns to the village.</summary>
    static void FinishLesson()
    {
        Progress.isTutorialFinished = true;
        AnalyticsController.LogEvent("Tut_1_Step_11");
        Controller.GoHome();
    }

    /// <summary>The level is won or lost: stops counting enemies and chests, and hides the interface.</summary>
    void StopPlay()
    {
        isProcessing = false;
        isFinished = true;
        StopListening();
        CameraController.Instance?.DeactiveDark();
        CampaignGameUI.Instance?.Close();
    }

    /// <summary>Grants the level's rewards, and records the win and the claimed stars.</summary>
    void Grant(CampaignLevelData record)
    {
        RewardHandleController.Instance.ApplyReward(levelInfo.GetReward(record), Place.Adventure);
        record.isFinished = record.isPlayed = record.isRewardClaimed = true;
        for (var i = 0; i < record.GetTotalStar(); i++) record.isTaskRewardClaimed[i] = true;
    }

    // What comes next

    /// <summary>
    /// Unlocks what follows: the next sub-level if the hunters have left through its gate, otherwise the next main level.
    /// </summary>
    void Unlock()
    {
        var main = Progress.GetLevelData(MainLevel)!;
        if (!doMoveToSubLevel || levelInfo.subLevel >= MainLevel.subLevelInfos.Count) UnlockNextLevel();
        else if (main.finishedSubLevel == levelInfo.subLevel) main.finishedSubLevel++;
    }

    /// <summary>Unlocks the next main level, unless it is open already or there is none.</summary>
    void UnlockNextLevel()
    {
        if (NextLevel is not { } next || Progress.IsUnlocked(next.Chapter, next.Episode, next.level, 0)) return;
        (Progress.chapter, Progress.episode, Progress.level) = (next.Chapter, next.Episode, next.level);
    }

    /// <summary>The main level after this one; null after the last of all.</summary>
    CampaignLevel.LevelInfo? NextLevel => SheetDataManager.Instance.chapterData.After(MainLevel);

    /// <summary>What the player can play next; null if the campaign is over.</summary>
    public CampaignLevel.LevelInfo? Next => doMoveToSubLevel ? MainLevel.subLevelInfos.ElementAtOrDefault(levelInfo.subLevel) ?? NextLevel : NextLevel;

    /// <summary>Opens the panel of the next level. Returns false if there is none.</summary>
    public bool SetNextLevel()
    {
        if (Next is not { } next) return false;
        LevelInfoPanel.Create(panel => panel.SetUp(next));
        return true;
    }

    // Lost

    /// <summary>Ends the level as lost. The panel appears a second later.</summary>
    public override void Lose()
    {
        if (!isProcessing) return;
        StopPlay();
        if (SoundManager.Instance is { } sound)
        {
            sound.Battle.SetPaused(true);
            sound.PlaySFX(sound.soundPrefab.GetLoseClip(), 1);
        }
        ShowLoss().Forget();
    }

    /// <summary>
    /// The key of the text for players who could not have fought better: a joke, or on every second defeat how to get stronger
    /// at home. Before the second level there are no won stages to play again.
    /// </summary>
    string KeyWithoutAdvice =>
        saveLevelData!.totalRetry % 2 == 1 || Progress is { chapter: 1, episode: 1, level: 1 } ? "CampaignLosePanel/Text" : DefeatAdvice.KeyWithoutMistakes;

    /// <summary>After a second, shows the panel with advice. In the first lesson, returns to the village instead.</summary>
    async Task ShowLoss()
    {
        await Tasks.Delay(1000, Lifespan);
        if (saveLevelData is null) Controller.GoHome();
        else CampaignLosePanel.Instance?.SetUp(levelInfo, advice.Key ?? KeyWithoutAdvice);
        PlayerController.Instance?.DieInEndGame();
    }
}
