namespace Engine.Text;

enum Break : byte { No, Allowed, Must }

/// <summary>
/// Finds where a new line may begin. Languages with blanks break at them. Chinese and Japanese break between signs, but
/// not before closing or after opening ones. Thai has neither blanks nor such signs: lines break between syllables.
/// </summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；！？!?,.:;）)]｝}」』】〕〉》”’…‥ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ％%〜～·";
    const string NeverLast = "（([［｛{「『【〔〈《“‘＃#＄$￥¥+＋";
    const char ZeroWidthBlank = '\u200B';

    /// <summary>Answers for every character whether a line may begin with it.</summary>
    public static void Find(ReadOnlySpan<char> text, Span<Break> before)
    {
        for (var i = 0; i < text.Length; i++) before[i] = i == 0 ? Break.No : Between(text, i);
    }

    static Break Between(ReadOnlySpan<char> text, int i)
    {
        var (last, next) = (text[i - 1], text[i]);
        if (last == '\n') return Break.Must;
        if (next is ' ' or '\n' or ZeroWidthBlank || char.IsLowSurrogate(next) || Characters.IsMark(next)) return Break.No;
        if (last is ' ' or ZeroWidthBlank) return Break.Allowed;
        if (Characters.IsThai(last) && Characters.IsThai(next)) return Allowed(ThaiSyllableBegins(text, i));
        if (last == '-') return Allowed(i > 1 && char.IsLetter(text[i - 2]) && char.IsLetter(next));
        if (BreaksAnywhere(last) || BreaksAnywhere(next))
            return Allowed(!NeverFirst.Contains(next) && !NeverLast.Contains(last));
        return Break.No;
    }

    static Break Allowed(bool allowed) => allowed ? Break.Allowed : Break.No;

    static bool BreaksAnywhere(char c) => Characters.IsEastAsian(c) && !Characters.IsKorean(c);

    /// <summary>
    /// A syllable surely begins with a vowel written in front, or with a consonant that carries a vowel or tone, when what
    /// stands before it is complete. Doubtful places are left whole.
    /// </summary>
    static bool ThaiSyllableBegins(ReadOnlySpan<char> text, int i)
    {
        if (IsFrontVowel(text[i - 1])) return false;
        if (IsFrontVowel(text[i])) return true;
        if (!IsConsonant(text[i]) || !CarriesVowel(text, i)) return false;

        var last = text[i - 1];
        if (!IsConsonant(last)) return last is not ('\u0E31' or '\u0E47');   // these two vowels want a closing consonant
        return i > 1 && Characters.IsThai(text[i - 2]) && (!IsConsonant(text[i - 2]) && !IsFrontVowel(text[i - 2]) || text[i - 2] == 'อ');
    }

    static bool CarriesVowel(ReadOnlySpan<char> text, int i)
    {
        if (i + 1 < text.Length && IsAttached(text[i + 1])) return true;
        return i + 2 < text.Length && text[i + 1] is 'ร' or 'ล' or 'ว' && IsAttached(text[i + 2]);
    }

    static bool IsFrontVowel(char c) => c is >= 'เ' and <= 'ไ';
    static bool IsConsonant(char c) => c is >= 'ก' and <= 'ฮ';

    /// <summary>A vowel or tone after, above or below its consonant; not the sign that silences it.</summary>
    static bool IsAttached(char c) => c is >= '\u0E30' and <= '\u0E3A' or >= '\u0E47' and <= '\u0E4B';
}
