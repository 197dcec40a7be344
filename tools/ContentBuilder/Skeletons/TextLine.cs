using System.Globalization;

namespace ContentBuilder.Skeletons;

/// <summary>A line of a text file, split into words. The first word is the kind of line; "#" begins a comment.</summary>
sealed class TextLine(string file, int number, string[] words)
{
    public string File { get; } = file;
    public int Number { get; } = number;
    public string[] Words { get; } = words;
    public string Kind => Words[0];

    /// <summary>Reads all lines. A line with a mistake is reported and skipped.</summary>
    public static void ReadAll(string file, Packing packing, Action<TextLine> read)
    {
        var number = 0;
        foreach (var text in System.IO.File.ReadLines(file))
        {
            number++;
            var words = text.Split('#')[0].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            try { read(new TextLine(file, number, words)); }
            catch (FormatException mistake) { packing.Problem(file, number, mistake.Message); }
        }
    }

    /// <summary>A word of the line. Throws if it is missing.</summary>
    /// <param name="what">What the word means, for the message.</param>
    public string Word(int index, string what) =>
        index < Words.Length ? Words[index] : throw new FormatException($"\"{Kind}\" needs {what}");

    /// <summary>A word as a number. Throws if it is missing or no number.</summary>
    public float NumberAt(int index, string what) => ParseNumber(Word(index, what));

    public static float ParseNumber(ReadOnlySpan<char> text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value) && float.IsFinite(value)
            ? value : throw new FormatException($"\"{text}\" is not a number");

    /// <summary>Two numbers with a sign between them: "12,-5" or "0.1:30".</summary>
    public static (float, float) ParsePair(string text, char between)
    {
        var at = text.IndexOf(between);
        if (at < 0) throw new FormatException($"\"{text}\" must be two numbers with \"{between}\" between them");
        return (ParseNumber(text.AsSpan(0, at)), ParseNumber(text.AsSpan(at + 1)));
    }
}
