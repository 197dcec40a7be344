using Engine;
using Engine.Objects;
using Engine.Storage;
using Game.Core;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Enemies;

namespace Game.Tests.Core.Data;

/// <summary>The game's own tables, built the way the game builds them.</summary>
public sealed class SheetDataManagerTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_configuration_is_ready_half_a_second_after_the_remote_settings()
    {
        GameContent.Open(ContentFolder.Path);
        var tables = new GameObject("Tables").Add<SheetDataManager>();
        var faults = new List<string>();
        void Hear(LogLevel level, string text, string? trace)
        {
            if (level == LogLevel.Error) faults.Add(text);
        }
        Log.Written += Hear;

        var remote = false;
        var ready = tables.SetUp(() => remote);
        Run(60);
        Assert.False(tables.isReady);

        remote = true;
        Run(25);
        Assert.False(tables.isReady);
        while (!ready.IsCompleted) Run(1);

        Log.Written -= Hear;
        Assert.Empty(faults);
        Assert.True(tables.isReady);
        Assert.Equal("icons/items/11", tables.itemDictionaryData.GetById("04000000").icon);
        Assert.Equal(3, tables.enemyAttackHolder.Of(EnemyName.GiantSoldier).listAttacks.Count);
    }

    void Run(int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            world.Frame();
            Thread.Yield();
        }
    }
}
