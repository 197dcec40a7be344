/*
 * Groups the index's sprites below the effects folder by effect, then adds a clip for each row
 * that names such a group; the sprites must be in the index before.
 */
using System.Globalization;
using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>Joins the frames of each effect to a clip, by the lengths and blend modes in effects.csv.</summary>
static class EffectRow
{
    const string Frames = "skins/effects/";

    public static void AddTo(SpriteIndex index, string file, Packing packing)
    {
        var frames = index.Sprites.Select(sprite => sprite.Name).Where(name => name.StartsWith(Frames, StringComparison.Ordinal))
            .GroupBy(name => name[Frames.Length..name.LastIndexOf('/')]).ToDictionary(effect => effect.Key, effect => effect.Order(StringComparer.Ordinal).ToArray());
        // The invariant culture reads "0.5" alike on every computer. Only the exact words "yes"
        // and "add" switch on the last two values.
        index.Effects.AddRange(CsvRows.Read(file, 5, packing, row => frames.TryGetValue(row[0], out var sprites)
            ? new SpriteIndex.Effect(row[0], sprites, float.Parse(row[1], CultureInfo.InvariantCulture), row[2] == "yes", row[3] == "add")
            : throw new FormatException($"there are no drawings of the effect \"{row[0]}\"")));
    }
}
