using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Time;

namespace Engine.Tests.Interface;

public sealed class ControlTests : IDisposable
{
    readonly InterfaceWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>A window of 400 x 300 onto a column of ten buttons, each 100 high.</summary>
    ScrollView List()
    {
        var view = world.Rect("View", width: 400, height: 300).Object.Add<ScrollView>();
        view.Object.Add<ClipWindow>();
        var content = world.Rect("Content", view.Object, width: 400);
        (content.Dock, content.Fit) = (Dock.Top, Fit.Height);
        content.Object.Add<Column>();
        for (var i = 0; i < 10; i++) world.Button($"Row {i}", content.Object);
        view.Content = content;
        return view;
    }

    [Fact]
    public void A_list_follows_the_finger_glides_on_and_comes_back_from_beyond_its_end()
    {
        Clock.Scale = 0;
        var view = List();
        Assert.Equal(1, view.ScrollPosition.Y);

        var pixel = world.PixelOf("Row 1");
        world.Press(pixel);
        for (var i = 1; i <= 10; i++) world.Move(pixel - new Vector2(0, i * 14));
        var dragged = view.ScrollPosition.Y;
        world.Lift(pixel - new Vector2(0, 140));
        Assert.Equal("Row 1.press Row 1.release", world.Read());
        Assert.Equal(1 - 126 / 700f, dragged, 0.001f);   // a trembling press does not move it

        world.Run(150);
        var end = view.ScrollPosition;
        world.Run(10);
        Assert.True(end.Y < dragged - 0.05f && end == view.ScrollPosition);

        view.ScrollPosition = Vector2.One;
        world.Press(pixel);
        world.Move(pixel + new Vector2(0, 100));
        Assert.True(view.ScrollPosition.Y > 1.02f);
        world.Lift(pixel + new Vector2(0, 100));
        world.Run(90);
        Assert.Equal(1, view.ScrollPosition.Y, 0.001f);
    }

    [Fact]
    public void A_list_that_has_become_short_begins_at_its_top()
    {
        var view = List();
        var top = view.Content!.At;
        view.ScrollPosition = Vector2.Zero;
        for (var i = 2; i < 10; i++) view.Content.Object.Child(i).Hide();   // another page of a bag, say
        view.ScrollPosition = new Vector2(0, 1);
        Assert.Equal(top, view.Content.At);

        for (var i = 2; i < 10; i++) view.Content.Object.Child(i).Show();
        view.ScrollPosition = Vector2.Zero;
        for (var i = 2; i < 10; i++) view.Content.Object.Child(i).Hide();   // letters that are thrown away
        world.Run(60);
        Assert.Equal(top, view.Content.At);
    }

    [Fact]
    public void A_shelf_follows_the_finger_sideways_only()
    {
        var shelf = world.Rect("Shelf", width: 400).Object.Add<ScrollView>();
        (shelf.horizontal, shelf.vertical) = (true, false);
        shelf.Content = world.Rect("Goods", shelf.Object, width: 1000, height: 300);
        var pixel = world.PixelOf("Shelf");
        world.Press(pixel);
        world.Move(pixel + new Vector2(-60, 40));
        Assert.Equal((0.6f, 0), (shelf.ScrollPosition.X, shelf.Content.Object.Position.Y));
    }

    [Fact]
    public void Scrolling_to_an_item_puts_it_in_the_middle_and_clipped_rows_cannot_be_pressed()
    {
        var view = List();
        var row = (Rect)world.Canvas.FindBelow("Row 6")!.Placement!;
        world.Tap("Row 6");
        Assert.Equal("", world.Read());

        view.FocusOnItem(row, seconds: 0.5f);
        world.Run(31);

        Assert.Equal(view.Object.Position.Y, row.Object.Position.Y, 0.001f);
        world.Tap("Row 6");
        Assert.Contains("Row 6.click", world.Read());

        view.FocusOnItem((Rect)world.Canvas.FindBelow("Row 0")!.Placement!);
        Assert.Equal(1, view.ScrollPosition.Y);
    }

