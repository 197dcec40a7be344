/*
 * Checks that Presence takes a long gap between two updates for sleep, and that components are
 * told of one pause and its end.
 */
using Desktop;
using Engine;
using Engine.Objects;

namespace Window.Tests;

public sealed class PresenceTests
{
    sealed class Fight : Component
    {
        public List<bool> Pauses { get; } = [];
        protected override void OnPaused(bool paused) => Pauses.Add(paused);
    }

    [Fact]
    public void Game_pauses_once_after_the_machine_slept()
    {
        using var world = new World();
        var fight = new GameObject("Fight").Add<Fight>();
        var presence = new Presence(world);
        presence.Update(focused: true, minimised: false);
        Assert.Empty(fight.Pauses);
        // Stands for the sleep: no update arrives for 3.1 seconds.
        Thread.Sleep(3100);
        presence.Update(focused: true, minimised: false);
        Assert.Equal([true, false], fight.Pauses);
    }
}
