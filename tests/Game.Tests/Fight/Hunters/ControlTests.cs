/*
 * Feeds touches and keys into the game and checks that the hunter, the buttons, the cooldown rings
 * and the direction marker respond alike. Touches go through DeviceFeed with the number of a
 * finger: finger 0 mostly just brings up the touch controls, finger 1 moves the stick. After each
 * input the arena has to run for a moment before the result is read, because the controls take it
 * up in a frame. Locks take effect through SetLockControl, which the tests call again after each
 * change of list or level.
 */
using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Hud;
using Game.Fight.Hunters.ScreenControls;
using Game.Shell;

namespace Game.Tests.Fight.Hunters;

/// <summary>Stick, buttons and keys obey the same locks and cooldowns.</summary>
public sealed class ControlTests
{
    [Fact]
    public void Hunter_runs_where_the_touch_stick_is_pushed()
    {
        using var arena = new Arena();
        var stick = arena.Controls.joyStick!;
        var home = stick.moveTrans.At;
        DeviceFeed.TouchDown(0, new Vector2(900, 200));   // a touch beside all buttons shows the stick again
        arena.Run(0.1);
        DeviceFeed.TouchUp(0, new Vector2(900, 200));
        arena.Run(0.5);

        // Putting the finger down gives no direction yet; the stick measures from where the finger
        // landed.
        DeviceFeed.TouchDown(1, new Vector2(200, 600));
        arena.Run(0.1);
        Assert.Equal(0, arena.Player.direction);

        // Only 2 of the movement is sideways and 40 is across it, yet this small share is enough
        // to run right.
        DeviceFeed.TouchMove(1, new Vector2(202, 640));
        arena.Run(0.1);
        Assert.InRange(stick.HorizontalAxis, 1, 10);
        Assert.Equal(1, arena.Player.direction);

        // The finger is now 180 left of where it landed, but the axis stops at -90.
        DeviceFeed.TouchMove(1, new Vector2(20, 600));
        arena.Run(0.1);
        Assert.Equal(-90, stick.HorizontalAxis);
        Assert.Equal((-1, -1), (arena.Player.direction, arena.Player.GetFacing()));

        DeviceFeed.TouchUp(1, new Vector2(20, 600));
        arena.Run(0.1);
        Assert.Equal((0, home, 0), (stick.HorizontalAxis, stick.moveTrans.At, arena.Player.direction));
    }

