namespace Engine.Text;

/// <summary>
/// Finds line breaks in Thai, which has no spaces between words. Splits a text into as few known words as possible
/// (content/languages/thai-words.txt); other words break only between syllables that are certain.
/// </summary>
static class ThaiWords
{
    const int UnknownCharacter = 100;   // costs more than any number of known words in its place

    static readonly Lazy<HashSet<string>> words = new(Read);
    static int longest;

    /// <summary>
    /// Allows a line break before each word of a run of Thai characters, and leaves the other entries of
    /// <paramref name="before"/> unchanged.
    /// </summary>
    public static void Find(ReadOnlySpan<char> text, Span<Break> before)
    {
        var known = words.Value.GetAlternateLookup<ReadOnlySpan<char>>();
        var cost = new int[text.Length + 1];
        var length = new int[text.Length + 1];   // of the best first word, from each character on; 0 is an unknown one

        // Splits the end of the text first, then longer and longer parts of it. Each known word costs 1.
        for (var i = text.Length - 1; i >= 0; i--)
        {
            cost[i] = cost[i + 1] + UnknownCharacter;
            for (var n = 2; n <= longest && i + n <= text.Length; n++)
            {
                var isCheaper = 1 + cost[i + n] < cost[i];
                var canEnd = i + n == text.Length || !BelongsToLast(text[i + n]);
                if (isCheaper && canEnd && known.Contains(text.Slice(i, n))) (cost[i], length[i]) = (1 + cost[i + n], n);
            }
        }

        var afterWord = false;
        for (var i = 0; i < text.Length; i += Math.Max(length[i], 1))
        {
            var isWord = length[i] > 0;
            var isBetweenWords = afterWord && isWord;
            if (i > 0 && (isBetweenWords || SyllableBegins(text, i))) before[i] = Break.Allowed;
            afterWord = isWord || afterWord && text[i] == Repeat;
        }
    }

    static HashSet<string> Read()
    {
        using var stream = typeof(ThaiWords).Assembly.GetManifestResourceStream("thai-words.txt")!;
        using var reader = new StreamReader(stream);
        var all = new HashSet<string>(reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries));
        longest = all.Max(word => word.Length);
        return all;
    }

    /// <summary>
    /// True if a syllable certainly begins here: with a vowel that is written first, or after a complete syllable with
    /// a consonant that carries a vowel or tone. Doubtful places are not split.
    /// </summary>
    static bool SyllableBegins(ReadOnlySpan<char> text, int i)
    {
        var last = text[i - 1];
        if (IsFrontVowel(last)) return false;
        if (IsFrontVowel(text[i])) return true;
        if (!IsConsonant(text[i]) || !CarriesVowel(text, i) || SoundTogether(last, text[i])) return false;
        if (!IsConsonant(last)) return last is not ('\u0E31' or '\u0E47');   // these two vowels want a closing consonant
        return i > 1 && (!IsConsonant(text[i - 2]) && !IsFrontVowel(text[i - 2]) || text[i - 2] == 'อ');
    }

    static bool CarriesVowel(ReadOnlySpan<char> text, int i)
    {
        if (i + 1 < text.Length && IsAttached(text[i + 1])) return true;
        return i + 2 < text.Length && SoundTogether(text[i], text[i + 1]) && IsAttached(text[i + 2]);
    }

    /// <summary>Two consonants that begin a syllable together.</summary>
    static bool SoundTogether(char first, char second) =>
        second is 'ร' or 'ล' or 'ว' && "กขคตปผพทสซศฟบด".Contains(first)
        || first == 'ห' && "งญนมยรลว".Contains(second)
        || first == 'อ' && second == 'ย';

    const char Repeat = 'ๆ';
    const char Silencer = '\u0E4C';

    static bool IsFrontVowel(char c) => c is >= 'เ' and <= 'ไ';
    static bool IsConsonant(char c) => c is >= 'ก' and <= 'ฮ';

    /// <summary>A vowel or tone after, above or below its consonant.</summary>
    static bool IsAttached(char c) => c is >= '\u0E30' and <= '\u0E3A' or >= '\u0E47' and <= '\u0E4B';

    static bool BelongsToLast(char c) => IsAttached(c) || c is Silencer or Repeat or 'ฯ' or '\u0E45';
}
