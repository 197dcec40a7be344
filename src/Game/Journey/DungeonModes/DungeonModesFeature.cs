/*
 * Connects the challenge and tower screens to the rest of the game and registers named samples
 * that open the popups of the dungeon modes. Register adds the tower's place on the map of
 * features, then the samples, whose callbacks run only when a sample is opened. Several of them
 * first write to the loaded profile's data, because their panels take no such state as an
 * argument.
 */
using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.AutoPlay;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes.Challenges;
using Game.Journey.DungeonModes.Leaderboards;
using Game.Journey.DungeonModes.Raids;
using Game.Journey.DungeonModes.Select;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Features;
using Game.Shell.Popups;

namespace Game.Journey.DungeonModes;

/// <summary>Registers the screens of challenges and the tower, and sample popups of all dungeon modes.</summary>
sealed class DungeonModesFeature : Feature
{
    /// <summary>
    /// Each door runs SetUp on its panel when opened. ChallengeRun also returns the Challenges door
    /// as its screen, so a change here affects where those runs lead.
    /// </summary>
    public static readonly Door
        Challenges = Door.To<ChallengeSelectPanel>(static panel => panel.SetUp()),
        Tower = Door.To<TowerPanel>(static panel => panel.SetUp());

    protected internal override void Register()
    {
        AddPlace(Place.TowerDungeon, Tower.Open, FunctionType.Tower);
        // Puts the current tower in the middle of a run before opening the screen. Stages count
        // from 0, so 39 is the fortieth, and a stage above 0 or a non-empty battle id is enough
        // for a record to count as running.
        AddSample("Tower", static () =>
        {
            var tower = DataManager.Instance.towerSaveData;
            tower.PrepareTower();
            (tower.GetCurrentTower().stage, tower.GetCurrentTower().battleId) = (39, "sample");
            Tower.Open();
        });
        AddSample("TowerCleared", static () =>
        {
            var tower = DataManager.Instance.towerSaveData;
            tower.current = TowerSaveData.Towers;
            const int Last = TowerSaveData.FirstTower + TowerSaveData.Towers - 1;
            // TryAdd keeps a record that the last tower already has, so existing progress there is
            // not replaced.
            tower.saves.TryAdd(Last, new DungeonSaveData(Last, isUnlocked: true));
            Tower.Open();
        });
        AddSample("FloorWon", static () => DungeonWinPanel.Create(static panel => panel.SetUp("3", [], static _ => { }, TowerPanel.Next)));
        AddSample("NewSeason", static () =>
        {
            DataManager.Instance.towerSaveData.lastFloors = 57;
            TowerSeasonPanel.Create(static panel => panel.SetUp());
        });
        AddSample("TowerRanking", static () => TowerLeaderBoardPanel.Create(static panel => panel.SetUp()));
        AddSample("ChallengeRanking", static () => LeaderboardPanel.Create(static panel => panel.SetUp()));
        AddSample("HolidayDungeon", static () => ConfirmPlayDungeonPanel.Create(static panel => panel.SetUp(200)));
        // The choice is only shown as a message; no dungeon is entered.
        AddSample("DungeonKinds", static () => DungeonSelectPanel.Create(static panel => panel.SetUp(static type => QuickMessagePopup.Say(type.ToString()))));
        AddSample("Challenges", Challenges.Open);
        AddSample("RaidQuestion", static () => RaidConfirmPanel.Create(static panel => panel.SetUp(3, 20, static () => true, static () => { })));
        AddSample("AutoPlay", static () => AutoPlayPanel.Create(static panel => panel.SetUp(static _ => { })));
        AddSample("Raid", static () =>
        {
            // Starts a raid only if none is in progress, so a raid that the profile already has is
            // shown as it is.
            if (DataManager.Instance.dungeonSave.raidDungeon == DungeonGroupSaveData.NoRaid) DataManager.Instance.dungeonSave.RaidDungeon(3);
            RaidPanel.Create(static panel => panel.SetUp());
        });
    }
}
