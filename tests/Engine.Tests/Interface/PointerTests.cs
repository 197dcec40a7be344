/*
 * Checks how touches, mouse and keys become presses, clicks and releases of buttons, and when a
 * press is ignored to protect the player. Tests feed gestures through InterfaceWorld, or through
 * DeviceFeed where several fingers or several events in a frame matter, and compare the diary.
 * Read empties the diary, so each comparison covers only what happened since the last one. Tests
 * about double clicks tie the real time to the frame count, which makes 60 frames exactly one
 * second.
 */
using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Engine.Tests.Interface;

/// <summary>
/// Target for the methods that a button calls by name; the sum shows which calls arrived and with
/// what argument.
/// </summary>
public sealed class Till : Component
{
    public int sum;
    public void Pay(int coins = 1) => sum += coins;
    public void Fail() => throw new InvalidOperationException("empty");
}

public sealed class PointerTests : IDisposable
{
    readonly InterfaceWorld world = new();

    public void Dispose() => world.Dispose();

    [Fact]
    public void Click_needs_press_and_release_on_the_same_element()
    {
        world.Button("Left", x: -200);
        world.Button("Right", x: 200);

        world.Tap("Left");
        // The click is reported before the release that caused it.
        Assert.Equal("Left.press Left.click Left.release", world.Read());

        world.Press(world.PixelOf("Left"));
        world.Move(world.PixelOf("Right"));
        // Leaving the button releases it at once, without a click; lifting over the other button
        // then does nothing, because the press did not begin there.
        Assert.Equal("Left.press Left.release", world.Read());
        world.Lift(world.PixelOf("Right"));
        Assert.Equal("", world.Read());
    }

    [Fact]
    public void Two_taps_within_a_frame_are_two_clicks()
    {
        world.Button("Attack");
        var pixel = world.PixelOf("Attack");

        for (var i = 0; i < 2; i++)
        {
            DeviceFeed.TouchDown(0, pixel);
            DeviceFeed.TouchUp(0, pixel);
        }
        // Both taps wait in the feed before any frame runs. The extra frames leave room to handle
        // them one after another, so neither may be merged or lost.
        world.Run(6);

        Assert.Equal(2, world.Diary.Count(line => line == "Attack.click"));
    }

    [Fact]
    public void Double_click_does_not_press_a_button_that_its_first_click_has_shown()
    {
        // Each frame now counts as 1/60 second, so the pauses below do not depend on the speed of
        // the machine.
        Clock.RealTime = static () => Clock.Frames / 60.0;
        var (door, room) = (world.Button("Door"), world.Button("Room"));
        room.Object.Hide();
        door.Clicked += () => { door.Object.Hide(); room.Object.Show(); };
        // Both buttons lie at the centre, so this pixel hits whichever is visible.
        var pixel = world.PixelOf("Door");
        for (var click = 0; click < 3; click++)
        {
            if (click == 2) world.Run(30);   // the player means this click
            world.Press(pixel);
            world.Lift(pixel);
            // Click 0 opens the door and click 1 follows at once, so it must not reach the room.
            // Only click 2, half a second later, may.
            Assert.Equal(click == 2, world.Read().Contains("Room.click"));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Double_click_ignores_a_button_that_its_first_click_has_changed(bool byKey)
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        var list = world.Button("First");
        // The button stays in place and visible, so only this call tells the filter that the next
        // press would mean something else.
        list.Clicked += PressFilter.MeaningChanged;   // as if another entry had taken its place
        world.Run(30);
        if (byKey) Selection.Select(list.Object);
        for (var click = 0; click < 3; click++)
        {
            if (click == 2) world.Run(30);   // the player means this click
            if (byKey) world.PressKey(Key.Enter);
            else world.Tap("First");
            Assert.Equal(click != 1, world.Read().Contains("First.click"));
        }
    }

    [Fact]
    public void Double_click_pays_once_even_if_its_first_press_was_held()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        var dear = world.Button("Dear");
        // Marks the click as a payment, which is guarded more strictly than an ordinary one.
        dear.Costs = true;
        // Lets the new price stand for a second, since a price that has just appeared is not paid.
        world.Run(60);

        world.Press(world.PixelOf("Dear"));
        world.Run(60);
        world.Lift(world.PixelOf("Dear"));
        world.Tap("Dear");
        // The second tap starts a second after the first press but right after its release, so the
        // guard has to count from the release.
        Assert.Equal(1, world.Diary.Count(static line => line == "Dear.click"));

        world.Run(60);
        world.Tap("Dear");
        Assert.Equal(2, world.Diary.Count(static line => line == "Dear.click"));
    }

