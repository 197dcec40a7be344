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
/// Loads the map of a level or a dungeon's stage and prepares it. A map has the layers "Arenas" with its zones in order,
/// "Gates" with the exits, and "Camera" with the area that the camera never leaves.
/// </summary>
public sealed class CampaignMapBuilder : Component
{
    /// <summary>The open map.</summary>
    public GameObject? tempMap { get; private set; }

    /// <summary>Loads the map of a campaign level, and gives its zones the level's arenas.</summary>
    public async Task SetUp(CampaignLevel.LevelInfo levelInfo)
    {
        await Tasks.Frames(10);
        Clear();
        tempMap = Assets.Copy(await Assets.Load(MapNameOf(levelInfo)), Object);
        BindZones(levelInfo.arenas);
        GameController.Current!.gate = tempMap.Find("Gates")?.AllBelow<DungeonGateCheckPoint>().Find(static gate => !gate.subLevelGate);
        await Tasks.Frames(10);
        ConfineCamera();
        await Tasks.Delay(200);
        LevelLoading.Instance?.TriggerClose();
    }

    /// <summary>The name of a level's map.</summary>
    internal static string MapNameOf(CampaignLevel.LevelInfo level) =>
        $"Platform Stage {level.Chapter}_{level.Episode}_{level.level}{(level.IsSubLevel() ? "." + level.subLevel : "")}";

    /// <summary>Gives each zone of the map its arena.</summary>
    void BindZones(IReadOnlyList<CampaignLevel.LevelArena> arenas)
    {
        var zones = tempMap!.Find("Arenas")?.AllBelow<BattleArenaZone>() ?? [];
        if (zones.Count > arenas.Count) throw new InvalidDataException($"{tempMap} has {zones.Count} arena zones, its level {arenas.Count} arenas");
        for (var i = 0; i < zones.Count; i++) zones[i].SetUp(arenas[i]);
    }

    /// <summary>Keeps the camera within a map's area: the open map's, if none is given.</summary>
    public void ConfineCamera(GameObject? map = null) => CameraController.Instance?.SetUp((map ?? tempMap)?.Find("Camera")?.Below<Collider>());

    // Dungeons: one map serves many stages

    string openMapName = "";

    /// <summary>The map with the fountain.</summary>
    public const string FountainPlace = "FountainPlace";

    /// <summary>The name of a map of platforms between two stages.</summary>
    /// <param name="id">From 1.</param>
    public static string PlatformMapOf(int id) => $"PlatformDungeon_Variant {id}";

    /// <summary>
    /// The name of one of a dungeon's maps. Two dungeons share their maps, and so do all dungeons of a festival, and all towers.
    /// </summary>
    /// <param name="dungeonId">From 1.</param>
    /// <param name="index">From 0.</param>
    public static string MapOf(int dungeonId, int index)
    {
        var number = dungeonId switch
        {
            < 100 => (dungeonId - 1) % 10 / 2 + 1,
            < 100000 => dungeonId / 100 * 100 + 1,
            _ => 100001,
        };
        return $"DungeonMap{number}_{index + 1}";
    }

    /// <summary>Opens one of a dungeon's maps and shows one of its sets.</summary>
    /// <param name="set">The set to show, from 0; null for none.</param>
    public async Task<GameObject> SetUpPremap(int dungeonId, int index, int? set = 0)
    {
        var place = await OpenMap(MapOf(dungeonId, index));
        StageSet.Change(place, set);
        return place;
    }

    /// <summary>Gives the open map the enemies of a stage. Returns the zone of the fight.</summary>
    public BattleArenaZone SetUpPremap(IReadOnlyList<CampaignLevel.LevelArena> dungeonArenas)
    {
        BindZones(dungeonArenas);
        return tempMap!.Below<BattleArenaZone>()!;
    }

    /// <summary>Opens the map with the fountain.</summary>
    public Task<GameObject> SetUpFountainPlace() => OpenMap(FountainPlace);

    /// <summary>Loads the platforms between two stages beside the open map, still hidden.</summary>
    public async Task<GameObject> SetUpPlatform(int id) => Assets.CopyHidden(await Assets.Load(PlatformMapOf(id)), Object);

    /// <summary>Replaces the open map, unless it is the same one. Returns the map that is open now.</summary>
    async Task<GameObject> OpenMap(string map)
    {
        if (tempMap != null && openMapName == map) return tempMap;
        Clear();
        tempMap = Assets.Copy(await Assets.Load(map), Object);
        openMapName = map;
        return tempMap;
    }

    /// <summary>Destroys the open map.</summary>
    public void Clear()
    {
        tempMap?.Destroy();
        tempMap = null;
    }
}
