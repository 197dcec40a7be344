/*
 * Runs SheetDataManager in a headless game and checks both its timing and a few values from the
 * finished tables. A local flag plays the part of the remote settings.
 */
using Engine.Objects;
using Game.Core.Registry;
using Game.Fight.Enemies;

namespace Game.Tests.Core.Data;

/// <summary>Builds the game's own tables as the game does.</summary>
public sealed class SheetDataManagerTests
{
    [Fact]
    public void Tables_are_ready_half_a_second_after_the_remote_settings()
    {
        using var game = new HeadlessGame();
        var tables = new GameObject("Tables").Add<SheetDataManager>();

        var remote = false;
        // SetUp receives a question, not a value, so changing the flag later is enough to let it
        // go on.
        var ready = tables.SetUp(() => remote);
        game.Run(1);
        Assert.False(tables.isReady);

        remote = true;
        // Still short of the half second.
        game.Run(0.4);
        Assert.False(tables.isReady);
        game.WaitFor(() => ready.IsCompleted);

        Assert.Empty(game.TakeErrors());
        Assert.True(tables.isReady);
        Assert.Equal("icons/items/11", tables.itemDictionaryData.GetById("04000000").icon);
        Assert.Equal(("GiantSoldier", 3), (tables.enemyAttackHolder.Of(8).enemyName, tables.enemyAttackHolder.Of(8).listAttacks.Count));
    }
}
