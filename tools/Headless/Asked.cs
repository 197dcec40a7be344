using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Headless;

/// <summary>Words of a tool's command line. Whoever asks for what is not there reads in one line what is.</summary>
public static class Asked
{
    const int WrongArguments = 2;

    public static float Number(string word)
    {
        if (!float.TryParse(word, CultureInfo.InvariantCulture, out var number)) Refuse($"{word} is no number");
        return number;
    }

    public static string OneOf(IEnumerable<string> known, string word)
    {
        if (!known.Contains(word)) Refuse($"there is no {word}, but {string.Join(", ", known.Distinct())}");
        return word;
    }

    /// <summary>Ends the tool.</summary>
    [DoesNotReturn]
    public static void Refuse(string reason)
    {
        using (var errors = new StreamWriter(Console.OpenStandardError())) errors.WriteLine(reason);   // what the game tells may have been silenced
        Environment.Exit(WrongArguments);
    }
}
