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

    /// <summary>Loads the saved run, or begins a new one and chooses its sets.</summary>
    void LoadProgress()
    {
        currentSave = Kind.Record.Clone();
        stage = currentSave.stage;
        if (!Kind.RecordsDefeats) (currentSave.reviveCount, currentSave.isAuto) = (0, false);   // each entry is a new run
        if (currentSave.IsRunning) return;
        currentSave.Clear();
        currentSave.isPlayed = true;
        currentSave.sets = Kind.RouteWith(sets: null).DrawSets(currentSave.sets);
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
        Kind.Record = currentSave.Clone();
        WriteSave();
    }

    /// <summary>
    /// Saves the hunters' health, so that leaving a stage does not heal them. Does nothing after a defeat.
    /// </summary>
    public void SaveHealth()
    {
        if (isProcessing && Kind.RecordsDefeats) SaveProgress(currentSave.step);
    }

    /// <summary>Saves the run and writes the save at once, since the game is being closed.</summary>
    void SaveOnClosing()
    {
        SaveHealth();
        Profile.fullSavePackage.SaveNow();
    }

    /// <summary>Saves a defeat, so that closing the game does not undo it. If no revival is left, ends the run in the save.</summary>
    void SaveDefeat()
    {
        if (!Kind.RecordsDefeats) return;
        currentSave.isBeaten = true;
        if (CanRevive) SaveProgress(currentSave.step);
        else ClearSave();
    }

    /// <summary>Saves the cards on offer, so that leaving the run does not change them.</summary>
    /// <param name="exchanges">How often the player has exchanged the offer.</param>
    public void SaveOffer(IEnumerable<BuffData> cards, int exchanges)
    {
        currentSave.offer = Kind.Record.offer = [.. cards.Select(static card => card.buffCard.id)];
        currentSave.offerDeals = Kind.Record.offerDeals = exchanges;
        WriteSave();
    }

    /// <summary>The cards of the saved offer, which the player has not answered yet; empty if there is none.</summary>
    public List<BuffData> SavedOffer => BuffPool.Restore(currentSave.offer ?? [], playerBuffs);

    /// <summary>Removes the offer of cards from the run's record. The caller saves the run.</summary>
    void ForgetOffer() => (currentSave.offer, currentSave.offerDeals) = (null, 0);

    /// <summary>Writes the player's whole save.</summary>
    static void WriteSave() => Profile.fullSavePackage.Save(static code => Log.Info($"SAVE RESULT: {code}"));

    /// <summary>Ends the run in the save, so that it cannot be continued.</summary>
    public void ClearSave()
    {
        if (Kind.RecordsDefeats) Kind.Record.Clear();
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
        currentSave.isAuto = Kind.Record.isAuto = true;
        AutoUses.Take();
        WriteSave();
    }

    // Rewards

    /// <summary>All rewards of this run so far. They have already been granted.</summary>
    public List<RewardPackage> Earned => RewardPackage.Of(currentSave.allReward);

    /// <summary>Grants rewards immediately, and saves. Panels only show them afterwards.</summary>
    static void Grant(List<RewardPackage> rewards) => RewardHandleController.Instance.ApplyReward(rewards, Game.Core.Data.Place.Dungeon);
}
