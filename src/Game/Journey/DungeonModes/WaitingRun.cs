using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Shell.Sound;

namespace Game.Journey.DungeonModes;

/// <summary>A run that was left and can be continued for free. Tower climbs don't count: each needs a ticket.</summary>
/// <param name="Dungeon">The dungeon's id.</param>
/// <param name="Tier">The tier of a challenge, otherwise <see cref="BattleDungeonController.NoChallenge"/>.</param>
public sealed record WaitingRun(int Dungeon, int Tier, DungeonSaveData Record)
{
    /// <summary>All waiting runs, the last played first.</summary>
    public static IEnumerable<WaitingRun> All
    {
        get
        {
            var save = DataManager.Instance.dungeonSave;
            var plain = save.dungeonSaveData.Select(static run => new WaitingRun(run.Key, BattleDungeonController.NoChallenge, run.Value));
            var challenges = (save.challengeDungeonSaveData ?? []).SelectMany(static dungeon =>
                (dungeon.Value.dungeonSaveDatas ?? []).Select((run, tier) => new WaitingRun(dungeon.Key, tier, run)));
            var known = SheetDataManager.Instance.dungeonMapData.dungeonStageData;   // a later version may have saved other dungeons
            return plain.Concat(challenges)
                .Where(run => run.Record.IsRunning && known.ContainsKey(run.Dungeon))
                .OrderByDescending(static run => Math.Max(run.Record.startTimeTick, run.Record.clearDate));
        }
    }

    /// <summary>The last played of the waiting runs in normal dungeons; null if there is none.</summary>
    public static WaitingRun? InDungeons => All.FirstOrDefault(static run => !run.IsChallenge && run.Holiday == HolidayEventType.Default);

    /// <summary>The last played of the waiting challenges; null if there is none.</summary>
    public static WaitingRun? InChallenges => All.FirstOrDefault(static run => run.IsChallenge);

    public bool IsChallenge => Tier != BattleDungeonController.NoChallenge;

    public HolidayEventType Holiday => SheetDataManager.Instance.dungeonDataDict[Dungeon].holiday;

    /// <summary>"Dungeon 1 · 6/30", "Dungeon 1 · Tier 2".</summary>
    public string Text => $"{DungeonModeDataSO.NameOf(Dungeon)} · {Detail}";

    /// <summary>The stage, such as "6/30", or a challenge's tier.</summary>
    string Detail => IsChallenge
        ? LocalizationHandler.GetText($"Challenge/Tier{Tier + 1}")
        : $"{Record.stage + 1}/{SheetDataManager.Instance.dungeonMapData.GetTotalLevel(Dungeon)}";

    /// <summary>Leaves the village and continues the run.</summary>
    public void GoOn()
    {
        SoundManager.Instance?.PauseMusic();
        SoundManager.Play("DungeonModeSelectPanel.startSFX");
        BattleDungeonController.StartChallenge(Dungeon, Tier);
    }
}
