using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Battlefield.Maps;
using Game.Shell.Overlays;

namespace Game.Journey.Campaign.Stage;

/// <summary>
/// Loads a stage's map and makes it ready. A map has the layers "Arenas" with its zones in order, "Gates" with the ways
/// out, and "Camera" with the one area that the picture never leaves.
/// </summary>
public sealed class CampaignMapBuilder : Component
{
    public GameObject? tempMap { get; private set; }

    /// <summary>The map of a campaign level, its arenas bound to the level's.</summary>
    public async Task SetUp(CampaignLevel.LevelInfo levelInfo)
    {
        await Tasks.Frames(10);
        Clear();
        tempMap = Assets.Copy(await Assets.Load(Address(levelInfo)), Object);
        BindZones(levelInfo.arenas);
        GameController.Current!.gate = tempMap.Find("Gates")?.AllBelow<DungeonGateCheckPoint>().Find(static gate => !gate.subLevelGate);
        await Tasks.Frames(10);
        ConfineCamera();
        await Tasks.Delay(200);
        LevelLoading.Instance?.TriggerClose();
    }

    static string Address(CampaignLevel.LevelInfo level) =>
        $"Platform Stage {level.Chapter}_{level.Episode}_{level.level}{(level.IsSubLevel() ? "." + level.subLevel : "")}";

    void BindZones(IReadOnlyList<CampaignLevel.LevelArena> arenas)
    {
        var zones = tempMap!.Find("Arenas")?.AllBelow<BattleArenaZone>() ?? [];
        if (zones.Count > arenas.Count) throw new InvalidDataException($"{tempMap} has {zones.Count} arena zones, its level {arenas.Count} arenas");
        for (var i = 0; i < zones.Count; i++) zones[i].SetUp(arenas[i]);
    }

    /// <summary>The picture stays within a map's area.</summary>
    public void ConfineCamera(GameObject? map = null) => CameraController.Instance?.SetUp((map ?? tempMap)?.Find("Camera")?.Below<Collider>());

    // Dungeons: one map serves many stages

    string openMap = "";

    /// <summary>The map of the quiet place with the fountain.</summary>
    public const string FountainPlace = "FountainPlace";

    /// <summary>The map of the boards between two stages, from 1.</summary>
    public static string PlatformOf(int id) => $"PlatformDungeon_Variant {id}";

    /// <summary>The map of one of a dungeon's places. Two dungeons share a country, and so do all of a festival and all towers.</summary>
    /// <param name="dungeonId">From 1.</param>
    /// <param name="index">From 0.</param>
    public static string PlaceOf(int dungeonId, int index)
    {
        var country = dungeonId switch
        {
            < 100 => (dungeonId - 1) % 10 / 2 + 1,
            < 100000 => dungeonId / 100 * 100 + 1,
            _ => 100001,
        };
        return $"DungeonMap{country}_{index + 1}";
    }

    /// <param name="set">Which of the place's sets stands there, from 0; null leaves the ground bare.</param>
    public async Task<GameObject> SetUpPremap(int dungeonId, int index, int? set = 0)
    {
        var place = await Exchange(PlaceOf(dungeonId, index));
        StageSet.Change(place, set);
        return place;
    }

    /// <summary>Binds a stage's enemies to the open place and answers the zone in which they fight.</summary>
    public BattleArenaZone SetUpPremap(IReadOnlyList<CampaignLevel.LevelArena> dungeonArenas)
    {
        BindZones(dungeonArenas);
        return tempMap!.Below<BattleArenaZone>()!;
    }

    public Task<GameObject> SetUpFountainPlace() => Exchange(FountainPlace);

    /// <summary>They lie beside the open place, still hidden.</summary>
    public async Task<GameObject> SetUpPlatform(int id) => Assets.CopyHidden(await Assets.Load(PlatformOf(id)), Object);

    async Task<GameObject> Exchange(string map)
    {
        if (tempMap != null && openMap == map) return tempMap!;
        Clear();
        tempMap = Assets.Copy(await Assets.Load(map), Object);
        openMap = map;
        return tempMap;
    }

    public void Clear()
    {
        tempMap?.Destroy();
        tempMap = null;
    }
}
