using System.Xml;
using System.Xml.Linq;
using Engine.Templates;
using Game.Core.Registry;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using static Game.Journey.Campaign.CampaignLevel;

namespace ContentBuilder.Tables;

/// <summary>Checks that each level has a map, with the arenas, spawn points, chests and exits that the tables require.</summary>
static class MapChecks
{
    const int BreakGoldChests = 32;   // id of the task

    /// <summary>
    /// Smallest distance from the camera's upper edge to a hunter's feet, in world units. With less, the counter of enemies
    /// covers the head.
    /// </summary>
    const float SpaceAboveFeet = 6.5f;

    /// <summary>Checks the map of each campaign level.</summary>
    public static void Run(Packing packing, TableFolder tables, ChapterDataSO campaign)
    {
        foreach (var row in tables.Rows("dataChapterLevel/rewards"))
        {
            if (campaign.Find(row["level"]) is not { } level) continue;
            var name = $"Platform Stage {row["level"].Replace('-', '_')}";
            var file = Path.Combine(packing.Source, "maps", "campaign", name + ".tmx");
            if (File.Exists(file)) CheckLevelMap(new Map(file, packing), level);
            else tables.Problem(row, "level", $"there is no map \"{name}\"");
        }
    }

    /// <summary>Checks for all maps that their theme exists, and that they have the layers that each map needs.</summary>
    public static void RunThemes(Packing packing)
    {
        var themes = Path.Combine(packing.Source, "art", "themes");
        foreach (var file in packing.Files("maps", ".tmx"))
        {
            var map = new Map(file, packing);
            map.RequireLayers("Ground", "Camera");
            if (Map.Property(map.Root, "theme") is not { } theme) continue;
            var folder = Path.Combine(themes, theme);
            map.Require(Directory.Exists(folder), map.Root, $"there is no theme \"{theme}\"");
            if (!Directory.Exists(folder)) continue;
            foreach (var (at, dress) in map.Sets.Select(static set => (set, Map.Property(set, "hour"))).Prepend((map.Root, Map.Property(map.Root, "variant"))))
                map.Require(string.IsNullOrEmpty(dress) || Directory.EnumerateFiles(folder, dress + "-*").Any(), at,
                    $"the theme \"{theme}\" has no \"{dress}\"");
        }
    }

    /// <summary>Checks the maps of dungeons: there is a set for each stage between two fountains, and hunters can get on with any set.</summary>
    public static void RunPlaces(Packing packing, SheetDataManager data)
    {
        var modes = Assets.Template(nameof(DungeonModeCollection)).File;
        foreach (var mode in data.dungeonDataDict.Values)
        {
            var places = Enumerable.Range(0, mode.mapCount).Select(index => CampaignMapBuilder.MapOf(mode.id + 1, index));
            foreach (var name in places.Append(CampaignMapBuilder.FountainPlace))
                if (!Assets.Has(name)) packing.Problem(modes, $"id=\"{mode.id}\"", $"there is no map \"{name}\"");
        }

        foreach (var (index, platform) in data.dungeonPlatformDataSO.stages.Index())
            if (packing.Files("maps", $"/{CampaignMapBuilder.PlatformMapOf(index + 1)}.tmx").FirstOrDefault() is { } file)
                CheckArenas(new Map(file, packing), platform.arenas);

        var stages = data.dungeonMapData.fountainStage.Max();
        foreach (var map in packing.Files("maps", ".tmx").Select(file => new Map(file, packing)).Where(static map => map.Sets.Count > 0))
        {
            map.RequireLayers("Arenas", "Gates");
            map.Require(map.Sets.Count >= stages, map.Sets[0].Parent!, $"there are {map.Sets.Count} sets, but up to {stages} stages between two fountains");
            CheckWays(map);
            foreach (var set in map.Sets) CheckWays(map, set);
        }
    }

    static void CheckLevelMap(Map map, LevelInfo level)
    {
        var end = CheckArenas(map, level.arenas);
        foreach (var gate in map.Gates)
            map.Require(Map.X(gate) > end, gate, "an exit must be behind the last arena, or players can skip its fight");
        CheckChests(map, level);
        CheckGates(map, level);
        CheckWays(map);
        map.Require(map.Layer("Camera")?.Elements("object").Any() == true, map.Root, "the layer \"Camera\" needs an area that the camera never leaves");
    }

    /// <summary>Checks the arenas of a map and returns the x at which the last one ends.</summary>
    static float CheckArenas(Map map, IReadOnlyList<LevelArena> arenas)
    {
        var zones = map.Layer("Arenas")?.Elements("group").Where(static zone => Map.Kind(zone) == "BattleArenaZone" && Map.IsShown(zone)).ToList() ?? [];
        map.Require(zones.Count == arenas.Count, map.Layer("Arenas") ?? map.Root, $"the map has {zones.Count} arenas, the tables have {arenas.Count} for it");

        var end = float.MinValue;
        foreach (var (zone, arena) in zones.Zip(arenas))
        {
            var (walls, start) = (Map.Places(zone, "Walls"), Map.Places(zone, "Trigger"));
            if (walls.Count != 2 || start.Count != 1)
            {
                map.Require(false, zone, "an arena needs two objects in \"Walls\" and one in \"Trigger\"");
                continue;
            }
            map.Require(walls[0] < start[0] && start[0] < walls[1], zone, "the trigger must be between the walls, and the left wall must come first");
            end = walls[1];
            foreach (var view in map.Objects.Where(static one => Map.Kind(one) == "ViewArea"))
                map.Require(Map.X(view) >= walls[1] || Map.X(view) + Map.Width(view) <= walls[0], view,
                    "it must not overlap an arena, which has its own view");

            var points = Map.Places(zone, "Spawns");
            var highest = arena.waves.SelectMany(static wave => wave.spawns).Max(static spawn => spawn.spawnPoint);
            map.Require(points.Count >= highest, zone, $"enemies spawn at point {highest}, but there are only {points.Count}");
            map.Require(points.All(x => x > walls[0] && x < walls[1]), zone, "spawn points must be between the walls");
        }
        return end;
    }

