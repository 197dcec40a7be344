/*
 * Feeds touches and key presses to a headless arena and checks what the on-screen controls and the
 * hunter make of them. Input is followed by a short run, or given by Tap, so that steps pass in
 * which it can be read. Locks, levels and cooldowns are checked on the badge or ring of a button,
 * and locks and cooldowns on the hunter as well.
 */
using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.ScreenControls;
using Game.Shell;

namespace Game.Tests.Fight.Combat;

/// <summary>Stick, buttons, keys: all pass the same locks and rings.</summary>
public sealed class ControlTests
{
    [Fact]
    public void The_stick_follows_the_finger_and_the_hunter_the_stick()
    {
        using var arena = new Arena();
        var stick = arena.Controls.joyStick!;
        var home = stick.moveTrans.At;
        DeviceFeed.TouchDown(0, new Vector2(900, 200));   // beside all buttons: brings the stick back
        arena.Run(0.1);
        DeviceFeed.TouchUp(0, new Vector2(900, 200));
        arena.Run(0.5);

        DeviceFeed.TouchDown(1, new Vector2(200, 600));
        arena.Run(0.1);
        // A finger that has only been put down must not move the hunter; the stick counts from
        // where it lies.
        Assert.Equal(0, arena.Player.direction);

        DeviceFeed.TouchMove(1, new Vector2(202, 640));
        arena.Run(0.1);
        // 2 pixels across against 40 along the other axis is a slight lean, yet it is enough to
        // run.
        Assert.InRange(stick.HorizontalAxis, 1, 10);
        Assert.Equal(1, arena.Player.direction);

        DeviceFeed.TouchMove(1, new Vector2(20, 600));
        arena.Run(0.1);
        // The finger is 180 pixels to the left, but the axis ends at -90.
        Assert.Equal(-90, stick.HorizontalAxis);
        Assert.Equal((-1, -1), (arena.Player.direction, arena.Player.GetFacing()));

        DeviceFeed.TouchUp(1, new Vector2(20, 600));
        arena.Run(0.1);
        Assert.Equal((0, home, 0), (stick.HorizontalAxis, stick.moveTrans.At, arena.Player.direction));
    }

    [Fact]
    public void Left_handers_have_stick_and_buttons_the_other_way_round()
    {
        using var arena = new Arena();
        void Touch(float x, float y, double seconds)
        {
            DeviceFeed.TouchDown(0, new Vector2(x, y));
            arena.Run(0.1);
            DeviceFeed.TouchMove(0, new Vector2(x + 30, y));
            arena.Run(seconds);
            DeviceFeed.TouchUp(0, new Vector2(x + 30, y));
            arena.Run(0.5);
        }
        // Brings the stick back before the layout is mirrored, with a touch beside all buttons.
        Touch(900, 200, 0);
        arena.Enemy.Object.Hide();

        arena.Controls.Get<ControlsLayout>()!.Mirror();
        var start = arena.Player.Position.X;
        Touch(1100, 600, 0.4);
        Assert.True(arena.Player.Position.X > start + 1, "the stick is not on the right");
        Touch(74, 640, 0);
        Assert.True(arena.Player.Moves!.BlowBegan > 0, "the attack button is not on the left");
    }

    [Fact]
    public void A_locked_control_hears_neither_finger_nor_key()
    {
        using var arena = new Arena();
        arena.Controls.SetLockControl([ControlAction.Switch, ControlAction.Jump]);
        arena.Tap(Key.L);
        arena.Tap(Key.Space);
        Assert.Equal(PlayerController.Zeduz, arena.Player.currentCharacter);
        Assert.False(arena.Player.isAirborne);
        Assert.False(arena.Controls.controlBtns[(int)ControlAction.Jump]!.Shown);
        Assert.True(arena.Controls.lockIconObjs[(int)ControlAction.Jump]!.Object.Shown);

        // An empty list lifts both locks, so the same key now works.
        arena.Controls.SetLockControl([]);
        arena.Tap(Key.Space);
        Assert.True(arena.Player.isAirborne);
    }