    [Fact]
    public void The_wheel_turns_the_list_under_the_mouse_and_the_bar_shows_where_it_is()
    {
        var view = List();
        var track = world.Rect("Track", x: 220, width: 20, height: 300);
        var bar = track.Object.Add<ScrollBar>();
        bar.view = view;
        bar.thumb = world.Rect("Thumb", track.Object);

        DeviceFeed.Point(world.PixelOf("View"));
        DeviceFeed.Turn(-2);
        world.Run(60);
        Assert.Equal(1 - 340 / 700f, view.ScrollPosition.Y, 0.01f);
        Assert.Equal(90, bar.thumb.Height);

        var grip = world.PixelOf("Thumb");
        world.Press(grip);
        world.Move(grip + new Vector2(0, 500));
        Assert.Equal(0, view.ScrollPosition.Y, 0.001f);
    }

    [Fact]
    public void Keys_walk_through_a_menu_and_stay_within_the_popup_on_top()
    {
        var screen = world.Rect("Screen", width: 1920, height: 1080).Object;
        screen.Add<Cover>();
        screen.Add<OwnOrder>().order = 12;
        world.Button("Hub", screen, x: -300);
        var arriving = world.Button("Arriving", screen, y: 900);
        arriving.IsMain = true;
        var back = world.Button("Back", screen, x: -300, y: 300).Object;
        back.Add<Aside>();
        var battle = world.Rect("Battle", x: -500).Object;
        battle.Add<OwnKeys>();
        world.Button("Pause", battle);
        var popup = world.Rect("Popup", width: 1920, height: 1080).Object;
        popup.Add<Cover>();
        popup.Add<OwnOrder>().order = 14;
        world.Button("Stay", popup, x: -150, y: -100);
        world.Button("Leave", popup, x: 150, y: -100).IsMain = true;
        world.Button("Close", popup, x: 200, y: 200);

        world.Strike(Key.Enter);
        Assert.Equal("Leave", Selection.Current?.Name);
        world.Strike(Key.Left);
        world.Strike(Key.Enter);
        Assert.Equal("Leave.click Stay.click", world.Read());   // the main action needs no second stroke
        world.Strike(Key.Left);
        Assert.Equal("Stay", Selection.Current?.Name);
        world.Strike(Key.Up);
        Assert.Equal("Close", Selection.Current?.Name);

        arriving.Object.Hide();
        popup.Hide();
        world.Run(1);
        Assert.Equal("Hub", Selection.Current?.Name);

        var hub = Selection.Current!;
        back.Hide();
        hub.Hide();
        world.Run(20);
        Assert.Null(Selection.Current);
        hub.Show();
        world.Run(20);
        Assert.Equal("Hub", Selection.Current?.Name);

        ((Button)Selection.Current!.Get<ISelectable>()!).Clicked += static () => throw new InvalidOperationException("on purpose");
        world.Strike(Key.Enter);   // an error is logged and ends only this click
        world.Tap("Hub");
        Assert.Null(Selection.Current);
    }

    [Fact]
    public void Keys_leave_the_way_out_for_a_page_that_opens_later()
    {
        world.Button("Back", y: 300).Object.Add<Aside>();
        world.Strike(Key.Down);
        Assert.Equal("Back", Selection.Current?.Name);
        foreach (var name in (string[])["Item", "Claim"])
        {
            world.Button(name).IsMain = name == "Claim";
            world.Run(20);
            Assert.Equal(name, Selection.Current?.Name);
        }
    }

    [Fact]
    public void A_held_cross_walks_through_a_long_list()
    {
        var view = List();
        DeviceFeed.Press(PadButton.Down);
        world.Run(15);
        Assert.Equal("Row 0", Selection.Current?.Name);   // a press is one step
        world.Run(90);
        Assert.Equal("Row 9", Selection.Current?.Name);
        Assert.Equal(0, view.ScrollPosition.Y, 0.001f);
    }

    [Fact]
    public void Keys_return_to_where_they_were_before_a_popup()
    {
        world.Button("Play", y: 200).IsMain = true;
        world.Button("Shop", y: -200);
        world.Strike(Key.Enter);
        world.Strike(Key.Down);
        foreach (var _ in (string[])["first", "second"])
        {
            var popup = world.Rect("Popup", width: 1920, height: 1080).Object;
            popup.Add<Cover>();
            world.Button("Buy", popup);
            world.Run(20);
            Assert.Equal("Buy", Selection.Current?.Name);
            popup.Add<Deaf>();   // it leaves
            world.Run(20);
            popup.Destroy();
            world.Run(20);
            Assert.Equal("Shop", Selection.Current?.Name);
        }
    }

