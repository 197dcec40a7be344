using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Campaign;

namespace Game.Journey.Dungeon;

/// <summary>The enemies of one platform stage.</summary>
public sealed record PlatformStageData(List<CampaignLevel.LevelArena> arenas);

/// <summary>The enemies of the platform stages, which follow some stages of a dungeon.</summary>
public sealed class DungeonPlatformDataSO : TableData
{
    public List<PlatformStageData> stages = [];

    protected internal override void Read(Spreadsheets sheets)
    {
        var read = new List<PlatformStageData>();
        var arenas = new ArenaReader();
        var platform = 0;
        foreach (var row in sheets.Rows("dataDungeonMap/platforms"))
        {
            if (read.Count == 0 || !row.IsBlank("platform") && row.Int("platform") != platform)
            {
                platform = row.Int("platform");
                read.Add(new PlatformStageData(arenas.Begin()));
            }
            arenas.Add(row);
        }
        stages = read;
    }
}