    [Fact]
    public void Skills_above_the_account_level_say_when_they_open()
    {
        using var arena = new Arena();
        arena.Player.save.userSaveData.level = 1;   // the stage's hunters know everything
        // The level was written straight into the save, so this call is what makes the badges look
        // at it again.
        arena.Controls.SetLockControl([]);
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
    public void A_dash_rests_as_long_as_its_ring_turns()
    {
        using var arena = new Arena();
        var dashes = 0;
        arena.Player.onDash += _ => dashes++;
        arena.Tap(Key.K);
        arena.Run(0.5);
        // Half a second later the dash still rests. This press must be lost, not kept for later:
        // the count is still 2 after the last tap.
        arena.Tap(Key.K);
        Assert.Equal(1, dashes);

        arena.Run(arena.Player.timeColdDownDash);
        Assert.True(arena.Controls.coolDownTimers[(int)ControlAction.Dash]!.isReady);
        arena.Tap(Key.K);
        Assert.Equal(2, dashes);
    }

    [Fact]
    public void A_dash_still_rests_when_the_buttons_come_back()
    {
        using var arena = new Arena();
        var ring = arena.Controls.coolDownTimers[(int)ControlAction.Dash]!;
        arena.Tap(Key.K);
        arena.Run(0.5);

        arena.Controls.Object.Hide();
        arena.Run(0.1);
        arena.Controls.Object.Show();
        arena.Controls.SetUp();
        // Ring and hunter each tell whether the dash is ready; a SetUp that reset only one of them
        // would let the two disagree.
        Assert.Equal((false, false), (ring.isReady, arena.Player.IsCooldDownDash()));

        arena.Run(arena.Player.timeColdDownDash);
        Assert.Equal((true, true), (ring.isReady, arena.Player.IsCooldDownDash()));
    }

    [Fact]
    public void Two_digits_call_an_enemy_and_cast_nothing()
    {
        using var arena = new Arena();

        arena.Tap(Key.Digit0);
        arena.Tap(Key.Digit2);

        // 0 and 2 are read together as the number of the enemy to bring in, not as two skills.
        Assert.Equal(2, arena.Enemies[^1].id);
        Assert.False(arena.Player.Moves!.isSkilling);
    }

    /// <summary>
    /// Tenths are cut off, not rounded: 2.37 gives 2.3 and 0.09 gives 0. A whole number has no
    /// decimal.
    /// </summary>
    [Theory]
    [InlineData(2.37f, "2.3s")]
    [InlineData(2f, "2s")]
    [InlineData(0.09f, "0s")]
    public void A_rest_is_told_in_tenths(float seconds, string text)
    {
        using var arena = new Arena();
        var ring = arena.Controls.coolDownTimers[(int)ControlAction.Dash]!;
        ring.timerTmp = ring.Object.Add<Label>();

        ring.CoolDown(seconds, null);

        Assert.Equal(text, ring.timerTmp.Text);
    }

    /// <summary>
    /// The direction is stretched until it meets a box of 600 to each side and 400 up and down.
    /// (0.5, -1) reaches 400 in height first, so it is multiplied by 400 and gives (200, -400);
    /// (-1, 0.2) meets the side first and gives (-600, 120).
    /// </summary>
    [Theory]
    [InlineData(1, 0, 600, 0)]
    [InlineData(-1, 0.2f, -600, 120)]
    [InlineData(0, 1, 0, 400)]
    [InlineData(0.5f, -1, 200, -400)]
    public void The_way_sign_stays_at_the_screens_edge(float x, float y, float atX, float atY) =>
        Assert.Equal(new Vector2(atX, atY), DirectionMarker.OnEdge(new Vector2(x, y), 16 / 9f));

    [Fact]
    public void The_way_sign_leads_to_what_is_out_of_sight()
    {
        using var arena = new Arena();
        var sign = DirectionMarker.Instance!;
        sign.ShowDirection(arena.Player.Position + new Vector2(40, 0));
        Assert.True(sign.markerArrow.IsActive);

        sign.ShowDirection(arena.Player.Position + new Vector2(7, 0));   // in the picture, but not near
        Assert.False(sign.markerArrow.IsActive);
    }
}