    [Fact]
    public void Keys_begin_anew_on_a_sheet_that_has_been_closed()
    {
        var pause = world.Rect("Pause", width: 1920, height: 1080).Object;
        pause.Add<OwnOrder>().order = 14;
        world.Button("Home", pause, x: -150);
        world.Button("Go on", pause, x: 150).IsMain = true;
        Selection.Wake();
        foreach (var _ in (string[])["first", "second"])
        {
            pause.Show();
            world.Run(20);
            Assert.Equal("Go on", Selection.Current?.Name);
            world.Strike(Key.Left);
            Assert.Equal("Home", Selection.Current?.Name);
            pause.Hide();
            world.Run(20);
        }
    }

    [Fact]
    public void Whoever_strikes_the_key_while_a_popup_leaves_is_heard_again_behind_it()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Selection.Select(world.Button("Shop").Object);
        var popup = world.Rect("Popup", width: 1920, height: 1080).Object;
        popup.Add<Cover>();
        popup.Add<OwnOrder>().order = 14;
        world.Button("Fine", popup).IsMain = true;
        world.Run(20);
        popup.Add<Deaf>();   // it leaves
        world.Strike(Key.Enter);
        popup.Destroy();
        for (var strike = 0; strike < 3; strike++)
        {
            world.Run(20);
            world.Read();
            world.Strike(Key.Enter);
            Assert.Equal("Shop.click", world.Read());
        }
    }

    [Fact]
    public void Keys_stay_where_a_button_has_done_its_work_and_gone()
    {
        world.Button("Shop", x: -300);
        var strip = world.Rect("Strip", x: 300, y: -300).Object;
        var claim = world.Button("Claim", strip).Object;
        var go = world.Button("Go", strip).Object;
        world.Button("Next", x: 300);
        go.Hide();
        Selection.Select(claim);
        var reward = world.Rect("Reward", width: 1920, height: 1080).Object;
        reward.Add<Cover>();
        reward.Add<OwnOrder>().order = 14;
        world.Button("Fine", reward).IsMain = true;
        world.Run(20);
        Assert.Equal("Fine", Selection.Current?.Name);

        claim.Hide();
        go.Show();
        reward.Destroy();
        world.Run(20);
        Assert.Equal("Go", Selection.Current?.Name);

        go.Hide();
        world.Run(20);
        Assert.Equal("Next", Selection.Current?.Name);   // the nearest
        world.Read();
        world.Strike(Key.Enter);   // still meant for what has gone
        Assert.Equal("", world.Read());
    }

    [Fact]
    public void Whoever_strikes_on_after_a_claim_closes_its_reward()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        world.Button("Next", x: 300);
        var claim = world.Button("Claim");
        claim.Clicked += () => claim.Object.Hide();
        Selection.Select(claim.Object);
        world.Strike(Key.Enter);
        world.Run(4);   // the ring has gone on to what is next
        var reward = world.Rect("Reward", width: 1920, height: 1080).Object;
        reward.Add<Cover>();
        reward.Add<OwnOrder>().order = 14;
        world.Button("Fine", reward).IsMain = true;
        world.Run(14);
        world.Read();
        world.Strike(Key.Enter);
        Assert.Equal("Fine.click", world.Read());
    }

    [Fact]
    public void Keys_scroll_a_list_from_within_only()
    {
        var view = List();
        var beside = world.Button("Beside", x: 400, y: -100).Object;
        Selection.Select(beside);
        world.Strike(Key.Down);
        Assert.Equal(("Beside", 1), (Selection.Current?.Name, view.ScrollPosition.Y));

        Selection.Select(world.Canvas.FindBelow("Row 2"));
        world.Strike(Key.Down);
        Assert.Equal("Row 3", Selection.Current?.Name);
    }

    [Fact]
    public void Toggles_and_sliders_tell_of_changes_unless_they_are_set_silently()
    {
        var toggle = world.Rect("Sound").Object.Add<Toggle>();
        var slider = world.Rect("Volume", x: 300, width: 200).Object.Add<Slider>();
        toggle.Changed += on => world.Diary.Add($"sound {on}");
        slider.Changed += value => world.Diary.Add($"volume {value:0.00}");

        toggle.SetSilently(true);
        slider.SetSilently(0.2f);
        Assert.Equal("", world.Read());

        world.Tap("Sound");
        world.Tap("Volume");
        world.Press(world.PixelOf("Volume"));
        world.Move(world.PixelOf("Volume") + new Vector2(500, 0));
        world.Lift(world.PixelOf("Volume") + new Vector2(500, 0));
        Assert.Equal("sound False volume 0.50 volume 1.00", world.Read());

        Selection.Select(slider.Object);
        world.Strike(Key.Left);
        Assert.Equal("volume 0.90", world.Read());
    }

    [Fact]
    public void A_text_field_takes_letters_until_editing_ends_and_keeps_the_keys_to_itself()
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.most = 5;
        field.label = world.Rect("Letters", field.Object, width: 380).Object.Add<Label>();
        field.Finished += text => world.Diary.Add(text);
        field.SetSilently("<b>");

        world.Tap("Name");
        world.Strike(Key.End);
        foreach (var letter in "Zeduz") DeviceFeed.Type(new System.Text.Rune(letter));
        world.Run(1);
        world.Strike(Key.Home);
        world.Strike(Key.Delete);
        world.Strike(Key.Space);
        world.Strike(Key.End);
        world.Strike(Key.Backspace);
        Assert.True(Devices.IsTyping);
        world.Strike(Key.Enter);

        Assert.Equal("b>Z", world.Read());
        Assert.False(Devices.IsTyping);
    }

    [Fact]
    public void Keys_and_pad_begin_to_write_and_end_it()
    {
        var field = world.Rect("Code").Object.Add<TextField>();
        field.Finished += _ => world.Diary.Add("finished");
        world.Button("Send", y: -200);
        Selection.Select(field.Object);
        world.Strike(Key.Enter);
        Assert.True(field.IsEditing);
        world.Strike(Key.Enter);
        Assert.Equal((false, "finished"), (field.IsEditing, world.Read()));

        world.Run(60);
        foreach (var button in new[] { PadButton.FaceDown, PadButton.Down })
        {
            world.Strike(PadButton.FaceDown);
            Assert.True(field.IsEditing);
            world.Strike(button);
            Assert.Equal((false, "finished"), (field.IsEditing, world.Read()));
            world.Run(60);
        }
        world.Strike(PadButton.Down);
        Assert.Equal("Send", Selection.Current?.Name);
    }

    [Fact]
    public void Who_marks_a_text_writes_another_in_its_place()
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.SetSilently("Evening7397");
        world.Tap("Name");
        MarkAll();
        world.Strike(Key.Left);   // no longer
        DeviceFeed.Type(new System.Text.Rune('!'));
        world.Run(1);
        Assert.Equal("Evening739!7", field.Text);

        MarkAll();
        foreach (var letter in "Rin") DeviceFeed.Type(new System.Text.Rune(letter));
        world.Run(1);
        Assert.Equal("Rin", field.Text);
        MarkAll();
        world.Strike(Key.Backspace);
        Assert.Equal("", field.Text);

        void MarkAll()
        {
            DeviceFeed.Press(Key.LeftControl);
            world.Strike(Key.A);
            DeviceFeed.Release(Key.LeftControl);
            world.Run(1);
        }
    }

    [Fact]
    public void A_word_that_is_composed_is_seen_but_belongs_to_the_text_only_when_it_is_finished()
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.label = world.Rect("Letters", field.Object, width: 380).Object.Add<Label>();
        field.underline = world.Rect("Underline", field.Object);
        field.SetSilently("AB");
        world.Tap("Name");
        world.Strike(Key.End);
        world.Strike(Key.Left);

        DeviceFeed.Compose("ぜず");
        world.Run(1);
        Assert.Equal(("AB", "AぜずB", true), (field.Text, field.label.Text, field.underline.Object.Shown));

        DeviceFeed.Compose("");
        foreach (var letter in "是図") DeviceFeed.Type(new System.Text.Rune(letter));
        world.Run(1);
        Assert.Equal(("A是図B", "A是図B", false), (field.Text, field.label.Text, field.underline.Object.Shown));
    }

    [Fact]
    public void A_choice_unfolds_its_list_and_folds_it_after_a_press()
    {
        var choice = world.Rect("Sort", y: 200).Object.Add<DropDown>();
        var list = world.Rect("List", choice.Object, y: -150, height: 0);
        list.Object.Add<Column>();
        list.Object.Hide();
        world.Button("Row", list.Object).Object.Hide();
        (choice.list, choice.row, choice.options) = (list.Object, list.Object.Child(0), ["Power", "Newest"]);
        choice.Changed += index => world.Diary.Add($"sort {index}");

        choice.Unfold();
        list.Object.Child(2).Name = "Second";
        world.Tap("Second");

        Assert.Equal(("sort 1", false), (world.Read(), list.Object.Shown));
    }
}
