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
        tables.localizationData.Read(Written.Table("dataLocalization/texts",
            "key|font|remarks|" + string.Join('|', Enum.GetNames<LanguageKey>()), "Home/Play|1||Play|Chơi", "Home/Play|0||Again|Lại"));
        tables.isReady = true;
    }

    public void Dispose()
    {
        LocalizationHandler.SystemLanguages = [];
        LocalizationHandler.Init();
        LocalizationHandler.ChangeLanguage(LanguageKey.English);   // tests after this one read English
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData("uk_UA.UTF-8", LanguageKey.Russian)]
    [InlineData("pt-PT", LanguageKey.Brazil)]
    [InlineData("zh_TW.UTF-8", LanguageKey.ChineseTraditional)]
    [InlineData("zh-Hans-CN", LanguageKey.English)]
    [InlineData("fr-FR", LanguageKey.English)]
    [InlineData("fr-FR en-GB ja-JP", LanguageKey.English)]
    [InlineData("C de-AT zh_Hans_HK ja-JP es-MX", LanguageKey.Japanese)]
    public void The_first_start_follows_the_system_and_later_ones_the_player(string wanted, LanguageKey language)
    {
        LocalizationHandler.SystemLanguages = wanted.Split(' ');
        LocalizationHandler.Init();
        Assert.Equal(language, LocalizationHandler.LANGUAGE);

        LocalizationHandler.ChangeLanguage(LanguageKey.Malaysian);
        Preferences.Open(folder);
        LocalizationHandler.Init();
        Assert.Equal(LanguageKey.Malaysian, LocalizationHandler.LANGUAGE);
    }

    [Fact]
    public void Every_language_has_its_entry_and_its_sign()
    {
        GameContent.Open(ContentFolder.Path);
        Assert.Equal(Enum.GetValues<LanguageKey>().Length, Language.All.Length);
        Assert.All(Enum.GetValues<LanguageKey>(), static language =>
            Assert.True(SpriteLibrary.Has($"icons/languages/{(int)language}"), $"{language} has no sign"));
    }

    [Fact]
    public void Labels_change_with_the_language_even_while_they_were_hidden()
    {
        LocalizationHandler.Init();
        var home = new GameObject("Button", null, shown: false);
        var label = home.Add<Label>();
        home.Add(new LocalizationTextUI { textID = "Home/Play" });
        home.Show();
        Assert.Equal("Play", label.Text);

        home.Hide();
        LocalizationHandler.ChangeLanguage(LanguageKey.Vietnamese);
        Assert.Equal("Play", label.Text);
        home.Show();
        Assert.Equal("Chơi", label.Text);
    }

    [Fact]
    public void A_text_that_nobody_wrote_gives_its_default()
    {
        LocalizationHandler.Init();
        Assert.Equal("Play", LocalizationHandler.GetText("Home/Play", "x"));
        Assert.Equal("x", LocalizationHandler.GetText("home/play", "x"));
        LocalizationHandler.ChangeLanguage(LanguageKey.Korean);
        Assert.Equal("Play", LocalizationHandler.GetText("Home/Play", "x"));   // English until it is translated

        SheetDataManager.Instance.isReady = false;
        Assert.Equal("x", LocalizationHandler.GetText("Home/Play", "x"));
    }
}
