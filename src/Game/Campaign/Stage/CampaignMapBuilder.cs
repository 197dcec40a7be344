using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Engine.Time;
using Game.Campaign.Arenas;
using Game.Combat.CameraWork;
using Game.Combat.Flow;
using Game.Dungeon;
using Game.Shell.Overlays;

namespace Game.Campaign.Stage;

/// <summary>
/// Loads a stage's map and makes it ready. A map has the layers "Arenas" with its zones in order, "Gates" with the ways
/// out, and "Camera" with the one area that the picture never leaves.
/// </summary>
public sealed class CampaignMapBuilder : Component
{
    [NotAuthored] public GameObject? tempMap;

    /// <summary>The map of a campaign level, its arenas bound to the level's.</summary>
    public async Task SetUp(CampaignLevel.LevelInfo levelInfo)
    {
        await Tasks.Frames(10);
        Clear();
        tempMap = Assets.Copy(await Assets.Load(Address(levelInfo)), Object);
        BindZones(levelInfo.arenas);
        Controller.Instance!.gameController!.gate = tempMap.Find("Gates")?.Below<DungeonGateCheckPoint>();
        await Tasks.Frames(10);
        ConfineCamera();
        await Tasks.Delay(200);
        LevelLoading.Instance?.TriggerClose();
    }

    static string Address(CampaignLevel.LevelInfo level)
    {
        var (chapter, episode) = (level.episodeInfo.chapterInfo.chapter, level.episodeInfo.episode);
        return $"Platform Stage {chapter}_{episode}_{level.level}{(level.IsSubLevel() ? "." + level.subLevel : "")}";
    }

    void BindZones(IReadOnlyList<CampaignLevel.LevelArena> arenas)
    {
        var zones = tempMap!.Find("Arenas")?.AllBelow<BattleArenaZone>() ?? [];
        if (zones.Count > arenas.Count) throw new InvalidDataException($"{tempMap} has {zones.Count} arena zones, its level {arenas.Count} arenas");
        for (var i = 0; i < zones.Count; i++) zones[i].SetUp(arenas[i]);
    }

    void ConfineCamera()
    {
        CameraController.Instance?.SetUp(tempMap?.Find("Camera")?.Below<Collider>());
    }

    public void Clear()
    {
        tempMap?.Destroy();
        tempMap = null;
    }
}
