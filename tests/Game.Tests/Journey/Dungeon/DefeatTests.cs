using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Fight.Combat.Hunters;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Popups;
using Game.Tests.Shell;
using Game.Village.Home;

namespace Game.Tests.Journey.Dungeon;

public sealed class DefeatTests
{
    static PlayerController Player => PlayerController.Instance!;

    [Fact]
    public void Beaten_hunters_get_up_once_in_a_stage()
    {
        using var game = new PlayedGame();
        CurrencyManager.Instance.ChangeGemValue(100, Place.Dungeon);
        var gems = CurrencyManager.Instance.currency.gem;
        var runner = new Runner(game);
        runner.Enter(0);
        runner.PlayUntil(static () => Runner.Run.isReady, "the fight");

        Fall(game);
        game.Tap(DungeonLosePanel.Instance!, "Choices/Gem");
        game.WaitFor(static () => !Runner.Run.isLost);
        Assert.Equal(gems - SheetDataManager.Instance.dungeonConfigData.reviveGem, CurrencyManager.Instance.currency.gem);
        Assert.Equal(Player.GetMaxHealth(), Player.currentHp);

        game.Run(6);   // they stand up untouchable
        Fall(game);
        Assert.False(DungeonLosePanel.Instance!.reviveGemBtn.Object.Shown);
        game.Tap(DungeonLosePanel.Instance!, "Choices/Leave");
        game.WaitFor(static () => HomeController.Instance is { Object.IsActive: true });
        Assert.False(DataManager.Instance.dungeonSave.GetSave(0)!.IsRunning);
    }

    [Fact]
    public void Enemies_that_outlive_the_hunters_and_fall_then_leave_the_way_open()
    {
        using var game = new PlayedGame();
        var runner = new Runner(game);
        runner.Enter(0);
        runner.PlayUntil(static () => Runner.Run.isReady && Runner.Run.totalKilledEnemy == Runner.Run.totalEnemy - 1, "the last enemy");

        Fall(game, andThen: () => runner.PlayUntil(static () => Runner.Run.isFinished, "the last enemy's fall"));
        Assert.False(Runner.Run.gate!.IsOpen);
        DungeonLosePanel.Instance!.ReviveWithGift();
        game.WaitFor(static () => !Runner.Run.isLost);
        runner.PlayUntil(static () => Runner.Run.stage == 1, "the second stage");
    }

    static void Fall(PlayedGame game, Action? andThen = null)
    {
        Player.storeCurrentHp = 0;
        Player.isVulnerable = true;
        Player.Hurt(int.MaxValue / 4, Player);
        andThen?.Invoke();
        game.WaitFor(static () => DungeonLosePanel.Instance is { IsOpen: true });
        game.Run(1.5);
        Assert.Null(ConfirmPanel.Instance);
    }
}
