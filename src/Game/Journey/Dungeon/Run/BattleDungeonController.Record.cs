using Engine;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Dungeon.Cards;
using Game.Journey.DungeonModes;

namespace Game.Journey.Dungeon.Run;

// What the save remembers of a run: whoever leaves it, by whatever way, finds it where it stood.
partial class BattleDungeonController
{
    static DataManager Profile => DataManager.Instance;

    bool IsPlain => challengeTier == NoChallenge && !dungeonData.isTower;

    /// <summary>The run's place in the save.</summary>
    DungeonSaveData Stored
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

    /// <summary>Answers whether a new run begins.</summary>
    bool LoadProgress()
    {
        currentSave = Stored.Clone();
        stage = currentSave.stage;
        if (dungeonData.isTower) (currentSave.reviveCount, currentSave.isAuto) = (0, false);   // a ticket buys a new climb
        if (currentSave.IsRunning) return false;
        currentSave.Clear();
        currentSave.sets = Route.Draw(dungeonData, currentSave.sets);
        currentSave.battleId = Guid.NewGuid().ToString();
        currentSave.startTimeTick = TimeManager.GetCurrentTime().Ticks;
        return true;
    }

    /// <summary>The run now stands there, with its cards and the hunters' health.</summary>
    void SaveProgress(StageStep step)
    {
        currentSave.step = step;
        currentSave.currentHP = Player.currentCharacter == 0 ? [Player.HealedHp, Player.storeCurrentHp] : [Player.storeCurrentHp, Player.HealedHp];
        currentSave.challengeProgress = rules.Progress;
        currentSave.buffs = playerBuffs.ToSave();
        Stored = currentSave.Clone();
        Write();
    }

    /// <summary>Whoever leaves a stage comes back with the wounds they had.</summary>
    public void KeepWounds()
    {
        if (isProcessing && !dungeonData.isTower) SaveProgress(currentSave.step);
    }

    void KeepOnClosing()
    {
        KeepWounds();
        Profile.fullSavePackage.SaveNow();
    }

    /// <summary>
    /// No closed window undoes a defeat: the run waits for somebody to help the hunters up, or is over. A tower's next climb
    /// begins anew, for a ticket.
    /// </summary>
    void KeepDefeat()
    {
        if (dungeonData.isTower) return;
        currentSave.isBeaten = true;
        if (MayGetUp) SaveProgress(currentSave.step);
        else ClearSave();
    }

    /// <summary>Whoever leaves with cards on the table finds the same ones again.</summary>
    public void KeepOffer(IEnumerable<BuffData> cards, int deals)
    {
        currentSave.offer = Stored.offer = [.. cards.Select(static card => card.buffCard.id)];
        currentSave.offerDeals = Stored.offerDeals = deals;
        Write();
    }

    /// <summary>The cards that lay there when the run was left; none if new ones are to be dealt.</summary>
    public List<BuffData> KeptOffer => BuffPool.Restore(currentSave.offer ?? [], playerBuffs);

    void EndOffer() => (currentSave.offer, currentSave.offerDeals) = (null, 0);

    static void Write() => Profile.fullSavePackage.Save(static code => Log.Info($"SAVE RESULT: {code}"));

    /// <summary>The run is given up. A tower waits at the stage that was reached.</summary>
    public void ClearSave()
    {
        if (!dungeonData.isTower) Stored.Clear();
        Write();
    }

    /// <summary>Time played, and how far anybody ever came.</summary>
    void NoteStage()
    {
        currentSave.timePlay += (int)(Clock.Now - stageStartTime);
        currentSave.bestStage = Math.Max(currentSave.bestStage, stage + 1);
        currentSave.clearDate = TimeManager.GetCurrentTime().Ticks;
    }

    /// <summary>Which cards are taken tells which ones are never worth it.</summary>
    public void ReportCards(IEnumerable<BuffData> cards)
    {
        foreach (var card in cards)
            AnalyticsController.LogEvent("Dungeon_Card",
                ("battle", currentSave.battleId ?? ""), ("card", card.buffCard.id), ("level", card.buffLevel), ("dungeon", dungeonData.id));
    }

    /// <summary>From now on the hunters may play this run by themselves. It uses up one of the day's.</summary>
    public void PayAuto()
    {
        currentSave.isAuto = Stored.isAuto = true;
        AutoUses.Take();
        Write();
    }

    // Rewards

    /// <summary>What the stage pays; challenges pay at their end alone.</summary>
    List<RewardInfo> StagePay => challengeTier == NoChallenge ? GameUtility.ApplyBonusOnReward(Dungeon.rewardData[stage].rewardInfos) : [];

    /// <summary>All that the run has paid so far. The player has it already.</summary>
    public List<RewardPackage> Earned => RewardPackage.Of(currentSave.allReward);

    /// <summary>Rewards are the player's before anything else can happen; the panel afterwards only shows them.</summary>
    static void Grant(List<RewardPackage> rewards) => RewardHandleController.Instance.ApplyReward(rewards, Game.Core.Data.Place.Dungeon);
}