    [Fact]
    public void First_touch_of_a_stage_that_was_opened_by_touch_moves_the_stick()
    {
        using var arena = new Arena();
        DeviceFeed.TouchDown(0, new Vector2(900, 200));
        arena.Run(0.1);
        DeviceFeed.TouchUp(0, new Vector2(900, 200));
        // Kept to tell the new controls from the old ones. Without this wait, the touch could go
        // to the stage that is being left.
        var before = arena.Controls;
        HeadlessGame.Open("Sandbox");
        arena.WaitFor(() => arena.Controls != before && arena.Player.IsReady);
        // The stick must be visible before any touch in the new stage, as the last input was a
        // touch.
        Assert.Equal(1, arena.Controls.joyStick!.Get<FadeGroup>()!.alpha);

        Push(arena);

        Assert.Equal(1, arena.Player.direction);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Stick_follows_a_finger_that_was_put_down_before_or_during_a_pause(bool isBefore)
    {
        using var arena = new Arena();
        DeviceFeed.TouchDown(0, new Vector2(900, 200));   // a touch beside all buttons shows the stick
        arena.Run(0.1);
        DeviceFeed.TouchUp(0, new Vector2(900, 200));
        arena.Run(0.5);

        if (isBefore) Push(arena);
        // Hiding the controls stands for the pause. The finger lands before or during it and stays
        // down beyond its end.
        arena.Controls.Object.Hide();
        arena.Run(0.1);
        if (!isBefore) Push(arena);
        arena.Controls.Object.Show();
        arena.Run(0.1);
        Assert.Equal(1, arena.Player.direction);

        DeviceFeed.TouchUp(1, new Vector2(240, 600));
        arena.Run(0.1);
        Assert.Equal(0, arena.Player.direction);
    }

    /// <summary>Puts a finger on the area of the stick and moves it to the right.</summary>
    static void Push(Arena arena)
    {
        // The arena runs before the move, so the stick first takes the landing point as its
        // centre. The finger stays down afterwards; a caller that needs the stick released lifts
        // finger 1 itself.
        DeviceFeed.TouchDown(1, new Vector2(200, 600));
        arena.Run(0.1);
        DeviceFeed.TouchMove(1, new Vector2(240, 600));
        arena.Run(0.1);
    }

    [Fact]
    public void Mirrored_layout_swaps_the_sides_of_stick_and_buttons()
    {
        using var arena = new Arena();
        // Puts a finger down, drags it 30 to the right, holds it there for the given time and
        // lifts it. The same gesture can thus push the stick or press a button.
        void Touch(float x, float y, double seconds)
        {
            DeviceFeed.TouchDown(0, new Vector2(x, y));
            arena.Run(0.1);
            DeviceFeed.TouchMove(0, new Vector2(x + 30, y));
            arena.Run(seconds);
            DeviceFeed.TouchUp(0, new Vector2(x + 30, y));
            arena.Run(0.5);
        }
        // Only switches to the touch controls, before the layout is mirrored.
        Touch(900, 200, 0);
        arena.Enemy.Object.Hide();

        arena.Controls.Get<ControlsLayout>()!.Mirror();
        var start = arena.Player.Position.X;
        Touch(1100, 600, 0.4);
        Assert.True(arena.Player.Position.X > start + 1, "the stick is not on the right");
        Touch(74, 640, 0);
        // AttackBegan is still 0 as long as no attack has started.
        Assert.True(arena.Player.Moves!.AttackBegan > 0, "the attack button is not on the left");
    }

    [Fact]
    public void Locked_control_ignores_its_key_and_hides_its_button()
    {
        using var arena = new Arena();
        arena.Controls.SetLockControl([ControlAction.Switch, ControlAction.Jump]);
        arena.Tap(Key.L);
        arena.Tap(Key.Space);
        Assert.Equal(PlayerController.Zeduz, arena.Player.currentCharacter);
        Assert.False(arena.Player.isAirborne);
        Assert.False(arena.Controls.controlBtns[(int)ControlAction.Jump]!.Shown);
        Assert.True(arena.Controls.lockIconObjs[(int)ControlAction.Jump]!.Object.Shown);

        // The list replaces the one set before, so an empty one releases both controls.
        arena.Controls.SetLockControl([]);
        arena.Tap(Key.Space);
        Assert.True(arena.Player.isAirborne);
    }

    [Fact]
    public void Locked_skill_shows_the_level_that_unlocks_it()
    {
        using var arena = new Arena();
        arena.Player.save.userSaveData.level = 1;   // the sandbox starts with all skills
        // Has to follow the change of level, as the badges are brought up to date here.
        arena.Controls.SetLockControl([]);
        // The list starts at zero, so index 1 belongs to Skill2.
        var needed = arena.Player.Moves!.listSkills[1].unlockLevel;
        var badge = arena.Controls.lockIconObjs[(int)ControlAction.Skill2]!;
        Assert.True(badge.Object.Shown);
        Assert.Equal("Lv " + needed, badge.lockText!.Text);

        arena.Player.save.userSaveData.level = needed;
        arena.Controls.SetLockControl([]);
        Assert.False(badge.Object.Shown);
        Assert.True(arena.Controls.listImages[(int)ControlAction.Skill2]!.Object.Shown);
    }

    [Fact]
    public void Dash_is_ready_again_when_its_ring_is_full()
    {
        using var arena = new Arena();
        var dashes = 0;
        arena.Player.onDash += _ => dashes++;
        arena.Tap(Key.K);
        arena.Run(0.5);
        // Half a second is less than the cooldown, so this press must not count as a dash.
        arena.Tap(Key.K);
        Assert.Equal(1, dashes);

        arena.Run(arena.Player.timeColdDownDash);
        Assert.True(arena.Controls.coolDownTimers[(int)ControlAction.Dash]!.isReady);
        arena.Tap(Key.K);
        Assert.Equal(2, dashes);
    }

    [Fact]
    public void Cooldown_of_a_dash_continues_while_the_buttons_are_hidden()
    {
        using var arena = new Arena();
        var ring = arena.Controls.coolDownTimers[(int)ControlAction.Dash]!;
        arena.Tap(Key.K);
        arena.Run(0.5);

        arena.Controls.Object.Hide();
        arena.Run(0.1);
        arena.Controls.Object.Show();
        // Setting up the controls again must not make the ring ready early. Ring and hunter are
        // compared together, since a button that disagrees with the hunter would mislead the
        // player.
        arena.Controls.SetUp();
        Assert.Equal((false, false), (ring.isReady, arena.Player.IsCooldDownDash()));

        arena.Run(arena.Player.timeColdDownDash);
        Assert.Equal((true, true), (ring.isReady, arena.Player.IsCooldDownDash()));
    }

    [Fact]
    public void Two_digits_spawn_an_enemy_and_cast_no_skill()
    {
        using var arena = new Arena();

        arena.Tap(Key.Digit0);
        arena.Tap(Key.Digit2);

        // The digits form one number: 0 and 2 give the enemy with id 2.
        Assert.Equal(2, arena.Enemies[^1].id);
        Assert.False(arena.Player.Moves!.isSkilling);
    }

    /// <summary>
    /// Tenths are cut off and not rounded, so 2.37 gives 2.3 and not 2.4. A tenth of zero is left
    /// out: 2 gives "2s" and 0.09 gives "0s".
    /// </summary>
    [Theory]
    [InlineData(2.37f, "2.3s")]
    [InlineData(2f, "2s")]
    [InlineData(0.09f, "0s")]
    public void Cooldown_is_shown_in_tenths_of_a_second(float seconds, string text)
    {
        using var arena = new Arena();
        var ring = arena.Controls.coolDownTimers[(int)ControlAction.Dash]!;
        // Gives the ring a label of its own, so that there is a text to read.
        ring.timerTmp = ring.Object.Add<Label>();

        ring.CoolDown(seconds, null);

        Assert.Equal(text, ring.timerTmp.Text);
    }

    /// <summary>
    /// The direction is stretched until it meets the nearer limit, 600 sideways or 400 up and down.
    /// (-1, 0.2) is stretched by 600 to (-600, 120), and (0.5, -1) by 400 to (200, -400), since 600
    /// would leave the screen at the bottom.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 600, 0)]
    [InlineData(-1, 0.2f, -600, 120)]
    [InlineData(0, 1, 0, 400)]
    [InlineData(0.5f, -1, 200, -400)]
    public void Direction_marker_stays_at_the_edge_of_the_screen(float x, float y, float atX, float atY) =>
        Assert.Equal(new Vector2(atX, atY), DirectionMarker.OnEdge(new Vector2(x, y), 16 / 9f));

    [Fact]
    public void Direction_marker_appears_only_for_places_outside_the_screen()
    {
        using var arena = new Arena();
        var marker = DirectionMarker.Instance!;
        marker.ShowDirection(arena.Player.Position + new Vector2(40, 0));
        Assert.True(marker.markerArrow.IsActive);

        marker.ShowDirection(arena.Player.Position + new Vector2(7, 0));   // on the screen, but not near
        Assert.False(marker.markerArrow.IsActive);
    }
}