    [Fact]
    public void Repeated_taps_do_not_buy_what_appears_under_the_finger()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        var free = world.Button("Free");
        var dear = world.Button("Dear");
        dear.Costs = true;
        dear.Object.Hide();
        // The first tap swaps the free button for the one with a price, at the same spot.
        free.Clicked += () => { free.Object.Hide(); dear.Object.Show(); };
        var pixel = world.PixelOf("Free");
        // Returns how many of these taps paid. A tap takes two frames plus the pause, so by
        // default one comes every 32 frames, about half a second.
        int Bought(int taps, int pause = 30)
        {
            // Earlier purchases must not be counted again.
            world.Diary.Clear();
            for (var tap = 0; tap < taps; tap++)
            {
                world.Press(pixel);
                world.Lift(pixel);
                world.Run(pause);
            }
            return world.Diary.Count(static line => line == "Dear.click");
        }

        // The first tap takes the free offer, and the other five continue its rhythm, so none of
        // them pays.
        Assert.Equal(0, Bought(6));
        // With the pause of the last tap this makes 70 frames without a touch, enough to end the
        // series; from then on taps at the same pace do pay.
        world.Run(40);
        Assert.Equal(3, Bought(3));   // the player means all of these
        (dear.Costs, dear.Costs) = (false, true);   // it is free for a moment, then costs again
        Assert.Equal(0, Bought(3));

        world.Run(40);
        Assert.Equal(1, Bought(1));
        dear.Object.Hide();
        dear.Object.Show();
        Assert.Equal(0, Bought(2));   // the player may still be skipping an animation
        // Three taps after the reappearance are ignored, two in the call before and one in this,
        // and the remaining two pay.
        Assert.Equal(2, Bought(3));   // the player goes on buying

