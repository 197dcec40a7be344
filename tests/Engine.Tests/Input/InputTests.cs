/*
 * Feeds changes of keys, pad buttons, touches and text into DeviceFeed and checks what the
 * controls and Devices report. The changes are seen only once the test world runs a frame, so each
 * test feeds, runs frames and then looks. Several changes may be fed before one frame, and the
 * tests fix how they are spread over frames or added up.
 */
using System.Numerics;
using Engine.Input;

namespace Engine.Tests.Input;

public class InputTests
{
    static readonly Control attack = new([Key.J], []), left = new([Key.A], [PadButton.StickLeft]), right = new([Key.D], []);
    static readonly Control jump = new([Key.Space, Key.W], [PadButton.FaceDown]), back = new([Key.Escape], []);

    /// <summary>Records for each frame what the game sees of the attack key: D was pressed, U was released, h is held.</summary>
    [Theory]
    [InlineData("+", "Dh h h")]
    [InlineData("+-", "Dh U .")]
    [InlineData("+-+", "Dh U Dh")]
    [InlineData("++", "Dh h h")]
    [InlineData("-", ". . .")]
    public void Quick_press_and_release_are_seen_in_separate_frames(string changes, string seen)
    {
        using var world = new TestWorld();
        // All changes are fed before the first frame. For "+-+" they must still show as press,
        // release and press in three frames.
        foreach (var change in changes)
            if (change == '+') DeviceFeed.Press(Key.J);
            else DeviceFeed.Release(Key.J);

        // Select is lazy: the frames run one by one while string.Join reads them. Reading the
        // sequence twice would run three more.
        var frames = Enumerable.Range(0, 3).Select(_ =>
        {
            world.Run(frames: 1);
            var text = (attack.WentDown ? "D" : "") + (attack.WentUp ? "U" : "") + (attack.IsDown ? "h" : "");
            return text == "" ? "." : text;
        });

        Assert.Equal(seen, string.Join(" ", frames));
    }

    [Fact]
    public void Tap_begins_and_ends_in_separate_frames_and_drag_adds_up()
    {
        using var world = new TestWorld();
        DeviceFeed.TouchDown(0, new Vector2(10, 10));
        DeviceFeed.TouchUp(0, new Vector2(12, 10));
        world.Run(frames: 1);
        // The touch begins where the finger came down, although it has already been lifted at (12,
        // 10).
        Assert.Equal(new Touch(0, TouchPhase.Began, new Vector2(10, 10), Vector2.Zero), Assert.Single(Devices.Touches));
        world.Run(frames: 1);
        Assert.Equal(TouchPhase.Ended, Assert.Single(Devices.Touches).Phase);
        world.Run(frames: 1);
        Assert.Empty(Devices.Touches);

        DeviceFeed.TouchDown(0, Vector2.Zero);
        world.Run(frames: 1);
        DeviceFeed.TouchMove(0, new Vector2(3, 0));
        DeviceFeed.TouchMove(0, new Vector2(5, 1));
        world.Run(frames: 1);
        // Both moves fall into one frame and add up: (3, 0) and then (2, 1) make (5, 1).
        Assert.Equal(new Touch(0, TouchPhase.Moved, new Vector2(5, 1), new Vector2(5, 1)), Assert.Single(Devices.Touches));
        world.Run(frames: 1);
        Assert.Equal(TouchPhase.Held, Assert.Single(Devices.Touches).Phase);
    }

    [Fact]
    public void Control_hears_a_press_of_one_key_while_another_is_held()
    {
        using var world = new TestWorld();
        (bool WentDown, bool WentUp) Frame()
        {
            world.Run(frames: 1);
            return (jump.WentDown, jump.WentUp);
        }

        DeviceFeed.Press(Key.Space);
        Assert.Equal([(true, false), (false, false)], [Frame(), Frame()]);
        // Space already holds the control down, yet another button counts as a new press. A
        // release is reported only once the last one is up.
        DeviceFeed.Press(PadButton.FaceDown);
        Assert.Equal([(true, false), (false, false)], [Frame(), Frame()]);
        DeviceFeed.Release(Key.Space);
        Assert.Equal((false, false), Frame());
        DeviceFeed.Press(Key.W);
        Assert.Equal((true, false), Frame());
        DeviceFeed.ReleaseAll();
        Assert.Equal((false, true), Frame());
    }

    [Fact]
    public void Direction_pressed_last_counts_while_both_are_held()
    {
        using var world = new TestWorld();
        int Frame()
        {
            world.Run(frames: 1);
            // The result is 1 for right, -1 for left and 0 for neither.
            return Control.Direction(left, right);
        }

        DeviceFeed.Press(Key.D);
        Assert.Equal((1, 1), (Frame(), Frame()));
        DeviceFeed.Press(PadButton.StickLeft);
        Assert.Equal((-1, -1), (Frame(), Frame()));
        // D has been held all the while, so its direction returns when the stick is let go.
        DeviceFeed.Release(PadButton.StickLeft);
        Assert.Equal((1, 1), (Frame(), Frame()));
        // Release and press fall into the same frame, and the new direction must show without a
        // frame of 0 between.
        DeviceFeed.Release(Key.D);
        DeviceFeed.Press(Key.A);
        Assert.Equal((-1, -1), (Frame(), Frame()));
        DeviceFeed.Press(Key.D);
        Assert.Equal((1, 1), (Frame(), Frame()));
        DeviceFeed.ReleaseAll();
        Assert.Equal(0, Frame());
    }

    [Fact]
    public void Escape_that_ends_typing_does_not_also_close_the_panel()
    {
        using var world = new TestWorld();
        Devices.IsTyping = true;
        DeviceFeed.Press(Key.Escape);
        world.Run(frames: 1);
        Devices.IsTyping = false;
        world.Run(frames: 1);
        // The key is still held, but its press came during typing and is not handed on afterwards.
        Assert.Equal((true, false), (back.IsDown, back.WentDown));
        DeviceFeed.Release(Key.Escape);
        DeviceFeed.Press(Key.Escape);
        // A release and a press of the same key take two frames, so the press shows in the second.
        world.Run(frames: 2);
        Assert.True(back.WentDown);
    }

    [Fact]
    public void Device_pressed_last_counts_as_used_although_a_pad_lies_on_its_trigger()
    {
        using var world = new TestWorld();
        DeviceFeed.Press(PadButton.RightTrigger);
        world.Run(frames: 2);
        Assert.Equal(Device.Pad, Devices.LastUsed);
        // The trigger is still held down here and must not win over the newer press.
        DeviceFeed.Press(Key.J);
        world.Run(frames: 2);
        Assert.Equal(Device.Keys, Devices.LastUsed);
    }

    [Fact]
    public void Typing_triggers_no_controls()
    {
        using var world = new TestWorld();
        Devices.IsTyping = true;
        DeviceFeed.Press(Key.D);
        // The lantern takes two chars, so the text is fed by rune and not by char.
        foreach (var letter in "đ🏮".EnumerateRunes()) DeviceFeed.Type(letter);
        world.Run(frames: 1);

        // D is down but gives no direction during typing, while the input still counts as
        // activity.
        Assert.Equal((0, "đ🏮", true), (Control.Direction(left, right), Devices.Typed, Devices.AnyActivity));
    }
}
