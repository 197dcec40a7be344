/*
 * Checks which language a start chooses, which text a key gives, and when a label takes on a new
 * language. The constructor opens preferences in a fresh temporary folder and reads a small table
 * of texts, and xUnit builds a new instance for each case, so no case sees a choice that another
 * one stored. The chosen language and the system's languages are static, however, and outlive the
 * instance, which is why Dispose resets them.
 */
using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Storage;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Start;

namespace Game.Tests.Core.Data;

public sealed class LocalizationTests : IDisposable
{
    readonly World world = new();
    readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

    public LocalizationTests()
    {
        Preferences.Open(folder);
        var tables = new GameObject("Tables").Add<SheetDataManager>();
        // The same key is listed twice, and the tests expect "Play", so the first row must win
        // over "Again". The rows end after the second language, which leaves Korean without a
        // text.
        tables.localizationData.Read(TextTables.Table("dataLocalization/texts",
            "key|font|remarks|" + string.Join('|', Enum.GetNames<LanguageKey>()), "Home/Play|1||Play|Chơi", "Home/Play|0||Again|Lại"));
        tables.isReady = true;
    }

    /// <summary>
    /// The language is set back while the folder still exists, because ChangeLanguage stores the
    /// choice in the preferences opened there.
    /// </summary>
    public void Dispose()
    {
        LocalizationHandler.SystemLanguages = [];
        LocalizationHandler.Init();
        LocalizationHandler.ChangeLanguage(LanguageKey.English);   // later tests expect English
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// Entries are tried in order and the first supported one wins: in the last case C, de-AT and
    /// zh_Hans_HK give nothing, so ja-JP decides before es-MX is reached. English is the result if
    /// nothing matches.
    /// </summary>
    [Theory]
    [InlineData("uk_UA.UTF-8", LanguageKey.Russian)]
    [InlineData("pt-PT", LanguageKey.Brazil)]
    [InlineData("zh_TW.UTF-8", LanguageKey.ChineseTraditional)]
    [InlineData("zh-Hans-CN", LanguageKey.English)]
    [InlineData("fr-FR", LanguageKey.English)]
    [InlineData("fr-FR en-GB ja-JP", LanguageKey.English)]
    [InlineData("C de-AT zh_Hans_HK ja-JP es-MX", LanguageKey.Japanese)]
    public void First_start_uses_the_systems_language_and_later_ones_the_players_choice(string wanted, LanguageKey language)
    {
        LocalizationHandler.SystemLanguages = wanted.Split(' ');
        LocalizationHandler.Init();
        Assert.Equal(language, LocalizationHandler.LANGUAGE);

        LocalizationHandler.ChangeLanguage(LanguageKey.Malaysian);
        // Opening the same folder again stands for a second start. The system's languages are
        // still set, so Malaysian can come only from the stored choice.
        Preferences.Open(folder);
        LocalizationHandler.Init();
        Assert.Equal(LanguageKey.Malaysian, LocalizationHandler.LANGUAGE);
    }

    [Fact]
    public void Every_language_has_an_entry_and_an_icon()
    {
        GameContent.Open(ContentFolder.Path);
        Assert.Equal(Enum.GetValues<LanguageKey>().Length, Language.All.Length);
        // Icons are named after the number of the enum value, so renumbering LanguageKey means
        // renaming icons.
        Assert.All(Enum.GetValues<LanguageKey>(), static language =>
            Assert.True(SpriteLibrary.Has($"icons/languages/{(int)language}"), $"{language} has no icon"));
    }

    [Fact]
    public void Hidden_label_changes_its_language_once_it_is_shown()
    {
        LocalizationHandler.Init();
        var home = new GameObject("Button", null, shown: false);
        var label = home.Add<Label>();
        home.Add(new LocalizationTextUI { textID = "Home/Play" });
        home.Show();
        Assert.Equal("Play", label.Text);

        home.Hide();
        LocalizationHandler.ChangeLanguage(LanguageKey.Vietnamese);
        // A hidden label keeps its old text, and Show brings it up to date.
        Assert.Equal("Play", label.Text);
        home.Show();
        Assert.Equal("Chơi", label.Text);
    }

    [Fact]
    public void Missing_text_gives_its_default_and_an_untranslated_one_is_English()
    {
        LocalizationHandler.Init();
        Assert.Equal("Play", LocalizationHandler.GetText("Home/Play", "x"));
        // Keys are case-sensitive, so this one counts as missing.
        Assert.Equal("x", LocalizationHandler.GetText("home/play", "x"));
        LocalizationHandler.ChangeLanguage(LanguageKey.Korean);
        Assert.Equal("Play", LocalizationHandler.GetText("Home/Play", "x"));   // English until it is translated

        // Until the tables are ready, even a known key gives the default.
        SheetDataManager.Instance.isReady = false;
        Assert.Equal("x", LocalizationHandler.GetText("Home/Play", "x"));
    }
}
