/*
 * Runs a dungeon at one challenge tier by overriding what a normal run reads and writes. Progress
 * goes to the tier's own save record, while rules, enemy levels and clear rewards come from the
 * challenge table, looked up by dungeon id and tier.
 */
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Rules;
using Game.Shell.Features;

namespace Game.Journey.DungeonModes.Challenges;

/// <summary>A run under the rules of a challenge tier, 0 to 2, against stronger enemies. It pays only once, at its end.</summary>
public sealed class ChallengeRun(DungeonModeDataSO dungeon, int tier) : DungeonRun(dungeon)
{
    static ChallengeDungeonDataSO Table => SheetDataManager.Instance.challengeDungeonDataSO;

    public override DungeonSaveData Record
    {
        // SetUpChallenge creates the dungeon's three tier records when they are missing, so the
        // array is there to index with a tier from 0 to 2.
        get => Save.SetUpChallenge(Dungeon.id).dungeonSaveDatas![tier];
        set => Save.SetUpChallenge(Dungeon.id).dungeonSaveDatas![tier] = value;
    }

    public override string AnnouncedName => LocalizationHandler.GetText($"Challenge/Tier{tier + 1}");
    public override string Sign => $"icons/challenges/tier-{tier + 1}";

    public override IEnumerable<DungeonChallengeDataSO> Rules => Table.RulesOf(Dungeon.id, tier);
    public override int AddedLevels => Table.GetMonsterIncreaseLevel(Dungeon.id, tier);
    public override int AddedShownLevels => Table.GetShownIncrease(Dungeon.id, tier);

    public override List<RewardInfo> RewardsOf(int stage) => [];
    public override IEnumerable<RewardInfo> ClearRewards => Table.GetTierRewards(Dungeon.id, tier);
    /// <summary>
    /// Replaces the base method, which logs stage wins of the first two dungeons as analytics
    /// events, so challenge wins are not counted among them.
    /// </summary>
    public override void OnStageWon(int stage) { }

    /// <summary>Unlocks the next tier.</summary>
    public override void UnlockNext() => Save.UnlockChallenge(Dungeon.id, tier + 1);

    public override Door Screen => DungeonModesFeature.Challenges;
}
