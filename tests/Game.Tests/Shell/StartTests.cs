/*
 * Follows the start of the game through its troubles: damaged tables, missing pictures, Escape
 * pressed too early, and the scenes for developers. PlayedGame and HeadlessGame run the real
 * scenes, and the tests wait for a panel's static Instance to learn how far the start has come.
 * Static settings changed on the way, such as the package file, outlive a single game and have to
 * be set right again.
 */
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Shell.Popups;
using Game.Shell.Start;
using Game.Village.Home;

namespace Game.Tests.Shell;

public sealed class StartTests
{
    [Fact]
    public void Damaged_tables_are_reported_and_a_retry_continues_the_start()
    {
        var damaged = Path.GetTempFileName();
        File.WriteAllText(damaged, "no tables");
        using var village = new PlayedGame(damaged);
        village.WaitFor(static () => TroublePanel.Instance is { Object.Shown: true });
        // The panel has to stay for as long as nobody taps it; the start must not go on behind it.
        village.Run(60);
        Assert.True(TroublePanel.Instance!.Object.Shown);
        Assert.False(DataManager.Instance.isInit);   // the save was not touched
        Assert.NotEmpty(village.TakeErrors());

        // Must point to the intact package before the tap, because the retry reads the tables
        // again from here.
        SheetDataManager.PackageFile = Path.Combine(Engine.Storage.ContentFolder.Path, GameConfigPackage.FileName);
        village.Tap(TroublePanel.Instance, "Sheet/Retry");   // nothing lies over it
        village.WaitForVillage();
        Assert.True(DataManager.Instance.isInit);
        File.Delete(damaged);
    }

    [Fact]
    public void Player_is_told_once_that_pictures_are_missing()
    {
        using var village = new PlayedGame();
        Texture.AreSomeMissing = true;
        try
        {
            village.RunUntil(static () => MessagePanel.Instance is { IsOpen: true }, 2);
            Assert.Contains("files", MessagePanel.Instance!.messageText.Text);
            MessagePanel.Instance.Close();
            // The pictures are still marked as missing during this run, so a second message would
            // show up here.
            village.Run(2);
            Assert.Null(MessagePanel.Instance);
        }
        finally { Texture.AreSomeMissing = false; }
    }

    [Fact]
    public void Escape_during_the_start_does_not_ask_whether_to_leave()
    {
        using var game = new HeadlessGame();
        HeadlessGame.Open("FirstScene");
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        // Makes sure that the moment is right: the village is already active while the loading
        // screen still exists. Without this check Escape might be tried after the start.
        Assert.NotNull(LoadingScreen.Instance);
        DeviceFeed.Press(Key.Escape);
        game.Run(3);
        Assert.Null(ConfirmExitPanel.Instance);
    }

    [Theory]
    [InlineData("Props")]
    [InlineData("KitSheet")]
    [InlineData("KitPopup")]
    [InlineData("KitScreen")]
    public void Scene_for_developers_opens_without_errors(string scene)
    {
        using var game = new HeadlessGame();
        HeadlessGame.Open(scene);
        game.Run(2);
        // A scene that never opened would log no errors either, so the name is checked first.
        Assert.Equal(scene, Scenes.ActiveName);
        Assert.Empty(game.TakeErrors());
    }
}
