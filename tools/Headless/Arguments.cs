using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Headless;

/// <summary>Checks the arguments of a tool. A wrong one ends the tool with a message that names the valid ones.</summary>
public static class Arguments
{
    const int WrongArguments = 2;   // exit code

    /// <summary>Returns the number. If the word is none, ends the tool with a message.</summary>
    public static float Number(string word)
    {
        if (!float.TryParse(word, CultureInfo.InvariantCulture, out var number)) Fail($"{word} is not a number");
        return number;
    }

    /// <summary>Returns the word. If it is unknown, ends the tool with a message.</summary>
    public static string OneOf(IEnumerable<string> known, string word)
    {
        if (!known.Contains(word)) Fail($"unknown: {word}. Choose one of {string.Join(", ", known.Distinct())}");
        return word;
    }

    /// <summary>Prints the reason and ends the tool.</summary>
    [DoesNotReturn]
    public static void Fail(string reason)
    {
        // Not Console.Error: tools redirect it to hide the game's output.
        using (var errors = new StreamWriter(Console.OpenStandardError())) errors.WriteLine(reason);
        Environment.Exit(WrongArguments);
    }
}
