using Engine;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Dungeon.AutoPlay;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.Dungeon.Run;

// The run's record in the save. However a run is left, it can be continued where it was.
partial class BattleDungeonController
{
    static DataManager Profile => DataManager.Instance;

    /// <summary>The run is neither a challenge nor a climb in a tower.</summary>
    bool IsPlain => challengeTier == NoChallenge && !dungeonData.isTower;

    /// <summary>The run's record in the save.</summary>
    DungeonSaveData Saved
    {
        get => challengeTier != NoChallenge ? Profile.dungeonSave.SetUpChallenge(dungeonData.id).dungeonSaveDatas![challengeTier]
            : dungeonData.isTower ? Profile.towerSaveData.saves[dungeonData.id]
            : Profile.dungeonSave.dungeonSaveData[dungeonData.id];
        set
        {
            if (challengeTier != NoChallenge) Profile.dungeonSave.SetUpChallenge(dungeonData.id).dungeonSaveDatas![challengeTier] = value;
            else if (dungeonData.isTower) Profile.towerSaveData.saves[dungeonData.id] = value;
            else Profile.dungeonSave.dungeonSaveData[dungeonData.id] = value;
        }
    }

    /// <summary>Loads the saved run, or begins a new one and chooses its sets.</summary>
    void LoadProgress()
    {
        currentSave = Saved.Clone();
        stage = currentSave.stage;
        if (dungeonData.isTower) (currentSave.reviveCount, currentSave.isAuto) = (0, false);   // each climb is a new run
        if (currentSave.IsRunning) return;
        currentSave.Clear();
        currentSave.isPlayed = true;
        currentSave.sets = Route.DrawSets(dungeonData, currentSave.sets);
        currentSave.battleId = Guid.NewGuid().ToString();
        currentSave.startTimeTick = TimeManager.GetCurrentTime().Ticks;
    }

    /// <summary>Saves the run at a step of the current stage, with its cards and the hunters' health.</summary>
    void SaveProgress(StageStep step)
    {
        if (step == StageStep.Cleared) CountTime();   // an unfinished fight starts again when the run is continued
        currentSave.step = step;
        currentSave.currentHP = Player.currentCharacter == 0 ? [Player.HealedHp, Player.storeCurrentHp] : [Player.storeCurrentHp, Player.HealedHp];
        currentSave.challengeProgress = rules.Progress;
        currentSave.buffs = playerBuffs.ToSave();
        Saved = currentSave.Clone();
        WriteSave();
    }

    /// <summary>
    /// Saves the hunters' health, so that leaving a stage does not heal them. Not in towers, and not after a defeat.
    /// </summary>
    public void SaveHealth()
    {
        if (isProcessing && !dungeonData.isTower) SaveProgress(currentSave.step);
    }

    /// <summary>Saves the run and writes the save at once, since the game is being closed.</summary>
    void SaveOnClosing()
    {
        SaveHealth();
        Profile.fullSavePackage.SaveNow();
    }

    /// <summary>
    /// Saves a defeat, so that closing the game does not undo it. If no revival is left, ends the run in the save. Towers need no
    /// record, since the next climb is a new run.
    /// </summary>
    void SaveDefeat()
    {
        if (dungeonData.isTower) return;
        currentSave.isBeaten = true;
        if (CanRevive) SaveProgress(currentSave.step);
        else ClearSave();
    }

    /// <summary>Saves the cards on offer, so that leaving the run does not change them.</summary>
    /// <param name="exchanges">How often the player has exchanged the offer.</param>
    public void SaveOffer(IEnumerable<BuffData> cards, int exchanges)
    {
        currentSave.offer = Saved.offer = [.. cards.Select(static card => card.buffCard.id)];
        currentSave.offerDeals = Saved.offerDeals = exchanges;
        WriteSave();
    }

    /// <summary>The cards of the saved offer, which the player has not answered yet; empty if there is none.</summary>
    public List<BuffData> SavedOffer => BuffPool.Restore(currentSave.offer ?? [], playerBuffs);

    /// <summary>Removes the offer of cards from the run's record. The caller saves the run.</summary>
    void ForgetOffer() => (currentSave.offer, currentSave.offerDeals) = (null, 0);

    /// <summary>Writes the player's whole save.</summary>
    static void WriteSave() => Profile.fullSavePackage.Save(static code => Log.Info($"SAVE RESULT: {code}"));

    /// <summary>Ends the run in the save, so that it cannot be continued. A tower keeps the floor that was reached.</summary>
    public void ClearSave()
    {
        if (!dungeonData.isTower) Saved.Clear();
        WriteSave();
    }

    /// <summary>Adds the seconds since the start of the stage, or since the last call, to the run's time.</summary>
    void CountTime()
    {
        var seconds = (int)(Clock.Now - stageStartTime);
        currentSave.timePlay += seconds;
        stageStartTime += seconds;
    }

    /// <summary>Adds a won stage to the run's record: time played, best stage and date. The caller saves the run.</summary>
    void RecordStage()
    {
        CountTime();
        currentSave.bestStage = Math.Max(currentSave.bestStage, stage + 1);
        currentSave.clearDate = TimeManager.GetCurrentTime().Ticks;
    }

    /// <summary>Reports the chosen cards to analytics, for balancing.</summary>
    public void ReportCards(IEnumerable<BuffData> cards)
    {
        foreach (var card in cards)
            AnalyticsController.LogEvent("Dungeon_Card",
                ("battle", currentSave.battleId ?? ""), ("card", card.buffCard.id), ("level", card.buffLevel), ("dungeon", dungeonData.id));
    }

    /// <summary>Allows auto-play for the rest of this run, which costs one of today's uses.</summary>
    public void AllowAuto()
    {
        currentSave.isAuto = Saved.isAuto = true;
        AutoUses.Take();
        WriteSave();
    }

    // Rewards

    /// <summary>The stage's rewards. Challenges have rewards only at their end.</summary>
    List<RewardInfo> StageRewards => challengeTier == NoChallenge ? GameUtility.ApplyBonusOnReward(Dungeon.rewardData[stage].rewardInfos) : [];

    /// <summary>All rewards of this run so far. They have already been granted.</summary>
    public List<RewardPackage> Earned => RewardPackage.Of(currentSave.allReward);

    /// <summary>Grants rewards immediately, and saves. Panels only show them afterwards.</summary>
    static void Grant(List<RewardPackage> rewards) => RewardHandleController.Instance.ApplyReward(rewards, Game.Core.Data.Place.Dungeon);
}
