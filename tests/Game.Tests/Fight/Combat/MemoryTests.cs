using Engine.Drawing;
using Engine.Time;
using Game.Journey.Dungeon.Cards;

namespace Game.Tests.Fight.Combat;

/// <summary>Fights must not allocate memory, because collecting garbage would interrupt them.</summary>
public sealed class MemoryTests
{
    [Theory]
    [InlineData]
    [InlineData(1, 5, 8, 11, 12, 13, 16, 17, 18, 26, 27, 28)]
    public void Fight_allocates_nothing_once_everything_has_been_used(params int[] cards)
    {
#if DEBUG
        Assert.Skip("unoptimized code makes an object for each wait");
#endif
        const int QuietFrames = 600;
        const int MaxFrames = 100_000;   // the runtime optimizes a rare move only after 30 turns, and until then it may allocate
        using var arena = new Arena();
        foreach (var kind in (string[])["GoblinArcher", "GoblinAssassin", "GiantSoldier", "GiantArcher"]) arena.Spawn(kind, away: 5);
        if (cards.Length > 0) arena.Player.GetBuffHandler().SetUp([.. cards.Select(static id => new BuffData(BuffPool.GetByID(id)!, BuffPool.MaxLevel))]);
        var picture = new DrawList();

        var quietFor = 0;
        for (var frame = 0; frame < MaxFrames && quietFor < QuietFrames; frame++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            Fight(arena);
            arena.World.Frame();
            arena.World.Draw(picture, 1280, 720);
            quietFor = GC.GetAllocatedBytesForCurrentThread() == before ? quietFor + 1 : 0;
        }
        Assert.True(quietFor == QuietFrames,
            "something still allocates; check lambdas as well: what they capture is allocated where its block begins, even if they never run");
    }

    /// <summary>Both hunters use all their moves, and no fighter dies.</summary>
    static void Fight(Arena arena)
    {
        var hunters = arena.Player;
        hunters.currentHp = hunters.cInfo.hp;
        foreach (var enemy in arena.Enemies) enemy.currentHp = enemy.cInfo.hp;
        if (Clock.Frames % 12 == 0) hunters.Attack();
        if (Clock.Frames % 100 == 0) hunters.Skill((int)(Clock.Frames / 100 % 3));
        else if (hunters.IsCooldDownDash()) hunters.Dash();
        else if (hunters.SecondsToSwap == 0) hunters.ChangeCharacter();
    }
}
