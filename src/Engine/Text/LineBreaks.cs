namespace Engine.Text;

/// <summary>Whether a line may break at a place. Japanese lines break best where a phrase ends.</summary>
enum Break : byte { No, Allowed, Phrase, Must }

/// <summary>
/// Finds where lines may break. Most languages break at spaces. Chinese and Japanese break between characters, but not
/// before closing or after opening punctuation; Japanese phrases end with hiragana. Thai breaks between words from a
/// list.
/// </summary>
static class LineBreaks
{
    const string NeverFirst = "、。，．・：；！？!?,.:;）)]｝}」』】〕〉》”’…‥ーぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ々ゝゞヽヾ％%〜～·";
    const string NeverLast = "（([［｛{「『【〔〈《“‘＃#＄$￥¥+＋";
    const string VerbStems = "いきぎしじちびみりえけげせてべめれ";   // as in 受け取る
    const char ZeroWidthBlank = '\u200B';

    /// <summary>Sets for every character whether a line may begin with it.</summary>
    public static void Find(ReadOnlySpan<char> text, Span<Break> before)
    {
        var isJapanese = text.ContainsAnyInRange(FirstHiragana, LastHiragana);
        for (var i = 0; i < text.Length; i++)
        {
            before[i] = i == 0 ? Break.No : Between(text, i);
            if (isJapanese && before[i] == Break.Allowed && EndsPhrase(text, i)) before[i] = Break.Phrase;
        }
        for (var i = 0; i < text.Length; i++)
        {
            var start = i;
            while (i < text.Length && Characters.IsThai(text[i])) i++;
            if (i > start + 1) ThaiWords.Find(text[start..i], before[start..i]);
        }
    }

    static Break Between(ReadOnlySpan<char> text, int i)
    {
        var (last, next) = (text[i - 1], text[i]);
        if (last == '\n') return Break.Must;
        if (next is ' ' or '\n' or ZeroWidthBlank || char.IsLowSurrogate(next) || Characters.IsMark(next)) return Break.No;
        if (last is ' ' or ZeroWidthBlank) return Allowed(next != '·' && !(i > 1 && text[i - 2] == '×'));   // "Gems × 30 · Wood": neither sign is left alone
        if (last == '-') return Allowed(i > 1 && char.IsLetter(text[i - 2]) && char.IsLetter(next));
        if (BreaksAnywhere(last) || BreaksAnywhere(next))
            return Allowed(!NeverFirst.Contains(next) && !NeverLast.Contains(last) && !(IsKatakana(last) && IsKatakana(next)));
        return Break.No;
    }

    static bool EndsPhrase(ReadOnlySpan<char> text, int i)
    {
        var (last, next) = (text[i - 1], text[i]);
        if (last is '、' or '。' or '！' or '？') return true;
        if (last == ' ') return i > 1 && IsHiragana(text[i - 2]);
        if (!IsHiragana(last) || IsHiragana(next)) return false;
        return !IsKanji(next) || last is not ('お' or 'ご') && !(i > 1 && IsKanji(text[i - 2]) && VerbStems.Contains(last));
    }

    const char FirstHiragana = 'ぁ', LastHiragana = 'ゖ';

    static bool IsHiragana(char c) => c is >= FirstHiragana and <= LastHiragana;
    static bool IsKanji(char c) => c is >= '一' and <= '鿿' or '々';

    /// <summary>Katakana writes foreign words, which are hard to read when they are split.</summary>
    static bool IsKatakana(char c) => c is >= 'ァ' and <= 'ヺ' or 'ー';

    static Break Allowed(bool allowed) => allowed ? Break.Allowed : Break.No;

    static bool BreaksAnywhere(char c) => Characters.IsEastAsian(c) && !Characters.IsKorean(c);
}
