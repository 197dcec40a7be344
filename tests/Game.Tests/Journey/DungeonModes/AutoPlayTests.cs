/*
 * Freezes an invulnerable goblin in an arena, starts autoplay against it and follows the distance
 * between hunter and goblin, which shows when the hunter gives up a place and returns.
 */
using Engine.Objects;
using Game.Journey.DungeonModes.AutoPlay;
using Game.Tests.Fight.Combat;

namespace Game.Tests.Journey.DungeonModes;

/// <summary>Hunters who play by themselves.</summary>
public sealed class AutoPlayTests
{
    [Fact]
    public void Who_strikes_in_vain_for_ten_seconds_tries_it_from_elsewhere()
    {
        using var arena = new Arena();
        var goblin = arena.Enemy;
        Assert.True(arena.RunUntil(() => !goblin.isFreezeUpdate, 5));
        goblin.SetFreeze(true);
        goblin.isVulnerable = false;
        new GameObject("AutoPlay").Add(new PlayerDungeonBehaviorController()).StartAuto();
        PlayerDungeonBehaviorController.Instance!.IncreaseEnemy(goblin);

        float Away() => Math.Abs(arena.Player.Position.X - goblin.Position.X);
        Assert.True(arena.RunUntil(() => Away() < 3, 5));
        // Staying for 8 seconds and leaving within 8 more puts the change of place 8 to 16 seconds
        // after closing in.
        Assert.False(arena.RunUntil(() => Away() > 8, 8));
        Assert.True(arena.RunUntil(() => Away() > 8, 8));
        Assert.True(arena.RunUntil(() => Away() < 6, 8), "they do not come back");
    }
}