        dear.Object.Hide();
        dear.Object.Show();
        Assert.Equal(0, Bought(3, pause: 40));   // also if the player taps calmly
        Assert.Equal(2, Bought(2, pause: 40));
    }

    [Fact]
    public void Two_fingers_on_one_button_click_it_once()
    {
        var pay = world.Button("Pay");
        var curtain = world.Rect("Curtain", width: 1920, height: 1080).Object;
        curtain.Add<InputBlocker>();
        curtain.Hide();
        // The click covers the button while the other finger is still to be handled, so that
        // finger must neither click again nor get stuck.
        pay.Clicked += () => curtain.Show();

        DeviceFeed.TouchDown(1, world.PixelOf("Pay"));
        DeviceFeed.TouchDown(2, world.PixelOf("Pay"));
        world.Run(1);
        DeviceFeed.TouchUp(2, world.PixelOf("Pay"));
        // Both lifts are fed before the next frame, so they arrive together.
        DeviceFeed.TouchUp(1, world.PixelOf("Pay"));
        world.Run(3);
        // Other entries may be in the diary; only the click must occur exactly once.
        Assert.Single(world.Diary, "Pay.click");
    }

    [Fact]
    public void Price_covered_while_pressed_is_not_paid()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        world.Button("Pay").Costs = true;
        var popup = world.Rect("Popup", width: 1920, height: 1080).Object;
        popup.Add<InputBlocker>();
        popup.Hide();
        world.Run(60);   // a price that has just appeared would not be paid anyway

        world.Press(world.PixelOf("Pay"));
        // The popup was created after the button, so it lies above it and takes its place under
        // the finger.
        popup.Show();
        world.Lift(world.PixelOf("Pay"));
        Assert.Equal("Pay.press Pay.release", world.Read());
    }

    [Fact]
    public void Button_held_while_the_window_loses_the_focus_is_released_without_a_click()
    {
        world.Button("Buy");
        world.Press(world.PixelOf("Buy"));
        DeviceFeed.ReleaseAll();
        world.Run(2);
        Assert.Equal("Buy.press Buy.release", world.Read());
        world.Tap("Buy");
        // A normal tap works again, so the lost finger has left no press behind.
        Assert.Equal("Buy.press Buy.click Buy.release", world.Read());
    }

    [Fact]
    public void Two_fingers_can_hold_two_buttons()
    {
        world.Button("Move", x: -200);
        world.Button("Attack", x: 200);

        DeviceFeed.TouchDown(1, world.PixelOf("Move"));
        DeviceFeed.TouchDown(2, world.PixelOf("Attack"));
        world.Run(1);
        DeviceFeed.TouchUp(2, world.PixelOf("Attack"));
        world.Run(1);

        // Lifting finger 2 clicks only its own button; Move is still held and reports no release.
        Assert.Equal("Move.press Attack.press Attack.click Attack.release", world.Read());
    }

    [Fact]
    public void Only_the_topmost_element_is_pressed_and_covers_block_the_rest()
    {
        world.Button("Under");
        var cover = world.Rect("Shade", width: 1920, height: 1080).Object;
        cover.Add<InputBlocker>();
        // Later siblings lie on top: the shade covers Under, but Over comes after the shade and
        // stays reachable.
        world.Button("Over", x: 300);

        world.Tap("Under");
        Assert.Equal("", world.Read());

        // A higher order lifts the button above the shade without moving it in the tree.
        world.Canvas.Find("Under")!.Add<OwnOrder>().order = 5;
        world.Tap("Under");
        world.Tap("Over");
        Assert.Equal("Under.press Under.click Under.release Over.press Over.click Over.release", world.Read());
    }

    [Fact]
    public void Disabled_button_reports_denied_clicks_also_in_a_paused_game()
    {
        var button = world.Button("Buy");
        // With the scale at 0 the game time stands still, and buttons must still respond.
        Clock.Scale = 0;

        button.Clickable = false;
        world.Tap("Buy");
        button.Clickable = true;
        world.Tap("Buy");

        // The disabled tap leaves a single entry, with no press or release around it.
        Assert.Equal("Buy.denied Buy.press Buy.click Buy.release", world.Read());
    }

    [Fact]
    public void Button_hidden_while_held_is_released_without_a_click()
    {
        var button = world.Button("Attack");
        // Taken before the button is hidden, so the finger is lifted exactly where it went down.
        var pixel = world.PixelOf("Attack");

        world.Press(pixel);
        button.Object.Hide();
        world.Lift(pixel);

        Assert.Equal("Attack.press Attack.release", world.Read());
    }

    [Fact]
    public void Button_released_while_its_panel_closes_is_not_clicked()
    {
        var buy = world.Button("Buy");
        world.Press(world.PixelOf("Buy"));
        // The parent is the canvas here, so input is disabled from above while the button itself
        // stays visible and unchanged.
        buy.Object.Parent!.Add<InputDisabled>();
        world.Lift(world.PixelOf("Buy"));
        Assert.Equal("Buy.press Buy.release", world.Read());
    }

    [Fact]
    public void Button_runs_the_methods_that_its_template_names()
    {
        var shop = world.Rect("Shop").Object;
        var till = shop.Add<Till>();
        var other = world.Rect("Other").Object.Add<Till>();
        var button = world.Button("Pay", shop);

        // Covers a method that throws, an argument, the default argument and a named object. A
        // bare name is found on the shop, the button's parent. The exception must not stop the
        // calls after it, so the shop's till gets 5 + 1 = 6 and the other 7.
        button.click = "Fail; Pay(5); Pay; Other.Pay(7)";
        button.Click();

        Assert.Equal((6, 7), (till.sum, other.sum));
    }

    [Fact]
    public void Hovering_mouse_only_highlights_a_button()
    {
        var button = world.Button("Play");

        DeviceFeed.Point(world.PixelOf("Play"));
        world.Run(12);
        Assert.True(button.IsHovered);
        Assert.Equal("", world.Read());

        world.PressKey(Key.Left);   // the keys take over, and the mouse only rests there
        world.Run(12);
        Assert.False(button.IsHovered);
        // One pixel is enough to show that the mouse is in use again; it was over the button all
        // along.
        DeviceFeed.Point(world.PixelOf("Play") + Vector2.One);
        world.Run(12);
        Assert.True(button.IsHovered);

        // The corner of the window is far from the button, which spans 50 pixels around the
        // centre.
        DeviceFeed.Point(Vector2.Zero);
        world.Run(12);
        Assert.False(button.IsHovered);
    }
}
