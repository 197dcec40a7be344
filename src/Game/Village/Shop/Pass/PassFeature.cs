/*
 * Connects both passes to the shell through doors, notices and samples. Each door sets up the same
 * panel with its pass type, and each notice asks the saved pass how much can be claimed. The
 * samples open single panels, and "Pass" first writes example progress into the free pass's save
 * data.
 */
using Game.Core.Registry;
using Game.Shell.Features;

namespace Game.Village.Shop.Pass;

/// <summary>Registers the free and the premium pass, with red dots that count what can be claimed.</summary>
sealed class PassFeature : Feature
{
    public static readonly Door
        BattlePassFree = Door.To<BattlePassPanel>(static panel => panel.SetUp(BattlePassType.Free)),
        BattlePassPremium = Door.To<BattlePassPanel>(static panel => panel.SetUp(BattlePassType.Premium));

    protected internal override void Register()
    {
        // Shown quests that are finished but still locked count too, up to the gifts left: 2 gifts
        // and 5 such quests add 2.
        AddNotice(NoticeType.BattlePassFree, static () => DataManager.Instance.BPSaveData[(int)BattlePassType.Free].CountClaimableWithGifts() > 0);
        AddNotice(NoticeType.BattlePassPremium, static () => DataManager.Instance.BPSaveData[(int)BattlePassType.Premium].CountClaimableWithGifts() > 0);

        AddSample("Pass", static () =>
        {
            FillExample(DataManager.Instance.BPSaveData[(int)BattlePassType.Free]);
            BattlePassFree.Open();
        });
        AddSample("PassSeason", static () => BattlePassPanel.Create(static panel =>
        {
            panel.SetUp(BattlePassType.Free);
            panel.banners.First(static banner => banner is { isLocked: false, isCleared: false }).OnSelected();
        }));
        AddSample("Premium", BattlePassPremium.Open);
        AddSample("PassSold", static () => BattlePassUnlockPanel.Create(static panel => panel.SetUp(Look(1), static () => { })));
        AddSample("PassQuests", static () => BattlePassUnlockAllQuestPanel.Create(static panel => panel.SetUp(static () => { })));
        AddSample("PassDone", static () => BattlePassClearPanel.Create(static panel => panel.SetUp(Look(2), static () => { })));
        AddSample("Outfits", static () => PreviewBattlePassPanel.Create(static panel => panel.SetUp(Look(0), BattlePassPremium)));
    }

    /// <summary>Fills a pass with example progress, unless it already has some.</summary>
    static void FillExample(BattlePassSaveData pass)
    {
        const int DaysSinceStart = 12, FinishedQuests = 46, ClaimedLevels = 11;
        // Once the pass has a level, opening the sample again does not move its start back by
        // another 12 days.
        if (pass.level > 0) return;
        // UpdateStatus derives the day from this date, so it must move first: a season begun today
        // goes from day 0 to 12, which starts more quests.
        pass.startDate = pass.startDate.AddDays(-DaysSinceStart);
        pass.UpdateStatus();
        foreach (var quest in pass.quests!.questSaveData.Take(FinishedQuests)) quest.isFinished = true;
        // Leaves the last of the 46 finished quests unclaimed. Claim skips locked quests, and the
        // experience of the others raises the level.
        pass.Claim(pass.quests.questSaveData.Take(FinishedQuests - 1));
        // Setting the flag marks the rows without granting their rewards, whereas Claim would
        // grant them.
        foreach (var row in pass.rewards!.Take(ClaimedLevels)) row.isClaimed = true;
    }

    /// <summary>The look of a season of the premium pass.</summary>
    static SeasonLook Look(int season) =>
        new(BattlePassType.Premium, SheetDataManager.Instance.battlePassCollectionData.GetData(BattlePassType.Premium).data[season]);
}
