using Engine.Drawing;
using Engine.Objects;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Maps;

/// <summary>Creates a theme's background and foreground. Sits on the map's root, where grounds and platforms find it.</summary>
public sealed class StageTheme : Component
{
    /// <summary>The layers of a background, from back to front. Speed is the share of the ground's speed.</summary>
    static readonly (string Name, float Speed, int Order)[] layers =
    [
        (Sky, 0.05f, -1008), (FarLightning, 0.05f, -1007), ("layer-2-landmark", 0.15f, -1006), ("layer-3-far", 0.3f, -1005),
        ("layer-4-near", 0.5f, -1004), (NearLightning, 0.5f, -1003), (Light, 0.5f, -1002), ("layer-6-front", 1.2f, 1000),
    ];

    const string Sky = "layer-1-sky", Light = "layer-5-light";
    const string FarLightning = "layer-1-lightning", NearLightning = "layer-4-lightning";   // only in storms

    static StageTheme? current;   // of the open map

    /// <summary>Name of the theme: its folder in art/themes.</summary>
    public string theme = "forest";

    /// <summary>
    /// A festival or time of day in the theme, for example "pumpkin" or "dawn". Its sky, light and ground replace the usual
    /// ones, its other layers are drawn over them.
    /// </summary>
    public string variant = "";

    readonly List<GameObject> scenery = [];   // one object for each layer

    /// <summary>Creates the scenery for the theme's usual time of day.</summary>
    protected override void OnCreated() => SetTimeOfDay("");

    /// <summary>
    /// Changes the time of day, for example to "dusk"; "" is the usual one. Its sky and light replace the usual ones, its other
    /// layers are drawn over them.
    /// </summary>
    public void SetTimeOfDay(string hour)
    {
        foreach (var old in scenery) old.Destroy();
        scenery.Clear();
        foreach (var (name, speed, order) in layers)
        {
            var versions = new[] { name, $"{variant}-{name}", $"{hour}-{name}" }.Distinct()
                .Select(version => $"themes/{theme}/{version}").Where(SpriteLibrary.Has).ToList();
            foreach (var version in name is Sky or Light ? versions.TakeLast(1) : versions) AddLayer(name, speed, order, SpriteLibrary.Get(version));
        }
    }

    /// <summary>A piece of the theme, in the version of its <see cref="variant"/> if there is one.</summary>
    public Sprite Piece(string name) => SpriteLibrary.Get(PieceOf(name));

    /// <summary>The full name of the drawing that <see cref="Piece"/> returns.</summary>
    public string PieceOf(string name)
    {
        var special = $"themes/{theme}/{variant}-{name}";
        return variant != "" && SpriteLibrary.Has(special) ? special : $"themes/{theme}/{name}";
    }

    /// <summary>The name of a prop's drawing: the version for the open map's theme, or the usual one.</summary>
    public static string Prop(string name) =>
        current != null && SpriteLibrary.HasProp($"props/{name}-{current.theme}") ? $"props/{name}-{current.theme}" : $"props/{name}";

    /// <summary>Makes this the open map's theme, by which props choose their drawings.</summary>
    protected override void OnEnabled() => current = this;

    /// <summary>Music between the fights of levels.</summary>
    public string? StageMusic => SoundCatalogue.Clip($"StageTheme.stageMusic {theme}");

    /// <summary>Music between the fights of dungeon runs.</summary>
    public string? DungeonMusic => SoundCatalogue.Clip($"StageTheme.dungeonMusic {theme}");

    void AddLayer(string name, float speed, int order, Sprite sprite)
    {
        var backdrop = new Backdrop
        {
            sprite = sprite, speed = speed, order = order,
            layer = order < 0 ? SortingLayer.Ground : SortingLayer.Unit,
        };
        scenery.Add(new GameObject(name, Object));
        scenery[^1].Add(backdrop);
        if (name is FarLightning or NearLightning) scenery[^1].Add<Lightning>();
    }
}
