using System.Diagnostics;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Stage;

namespace Bench;

/// <summary>How long the slowest level of the campaign takes to load: scene, map, hunters and first arenas, without the loading screen's animation.</summary>
sealed class Level : Measurement
{
    public override string Name => "level";

    public override IEnumerable<Result> Run()
    {
        using var game = new HeadlessGame();
        game.OpenVillage();

        var levels = SheetDataManager.Instance.chapterData.chapterInfos
            .SelectMany(static chapter => chapter.episodes).SelectMany(static episode => episode.levels).ToArray();
        Load(game, levels[0]);   // not measured: the first level also compiles the code
        var slowest = levels.Take(Repeats(levels.Length)).Max(level => Load(game, level));

        return [new("level.load_ms", slowest, "ms")];
    }

    /// <summary>Milliseconds from the start of a level until its stage begins.</summary>
    static double Load(HeadlessGame game, CampaignLevel.LevelInfo level)
    {
        var begun = false;
        void Begin() => begun = true;
        CampaignGameController.onStageBegin += Begin;
        var watch = Stopwatch.StartNew();
        CampaignGameController.StartCampaign(level);
        while (!begun) game.Frame();
        CampaignGameController.onStageBegin -= Begin;
        return watch.Elapsed.TotalMilliseconds;
    }
}
