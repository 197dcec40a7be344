using System.Text;
using Game.Core.Data.Toolkit;

namespace Game.Core;

// Conversions of numbers and texts: Roman numerals, Vietnamese without accents, hashes.
partial class GameUtility
{
    static readonly (int Value, string Sign)[] romans =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    // The twelve Vietnamese vowels, each followed by itself with the five marks of tones
    const string Vowels = "aàáảãạăằắẳẵặâầấẩẫậeèéẻẽẹêềếểễệiìíỉĩịoòóỏõọôồốổỗộơờớởỡợuùúủũụưừứửữựyỳýỷỹỵ";
    const string Plain = "aaaeeiooouuy";   // the plain letter of each vowel
    const string Shapes = " \u0306\u0302 \u0302  \u0302\u031b \u031b ";   // each vowel's mark, or a blank
    const string Tones = " \u0300\u0301\u0309\u0303\u0323";   // the marks of the tones; the blank is for the vowel without one
    const char DotBelow = '\u0323', Horn = '\u031b';

    /// <summary>A Roman numeral: 1994 is MCMXCIV. Empty for 0; "?" below 0 and above 3999.</summary>
    public static string ToRoman(int number)
    {
        if (number is < 0 or > 3999) return "?";
        var text = new StringBuilder();
        foreach (var (value, sign) in romans)
            for (; number >= value; number -= value) text.Append(sign);
        return text.ToString();
    }

    /// <summary>
    /// Vietnamese as typed on a keyboard without accents, with capitals for the marks: "Tiếng" is "TieeSng", "đá" is "daS".
    /// </summary>
    public static char[] UTF8NKD(string text)
    {
        char[] letters = [.. text.SelectMany(SplitMarks)];
        for (var i = 0; i < letters.Length; i++)
            letters[i] = letters[i] switch
            {
                '\u0300' => 'F',
                '\u0301' => 'S',
                '\u0303' => 'X',
                '\u0309' => 'R',
                DotBelow => 'J',
                '\u0306' or Horn => 'W',
                '\u0302' when i > 0 => letters[i - 1],
                var other => other,
            };
        return letters;
    }

    /// <summary>Another name for <see cref="UTF8NKD"/>. It decodes nothing.</summary>
    public static char[] DecodeFromUtf8(string text) => UTF8NKD(text);

    /// <summary>Returns the text unchanged, since English has no accents.</summary>
    public static string ToEnglish(string text) => text;

    /// <summary>Returns the plain letter, then its marks. A dot below comes first of them, but not before a horn.</summary>
    static string SplitMarks(char letter)
    {
        if (letter is 'đ' or 'Đ') return letter == 'đ' ? "d" : "D";
        var (vowel, tone) = Math.DivRem(Vowels.IndexOf(char.ToLowerInvariant(letter)), Tones.Length);
        if (vowel < 0 || tone < 0) return letter.ToString();

        var plain = char.IsUpper(letter) ? char.ToUpperInvariant(Plain[vowel]) : Plain[vowel];
        var marks = Tones[tone] == DotBelow && Shapes[vowel] != Horn ? $"{DotBelow}{Shapes[vowel]}" : $"{Shapes[vowel]}{Tones[tone]}";
        return plain + marks.Replace(" ", "");
    }

    /// <summary>
    /// The MD5 hash of a text in 32 digits; empty for an empty text. It only tells texts apart and protects nothing.
    /// </summary>
    public static string getMd5Hash(string text) => text.Length == 0 ? "" : HashService.Hash(HashType.MD5, text);
}
