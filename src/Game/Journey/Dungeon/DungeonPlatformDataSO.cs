using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Campaign;

namespace Game.Journey.Dungeon;

/// <summary>The enemies of one platform stage.</summary>
public sealed record PlatformStageData(List<CampaignLevel.LevelArena> arenas);

/// <summary>The line-ups of the platform stages that follow some stages of a dungeon.</summary>
public sealed class DungeonPlatformDataSO : TableData
{
    const int FirstRow = 14;   // the rows above hold the settings of dungeons

    static readonly ArenaColumns Columns = new(Arena: 1, Wave: 2, Point: 3, Type: 4, Enemy: 5, Level: 6, Amount: 7, Interval: 8, Delay: 10);

    public List<PlatformStageData> stages = [];

    protected internal override void Read(Spreadsheets sheets)
    {
        var read = new List<PlatformStageData>();
        var arenas = new ArenaReader(Columns);
        var platform = 0;
        foreach (var row in sheets.Rows("dataDungeonMap/settings").Skip(FirstRow - 1))
        {
            if (read.Count == 0 || !row.IsBlank(0) && row.Int(0) != platform)
            {
                platform = row.Int(0);
                read.Add(new PlatformStageData(arenas.Begin()));
            }
            arenas.Add(row);
        }
        stages = read;
    }
}
