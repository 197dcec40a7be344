using SkiaSharp;

namespace Engine.Text;

/// <summary>
/// Finds the typeface for every character. Latin, Vietnamese, Cyrillic and Thai are part of the game; Chinese, Japanese
/// and Korean come from the system, and are looked up when the first such text appears.
/// </summary>
public static class Fonts
{
    static readonly Lock gate = new();
    static readonly FontFace?[] own = new FontFace?[2];
    static readonly FontFace?[] thai = new FontFace?[2];
    static readonly Dictionary<(string Language, FontWeight Weight), FontFace?> eastAsian = [];
    static readonly Dictionary<int, FontFace?> others = [];

    static Task preparing = Task.CompletedTask;
    static string language = "en";

    /// <summary>
    /// Waits for background reading when the program exits: the font libraries clean up then, and a thread still
    /// reading would crash.
    /// </summary>
    static Fonts() => AppDomain.CurrentDomain.ProcessExit += static (_, _) => ((IAsyncResult)preparing).AsyncWaitHandle.WaitOne(2000);

    /// <summary>
    /// The language of texts, like "ja" or "zh-Hant": the same character is drawn differently in Japan and in Taiwan.
    /// Existing texts change when they are next drawn.
    /// </summary>
    public static string Language
    {
        get => language;
        set
        {
            if (language == value) return;
            language = value;
            Version++;
        }
    }

    /// <summary>Increases when texts must be laid out again.</summary>
    internal static int Version { get; private set; }

    /// <summary>
    /// Reads the typefaces of a language in the background, so that its first text does not wait for them. Call it as soon
    /// as the program starts or the player looks at the list of languages.
    /// </summary>
    public static Task Prepare(string forLanguage) => preparing = Task.WhenAll(preparing, Task.Run(() => Read(forLanguage)));

    static void Read(string forLanguage)
    {
        var sample = new Markup();
        sample.Read("Ready 1", withTags: false);
        foreach (var weight in Enum.GetValues<FontWeight>())
        {
            new Shaper().Shape(sample, weight, 0);
            if (forLanguage == "th") Thai(weight).Has('ก');
            if (IsEastAsian(forLanguage)) EastAsian(forLanguage, weight)?.Has('一');
        }
    }

    /// <summary>Returns the typeface for a character. Marks use the typeface of the letter before them.</summary>
    internal static FontFace For(int character, FontWeight weight, FontFace? previous)
    {
        var latin = own[(int)weight] ?? Own(weight);
        if (character < 0x250) return latin;
        if (Characters.IsInvisible(character)) return previous ?? latin;
        if (previous != null && Characters.IsMark(character) && previous.Has(character)) return previous;
        if (Characters.IsThai(character)) return Thai(weight);
        if (Characters.IsEastAsian(character) && EastAsian(language, weight) is { } asian && asian.Has(character)) return asian;
        if (latin.Has(character)) return latin;
        return Other(character) ?? latin;
    }

    static FontFace Own(FontWeight weight)
    {
        lock (gate) return own[(int)weight] ??= new FontFace(ReadOwn(weight == FontWeight.Black ? "NotoSans-Black" : "NotoSans-SemiBold"));
    }

    static FontFace Thai(FontWeight weight)
    {
        lock (gate) return thai[(int)weight] ??= new FontFace(ReadOwn("NotoSansThai-Bold"), weight == FontWeight.Black ? 0.02f : 0);
    }

    static unsafe SKTypeface ReadOwn(string name)
    {
        using var stream = (UnmanagedMemoryStream?)typeof(Fonts).Assembly.GetManifestResourceStream(name + ".ttf")
            ?? throw new InvalidOperationException($"the typeface {name} is missing from the program");
        using var data = SKData.Create((nint)stream.PositionPointer, (int)stream.Length);   // stays in the program's memory, nothing is copied
        return SKTypeface.FromData(data);
    }

    static bool IsEastAsian(string language) => Families(language).Length > 0;

    static FontFace? EastAsian(string language, FontWeight weight)
    {
        if (!IsEastAsian(language)) language = "ja";
        lock (gate)
        {
            if (eastAsian.TryGetValue((language, weight), out var known)) return known;
            var found = Families(language).Select(family => Named(family)).FirstOrDefault(face => face != null)
                ?? SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [language], language == "ko" ? '한' : '一');
            if (found == null) Log.Warning($"no typeface for texts in '{language}' is installed");
            return eastAsian[(language, weight)] = found == null ? null : new FontFace(found, weight == FontWeight.Black ? 0.02f : 0);
        }
    }

    /// <summary>
    /// Preferred typefaces on Linux, macOS and Windows, best first. If none is installed, any that has the characters
    /// is used.
    /// </summary>
    static string[] Families(string language) => language switch
    {
        "ja" => ["Noto Sans CJK JP", "Noto Sans JP", "Hiragino Sans", "Yu Gothic UI", "Meiryo"],
        "ko" => ["Noto Sans CJK KR", "Noto Sans KR", "Apple SD Gothic Neo", "Malgun Gothic"],
        "zh-Hant" => ["Noto Sans CJK TC", "Noto Sans TC", "PingFang TC", "Microsoft JhengHei UI"],
        _ => [],
    };

    static SKTypeface? Named(string family)
    {
        var face = SKFontManager.Default.MatchFamily(family, SKFontStyle.Bold);
        return face != null && face.FamilyName.Equals(family, StringComparison.OrdinalIgnoreCase) ? face : null;
    }

    static FontFace? Other(int character)
    {
        lock (gate)
        {
            if (others.TryGetValue(character, out var known)) return known;
            foreach (var face in others.Values)
                if (face != null && face.Has(character)) return others[character] = face;
            var found = SKFontManager.Default.MatchCharacter(null, SKFontStyle.Bold, [language], character);
            return others[character] = found == null ? null : new FontFace(found);
        }
    }
}
