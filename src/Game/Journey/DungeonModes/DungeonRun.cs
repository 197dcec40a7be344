using Game.Core.Services;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Shell.Features;

namespace Game.Journey.DungeonModes;

/// <summary>A run in a normal dungeon.</summary>
public class DungeonRun(DungeonModeDataSO dungeon) : RunKind(dungeon)
{
    protected static DungeonGroupSaveData Save => Profile.dungeonSave;

    public override DungeonSaveData Record
    {
        get => Save.dungeonSaveData[Dungeon.id];
        set => Save.dungeonSaveData[Dungeon.id] = value;
    }

    /// <summary>Reports how far new players come.</summary>
    public override void OnStageWon(int stage)
    {
        if (Dungeon.id < 2) AnalyticsController.LogEvent($"Dungeon_E{Dungeon.id + 1:00}_{stage + 1:00}");
    }

    /// <summary>Unlocks the next dungeon, and the challenges of this one.</summary>
    public override void UnlockNext()
    {
        Save.UnlockDungeon(Dungeon.id + 1);
        Save.currentDungeon = Math.Max(Save.currentDungeon, Dungeon.id + 1);
        Save.SetUpChallenge(Dungeon.id);
    }

    /// <summary>Announces a mode that has been unlocked meanwhile, or reminds the player of the tower.</summary>
    public sealed override void TellNews(Action<Door?> then)
    {
        if (ModeNews.Next(repeatsTower: true) is { } news) news.Tell(goes => then(goes ? news.Door : null));
        else then(null);
    }

    public override Door Screen => DungeonFeature.Dungeons;
}