    /// <summary>Checks that the chests match the level's rewards, resource and tasks.</summary>
    static void CheckChests(Map map, LevelInfo level)
    {
        var chests = map.Objects.Where(static one => Map.Kind(one).StartsWith("Chest")).ToList();
        map.Require(chests.Count == level.chestRewardPackages.Count, chests.FirstOrDefault() ?? map.Root,
            $"the map has {chests.Count} chests, but the tables have rewards for {level.chestRewardPackages.Count}");
        map.Require(chests.All(chest => chest.Parent == chests[0].Parent && chest.Parent!.Elements("object").Count() == chests.Count),
            chests.FirstOrDefault() ?? map.Root, "all chests must be in one layer without other objects, in the order of their rewards");

        var golden = chests.Count(static chest => Map.Kind(chest) == "ChestGolden");
        map.Require(golden > 0 == (level.levelResource != LevelInfo.LevelResource.None), map.Root,
            golden > 0 ? "the map has a golden chest, but the level has no resource" : "the level has a resource, but its map has no golden chest");
        foreach (var task in level.taskIds.Where(static task => task.taskId == BreakGoldChests))
            map.Require(task.configs[0] <= golden, map.Root, $"a star requires {task.configs[0]} golden chests");
    }

    /// <summary>Checks that there is an exit, and a hidden one if the level has a sub-level.</summary>
    static void CheckGates(Map map, LevelInfo level)
    {
        var hidden = map.Gates.Count(static gate => Map.Kind(gate) == "HiddenGate");
        map.Require(map.Gates.Count > hidden, map.Layer("Gates") ?? map.Root, "there is no exit");
        map.Require(hidden > 0 == level.subLevelInfos.Count > 0, map.Layer("Gates") ?? map.Root,
            hidden > 0 ? "there is a hidden exit, but no sub-level" : "there is a sub-level, but no hidden exit");
    }

    /// <summary>Checks that hunters can reach everything by jumping, and that nothing covers them on the highest platform.</summary>
    static void CheckWays(Map map, XElement? set = null)
    {
        var ways = new MapReach(map.Root, set);
        foreach (var goal in map.Objects.Where(one => IsGoal(one, set))) map.Require(ways.Reaches(goal), goal, "hunters cannot reach this by jumping");
        if (set != null && map.Layer("Camera")?.Element("object") is { } picture)
            map.Require(ways.Top - Map.Y(picture) / MapReach.PixelsPerUnit >= SpaceAboveFeet, set,
                "on the highest platform, the counter of enemies covers the hunters: raise the area in \"Camera\"");
    }

    /// <summary>Whether hunters must be able to reach an object: exits, chests, and platforms of the given set.</summary>
    static bool IsGoal(XElement one, XElement? set) =>
        Map.Kind(one) is "ExitGate" or "HiddenGate" or "ChestWooden" or "ChestGolden"
            || one.Parent == set && Map.Kind(one) is "StagePlatform" or "GlidingPlatform";

    /// <summary>Gives access to the parts of a map file that the checks need. Lengths are in pixels, with y down.</summary>
    sealed class Map(string file, Packing packing)
    {
        public XElement Root { get; } = XDocument.Load(file, LoadOptions.SetLineInfo).Root!;

        public IEnumerable<XElement> Objects => Root.Descendants("object");
        public List<XElement> Gates => Layer("Gates")?.Elements("object").ToList() ?? [];

        /// <summary>The sets of a dungeon map, of which only one is shown at a time.</summary>
        public List<XElement> Sets => [.. Root.Descendants("objectgroup").Where(static layer => Kind(layer) == "StageSet")];

        public XElement? Layer(string name) => Root.Elements().FirstOrDefault(layer => (string?)layer.Attribute("name") == name);

        /// <summary>Reports a mistake unless the condition holds.</summary>
        public void Require(bool condition, XElement at, string reason)
        {
            if (!condition) packing.Problem(file, ((IXmlLineInfo)at).LineNumber, reason);
        }

        /// <summary>Reports layers that the map lacks.</summary>
        public void RequireLayers(params ReadOnlySpan<string> names)
        {
            foreach (var name in names) Require(Layer(name) != null, Root, $"there is no layer \"{name}\"");
        }

        public static string Kind(XElement element) => (string?)element.Attribute("class") ?? (string?)element.Attribute("type") ?? "";
        public static bool IsShown(XElement element) => (string?)element.Attribute("visible") != "0";
        public static float X(XElement element) => (float?)element.Attribute("x") ?? 0;
        public static float Y(XElement element) => (float?)element.Attribute("y") ?? 0;
        public static float Width(XElement element) => (float?)element.Attribute("width") ?? 0;

        public static string? Property(XElement element, string name) =>
            (string?)element.Element("properties")?.Elements("property").FirstOrDefault(one => (string?)one.Attribute("name") == name)?.Attribute("value");

        /// <summary>The x of all objects in a layer of an arena, in the order of the file.</summary>
        public static List<float> Places(XElement zone, string layer) =>
            zone.Elements("objectgroup").FirstOrDefault(one => (string?)one.Attribute("name") == layer)?.Elements("object").Select(X).ToList() ?? [];
    }
}
