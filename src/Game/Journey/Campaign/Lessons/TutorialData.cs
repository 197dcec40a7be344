using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Fight.Combat.Flow;
using Game.Journey.Campaign.Stage;
using Game.Shell.Start;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Campaign.Lessons;

/// <summary>
/// The dialogs of the first lesson, and its start. Nothing is saved until the hunters reach the gate: players who stop
/// earlier start again. <see cref="BattleLesson"/> runs the lesson.
/// </summary>
public sealed class TutorialData : DataAsset
{
    const int Soldier = 1;   // the id of an enemy
    const int Single = 0, Bush = 2;   // how enemies appear: the numbers of SpawnerType

    /// <summary>Text keys of the welcome in the village, before the lesson.</summary>
    [NamesText] public List<string> npcTutDialog = [];

    /// <summary>Text keys of the dialogues before the lesson's steps, and after its fight.</summary>
    [NamesText] public List<string> moveTutDialog = [], attackTutDialog = [], rangeAttackTutDialog = [], finishTutDialog = [];

    /// <summary>Opens the lesson that comes before the first level.</summary>
    public static void StartLesson()
    {
        AnalyticsController.LogEvent("Tut_1_Step_01");
        Controller.Open(SceneKey.CAMPAIGN, static () => CampaignGameController.Instance, static async stage =>
        {
            await stage.SetUp(GetTutLevelInfo());
            if (stage.isProcessing) stage.Object.Add(new BattleLesson(Assets.Data<TutorialData>(nameof(TutorialData))));
        });
    }

    /// <summary>The level of the lesson, with a small arena: one enemy, then two from a bush.</summary>
    public static LevelInfo GetTutLevelInfo() => new(new EpisodeInfo(new ChapterInfo(0), 0), 0)
    {
        arenas =
        [
            new LevelArena
            {
                waves =
                [
                    new ArenaWave { spawns = [new() { spawnPoint = 1, spawnType = Single, enemies = [new SpawnEnemy(Soldier, 0, 1)] }] },
                    new ArenaWave { spawns = [new() { spawnPoint = 1, spawnType = Bush, timeSpawn = 1, enemies = [new SpawnEnemy(Soldier, 0, 2)] }] },
                ],
            },
        ],
    };
}
