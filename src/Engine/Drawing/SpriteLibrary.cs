using System.Numerics;

namespace Engine.Drawing;

/// <summary>
/// All packed drawings by name: the path below content/art without its ending, "icons/items/12". A figure's pieces
/// follow after a #: "hunters/zeduz#head". Pixels are read when a page is first drawn.
/// </summary>
public static class SpriteLibrary
{
    static readonly Dictionary<string, Sprite> sprites = [];
    static readonly Dictionary<string, EffectClip> effects = [];
    static readonly Dictionary<string, Prop> props = [];
    static readonly Texture missingTexture = new("missing", 2, 2, static () => new Pixels([255, 0, 255, 255, 0, 0, 0, 255, 0, 0, 0, 255, 255, 0, 255, 255]));

    /// <summary>By file name, which changes with the content: after a reload, unchanged pages are still on the graphics card.</summary>
    static Dictionary<string, Texture> pages = [];

    static string folder = "";
    static string[] names = [];

    /// <summary>Loads the packed art folder. If it is missing, the game shows placeholders.</summary>
    public static void Open(string artFolder)
    {
        (folder, Texture.AreSomeMissing) = (artFolder, false);
        sprites.Clear();
        pages.Clear();
        Load();
    }

    /// <summary>Loads drawings that were packed again. Sprites in use change in place.</summary>
    public static void Reload() => Load();

    public static bool Has(string name) => sprites.TryGetValue(name, out var sprite) && sprite.Texture != missingTexture;

    /// <summary>Returns a drawing. An unknown name is logged once and gives a checked square.</summary>
    public static Sprite Get(string name)
    {
        if (sprites.TryGetValue(name, out var sprite)) return sprite;

        Log.Error($"there is no drawing \"{name}\"");
        return sprites[name] = Missing(name);
    }

    /// <summary>
    /// Returns an effect of content/art/skins/effects by its name there. An unknown one is logged once and gives a
    /// checked square.
    /// </summary>
    public static EffectClip Effect(string name)
    {
        if (effects.TryGetValue(name, out var clip)) return clip;

        Log.Error($"there is no effect \"{name}\"");
        return effects[name] = new EffectClip(name, [Missing(name)], 0.3f, false, false);
    }

    public static bool HasEffect(string name) => effects.TryGetValue(name, out var clip) && clip.Sprites[0].Texture != missingTexture;

    public static bool HasProp(string name) => props.ContainsKey(name);

    /// <summary>Returns a prop with its moving pieces: "props/saw". An unknown one is logged once and gives a checked square.</summary>
    public static Prop Prop(string name)
    {
        if (props.TryGetValue(name, out var prop)) return prop;

        Log.Error($"there is no prop \"{name}\" with pieces");
        return props[name] = new Prop(name, [new PropPiece("root", -1, Vector2.Zero, 0, false, 0) { Sprite = Missing(name) }]);
    }

    /// <summary>All names that begin with the prefix, sorted: "themes/forest/deco-".</summary>
    public static IEnumerable<string> Names(string prefix) => names.Where(name => name.StartsWith(prefix, StringComparison.Ordinal));

    /// <summary>Starts reading the pages of all drawings with that prefix on other threads, before a scene shows them.</summary>
    public static void ReadAhead(string prefix)
    {
        var started = new HashSet<Texture>();
        foreach (var name in Names(prefix))
        {
            var sprite = sprites[name];
            if (started.Add(sprite.Texture)) sprite.Texture.ReadAhead();
            foreach (var part in sprite.Parts)
                if (started.Add(part.Texture)) part.Texture.ReadAhead();
        }
    }

    static void Load()
    {
        SpriteIndex index;
        var file = Path.Combine(folder, SpriteIndex.FileName);
        try { index = SpriteIndex.Read(file); }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            Log.Error($"no drawings: {error.Message}");
            Texture.AreSomeMissing = true;
            return;
        }

