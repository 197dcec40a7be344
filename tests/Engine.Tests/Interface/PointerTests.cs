using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Engine.Tests.Interface;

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
    public void A_click_is_a_press_and_a_release_on_the_same_element()
    {
        world.Button("Left", x: -200);
        world.Button("Right", x: 200);

        world.Tap("Left");
        Assert.Equal("Left.press Left.click Left.release", world.Read());

        world.Press(world.PixelOf("Left"));
        world.Move(world.PixelOf("Right"));
        Assert.Equal("Left.press Left.release", world.Read());
        world.Lift(world.PixelOf("Right"));
        Assert.Equal("", world.Read());
    }

    [Fact]
    public void Two_taps_between_two_frames_are_two_clicks()
    {
        world.Button("Attack");
        var pixel = world.PixelOf("Attack");

        for (var i = 0; i < 2; i++)
        {
            DeviceFeed.TouchDown(0, pixel);
            DeviceFeed.TouchUp(0, pixel);
        }
        world.Run(6);

        Assert.Equal(2, world.Diary.Count(line => line == "Attack.click"));
    }

    [Fact]
    public void A_double_click_does_not_press_what_its_first_half_has_brought_up()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        var (door, room) = (world.Button("Door"), world.Button("Room"));
        room.Object.Hide();
        door.Clicked += () => { door.Object.Hide(); room.Object.Show(); };
        var pixel = world.PixelOf("Door");
        for (var click = 0; click < 3; click++)
        {
            if (click == 2) world.Run(30);   // this one is meant
            world.Press(pixel);
            world.Lift(pixel);
            Assert.Equal(click == 2, world.Read().Contains("Room.click"));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_double_click_does_not_mean_what_its_first_half_has_made_of_the_button(bool byKey)
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        var list = world.Button("First");
        list.Clicked += Taps.Renew;   // the next one has closed up
        world.Run(30);
        if (byKey) Selection.Select(list.Object);
        for (var click = 0; click < 3; click++)
        {
            if (click == 2) world.Run(30);   // this one is meant
            if (byKey) world.Strike(Key.Enter);
            else world.Tap("First");
            Assert.Equal(click != 1, world.Read().Contains("First.click"));
        }
    }

    [Fact]
    public void Whoever_taps_on_does_not_buy_what_comes_up_under_the_finger()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        var free = world.Button("Free");
        var dear = world.Button("Dear");
        dear.Costs = true;
        dear.Object.Hide();
        free.Clicked += () => { free.Object.Hide(); dear.Object.Show(); };
        var pixel = world.PixelOf("Free");
        int Bought(int taps)
        {
            world.Diary.Clear();
            for (var tap = 0; tap < taps; tap++)
            {
                world.Press(pixel);
                world.Lift(pixel);
                world.Run(20);
            }
            return world.Diary.Count(static line => line == "Dear.click");
        }

        Assert.Equal(0, Bought(6));
        world.Run(40);
        Assert.Equal(3, Bought(3));   // these were meant, all of them
        (dear.Costs, dear.Costs) = (false, true);   // it was free for once
        Assert.Equal(0, Bought(3));
    }

    [Fact]
    public void Two_fingers_on_one_button_pay_once_for_what_it_opens()
    {
        var pay = world.Button("Pay");
        var curtain = world.Rect("Curtain", width: 1920, height: 1080).Object;
        curtain.Add<Cover>();
        curtain.Hide();
        pay.Clicked += () => curtain.Show();

        DeviceFeed.TouchDown(1, world.PixelOf("Pay"));
        DeviceFeed.TouchDown(2, world.PixelOf("Pay"));
        world.Run(1);
        DeviceFeed.TouchUp(2, world.PixelOf("Pay"));
        DeviceFeed.TouchUp(1, world.PixelOf("Pay"));
        world.Run(3);
        Assert.Single(world.Diary, "Pay.click");
    }

    [Fact]
    public void Two_fingers_hold_two_buttons()
    {
        world.Button("Move", x: -200);
        world.Button("Attack", x: 200);

        DeviceFeed.TouchDown(1, world.PixelOf("Move"));
        DeviceFeed.TouchDown(2, world.PixelOf("Attack"));
        world.Run(1);
        DeviceFeed.TouchUp(2, world.PixelOf("Attack"));
        world.Run(1);

        Assert.Equal("Move.press Attack.press Attack.click Attack.release", world.Read());
    }

    [Fact]
    public void Only_the_topmost_element_is_pressed_and_a_cover_lets_nothing_through()
    {
        world.Button("Under");
        var cover = world.Rect("Shade", width: 1920, height: 1080).Object;
        cover.Add<Cover>();
        world.Button("Over", x: 300);

        world.Tap("Under");
        Assert.Equal("", world.Read());

        world.Canvas.Find("Under")!.Add<OwnOrder>().order = 5;
        world.Tap("Under");
        world.Tap("Over");
        Assert.Equal("Under.press Under.click Under.release Over.press Over.click Over.release", world.Read());
    }

    [Fact]
    public void A_button_that_is_not_clickable_says_so_and_a_paused_game_still_hears_clicks()
    {
        var button = world.Button("Buy");
        Clock.Scale = 0;

        button.Clickable = false;
        world.Tap("Buy");
        button.Clickable = true;
        world.Tap("Buy");

        Assert.Equal("Buy.denied Buy.press Buy.click Buy.release", world.Read());
    }

    [Fact]
    public void A_held_button_that_is_hidden_lets_go_and_is_not_clicked()
    {
        var button = world.Button("Attack");
        var pixel = world.PixelOf("Attack");

        world.Press(pixel);
        button.Object.Hide();
        world.Lift(pixel);

        Assert.Equal("Attack.press Attack.release", world.Read());
    }

    [Fact]
    public void A_button_that_is_let_go_while_its_sheet_leaves_is_not_clicked()
    {
        var buy = world.Button("Buy");
        world.Press(world.PixelOf("Buy"));
        buy.Object.Parent!.Add<Deaf>();
        world.Lift(world.PixelOf("Buy"));
        Assert.Equal("Buy.press Buy.release", world.Read());
    }

    [Fact]
    public void Templates_name_the_operations_that_a_button_runs()
    {
        var shop = world.Rect("Shop").Object;
        var till = shop.Add<Till>();
        var other = world.Rect("Other").Object.Add<Till>();
        var button = world.Button("Pay", shop);

        button.click = "Fail; Pay(5); Pay; Other.Pay(7)";
        button.Click();

        Assert.Equal((6, 7), (till.sum, other.sum));
    }

    [Fact]
    public void A_hovering_mouse_only_lights_a_button()
    {
        var button = world.Button("Play");

        DeviceFeed.Point(world.PixelOf("Play"));
        world.Run(12);
        Assert.True(button.IsHovered);
        Assert.Equal("", world.Read());

        world.Strike(Key.Left);   // keys take over, and the mouse only lies there
        world.Run(12);
        Assert.False(button.IsHovered);
        DeviceFeed.Point(world.PixelOf("Play") + Vector2.One);
        world.Run(12);
        Assert.True(button.IsHovered);

        DeviceFeed.Point(Vector2.Zero);
        world.Run(12);
        Assert.False(button.IsHovered);
    }
}
