/*
 * Turns the sprites below the effects folder into clips, one for each row of the table. The
 * sprites must already be in the index, because the frames are found by their names there. A row
 * with an unknown effect or an invalid value throws a FormatException that says what is expected.
 */
using System.Globalization;
using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>Makes a clip from the frames of each effect, with the length and blend mode from effects.csv.</summary>
static class EffectClips
{
    const string Frames = "skins/effects/";   // a folder in content/art, with a folder for each effect

    public static void AddTo(SpriteIndex index, string file, Packing packing)
    {
        // "skins/effects/fire/01" belongs to the effect "fire". Frames play in ordinal order,
        // where "10" comes before "2", so numbers need leading zeros.
        var frames = index.Sprites.Select(sprite => sprite.Name).Where(name => name.StartsWith(Frames, StringComparison.Ordinal))
            .GroupBy(name => name[Frames.Length..name.LastIndexOf('/')])
            .ToDictionary(effect => effect.Key, effect => effect.Order(StringComparer.Ordinal).ToArray());
        index.Effects.AddRange(CsvRows.Read(file, 5, packing, row =>
        {
            if (!frames.TryGetValue(row[0], out var sprites)) throw new FormatException($"there are no drawings of the effect \"{row[0]}\"");
            // Written as a negation so that NaN is refused, too.
            if (!float.TryParse(row[1], CultureInfo.InvariantCulture, out var seconds) || !(seconds >= 0))
                throw new FormatException($"the length must be 0 seconds or more, not \"{row[1]}\"");
            if (row[2] is not ("yes" or "no")) throw new FormatException($"write yes or no for a loop, not \"{row[2]}\"");
            if (row[3] is not ("normal" or "add")) throw new FormatException($"the blend mode must be normal or add, not \"{row[3]}\"");
            return new SpriteIndex.Effect(row[0], sprites, seconds, row[2] == "yes", row[3] == "add");
        }));
    }
}
