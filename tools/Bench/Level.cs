using System.Diagnostics;
using Engine;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Stage;

namespace Bench;

/// <summary>How long the slowest level of the campaign takes to stand: its scene, map, hunters and first arenas, without the curtain's own time.</summary>
sealed class Level : Measurement
{
    public override string Name => "level";

    public override IEnumerable<Figure> Run()
    {
        var saves = Directory.CreateTempSubdirectory("bench").FullName;
        using var world = new World();
        Clock.RealTime = static () => Clock.Frames / 60.0;   // nobody waits for a clock
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(saves);
        Game.Village.Home.HomeController.Teaches = false;
        Scenes.Load("FirstScene").Activate().Forget();
        RunUntil(world, static () => Game.Village.Home.HomeController.Instance is { Object.IsActive: true });

        var levels = SheetDataManager.Instance.chapterData.chapterInfos
            .SelectMany(static chapter => chapter.episodes).SelectMany(static episode => episode.levels).ToArray();
        Load(world, levels[0]);   // what the first level compiles is not the map's fault
        var slowest = levels.Max(level => Load(world, level));

        Directory.Delete(saves, recursive: true);
        return [new("level.load_ms", slowest, "ms")];
    }

    static double Load(World world, CampaignLevel.LevelInfo level)
    {
        var begun = false;
        void Begin() => begun = true;
        CampaignGameController.onStageBegin += Begin;
        var watch = Stopwatch.StartNew();
        Controller.StartCampaign(level);
        RunUntil(world, () => begun);
        CampaignGameController.onStageBegin -= Begin;
        return watch.Elapsed.TotalMilliseconds;
    }

    static void RunUntil(World world, Func<bool> happened)
    {
        while (!happened()) world.Frame();
    }
}