        var textures = index.Pages.ConvertAll(page => pages.GetValueOrDefault(page.File) ?? TextureOf(page));
        pages = textures.ToDictionary(texture => texture.Name);
        LoadSprites(index, textures);
        LoadEffects(index);
        foreach (var entry in index.Sprites)
            if (AppearsInFights(entry.Name))
                foreach (var part in entry.Parts) textures[part.Page].AppearsInFights = true;
        LoadProps(index);
    }

    /// <summary>Changes known sprites in place, and adds new ones. Those that no longer exist become checked squares.</summary>
    static void LoadSprites(SpriteIndex index, List<Texture> textures)
    {
        var unknown = new HashSet<string>(sprites.Keys);
        foreach (var entry in index.Sprites)
        {
            var sprite = Build(entry, textures);
            unknown.Remove(entry.Name);
            if (sprites.TryGetValue(entry.Name, out var held)) held.Become(sprite);
            else sprites[entry.Name] = sprite;
        }
        foreach (var name in unknown) sprites[name].Become(Missing(name));
        names = [.. index.Sprites.Select(entry => entry.Name).Order(StringComparer.Ordinal)];
    }

    static void LoadEffects(SpriteIndex index)
    {
        effects.Clear();
        foreach (var effect in index.Effects)
        {
            var pictures = Array.ConvertAll(effect.Sprites, Get);
            effects[effect.Name] = new EffectClip(effect.Name, pictures, effect.Seconds, effect.Loops, effect.Additive);
            foreach (var picture in pictures) picture.Texture.AppearsInFights = true;
        }
    }

    static void LoadProps(SpriteIndex index)
    {
        props.Clear();
        foreach (var (name, pieces) in index.Props)
            props[name] = new Prop(name, Array.ConvertAll(pieces, piece => piece with { Sprite = piece.Order < 0 ? null : Get($"{name}#{piece.Name}") }));
    }

    /// <summary>Whether the drawing belongs to an enemy or a prop. Effects are marked one by one.</summary>
    static bool AppearsInFights(string name) => name.StartsWith("cast/", StringComparison.Ordinal) || name.StartsWith("props/", StringComparison.Ordinal);

    static Texture TextureOf(SpriteIndex.Page page)
    {
        var path = Path.Combine(folder, page.File);
        var levels = page.Shrinks ? Texture.LevelsOf(page.Width, page.Height) : 1;
        return new Texture(page.File, page.Width, page.Height, () => PageFile.Read(path, page.Width, page.Height, levels))
        {
            Levels = levels,
            Repeats = page.Repeats,
            Opaque = page.Opaque,
        };
    }

    static Sprite Build(SpriteIndex.Entry entry, List<Texture> textures)
    {
        if (entry.Parts.Length == 0) return Build(entry, textures, default, []);
        if (entry.Parts.Length == 1) return Build(entry, textures, entry.Parts[0], []);
        return Build(entry, textures, entry.Parts[0], Array.ConvertAll(entry.Parts, part => Build(entry, textures, part, [])));
    }

    static Sprite Build(SpriteIndex.Entry entry, List<Texture> textures, SpriteIndex.Part part, Sprite[] parts)
    {
        var texture = textures[part.Page];
        var pixel = new Vector2(1f / texture.Width, 1f / texture.Height);
        return new Sprite
        {
            Name = entry.Name,
            Texture = texture,
            UvMin = new Vector2(part.X, part.Y) * pixel,
            UvMax = new Vector2(part.X + part.Width, part.Y + part.Height) * pixel,
            Size = entry.Size,
            Pivot = entry.Pivot,
            TrimOffset = part.Offset,
            TrimSize = part.Size,
            Slice = entry.Slice,
            Room = entry.Room,
            Parts = parts,
        };
    }

    static Sprite Missing(string name) => new()
    {
        Name = name,
        Texture = missingTexture,
        Size = new Vector2(64),
        Pivot = new Vector2(32),
        TrimSize = new Vector2(64),
    };
}
