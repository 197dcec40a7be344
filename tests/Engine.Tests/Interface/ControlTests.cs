/*
 * Plays a user with finger, mouse, keys and pad on controls in a small interface world: lists,
 * scroll bars, buttons, toggles, sliders, text fields and drop-downs. A test builds its controls,
 * feeds input, runs frames and compares scroll positions, the selection or the diary, in which the
 * controls' events are noted and which Read returns and empties. Many tests are about Selection,
 * the shared state that says which control the keys act on and which must survive popups that open
 * and close. Pixels count downwards while canvas units count upwards, so signs differ between the
 * two.
 */
using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Time;

namespace Engine.Tests.Interface;

public sealed class ControlTests : IDisposable
{
    readonly InterfaceWorld world = new();

    public void Dispose() => world.Dispose();

    /// <summary>A scroll view of 400 x 300 with a column of ten buttons, each 100 high.</summary>
    ScrollView List()
    {
        // The rows are 1000 high together and the view 300, so the list scrolls over 700. Many
        // numbers in the tests come from this. Position 1 is the top, 0 the end.
        var view = world.Rect("View", width: 400, height: 300).Object.Add<ScrollView>();
        view.Object.Add<ClipWindow>();
        // The content takes its height from its rows, so hiding rows shortens the list.
        var content = world.Rect("Content", view.Object, width: 400);
        (content.Dock, content.Fit) = (Dock.Top, Fit.Height);
        content.Object.Add<Column>();
        for (var i = 0; i < 10; i++) world.Button($"Row {i}", content.Object);
        view.Content = content;
        return view;
    }

    [Fact]
    public void List_follows_the_finger_keeps_gliding_and_returns_from_beyond_its_end()
    {
        // Game time stands still, so the glide must not depend on it.
        Clock.Scale = 0;
        var view = List();
        Assert.Equal(1, view.ScrollPosition.Y);

        var pixel = world.PixelOf("Row 1");
        world.Press(pixel);
        // A smaller y moves the finger up and the list towards its end.
        for (var i = 1; i <= 10; i++) world.Move(pixel - new Vector2(0, i * 14));
        var dragged = view.ScrollPosition.Y;
        world.Lift(pixel - new Vector2(0, 140));
        // There is a press and a release but no click, because the finger dragged the list.
        Assert.Equal("Row 1.press Row 1.release", world.Read());
        // Nine of the ten steps of 14 count: 9 * 14 = 126 of 700, which leaves the list at 0.82.
        Assert.Equal(1 - 126 / 700f, dragged, 0.001f);   // small movements of a press do not scroll

        // The glide must carry the list on by more than 0.05, and ten more frames must show that
        // it has come to rest.
        world.Run(150);
        var end = view.ScrollPosition;
        world.Run(10);
        Assert.True(end.Y < dragged - 0.05f && end == view.ScrollPosition);

        // Pulled down from its top, the list gives way beyond 1 and must be back at 1 some time
        // after the finger lifts.
        view.ScrollPosition = Vector2.One;
        world.Press(pixel);
        world.Move(pixel + new Vector2(0, 100));
        Assert.True(view.ScrollPosition.Y > 1.02f);
        world.Lift(pixel + new Vector2(0, 100));
        world.Run(90);
        Assert.Equal(1, view.ScrollPosition.Y, 0.001f);
    }

    [Fact]
    public void Wheel_turned_during_a_drag_does_not_move_the_list_after_it()
    {
        var view = List();
        var pixel = world.PixelOf("Row 1");
        DeviceFeed.Point(pixel);
        world.Press(pixel);
        world.Move(pixel - new Vector2(0, 100));
        DeviceFeed.Turn(-2);
        world.Run(60);
        // Read after the wheel was turned and before the finger lifts, so a turn that is kept back
        // and carried out later would show as a difference.
        var dragged = view.ScrollPosition.Y;
        world.Lift(pixel - new Vector2(0, 100));
        world.Run(60);
        Assert.Equal(dragged, view.ScrollPosition.Y, 0.001f);
    }

    [Fact]
    public void Shortened_list_returns_to_its_top()
    {
        var view = List();
        var top = view.Content!.At;
        view.ScrollPosition = Vector2.Zero;
        // Two rows of 100 remain, less than the view of 300, so there is nothing left to scroll.
        for (var i = 2; i < 10; i++) view.Content.Object.Child(i).Hide();   // for example another page of a bag
        view.ScrollPosition = new Vector2(0, 1);
        Assert.Equal(top, view.Content.At);

        for (var i = 2; i < 10; i++) view.Content.Object.Child(i).Show();
        view.ScrollPosition = Vector2.Zero;
        // This time nothing sets the position afterwards: the list has to return by itself.
        for (var i = 2; i < 10; i++) view.Content.Object.Child(i).Hide();   // for example deleted letters
        world.Run(60);
        Assert.Equal(top, view.Content.At);
    }

    [Fact]
    public void Horizontal_list_ignores_vertical_movement()
    {
        var shelf = world.Rect("Shelf", width: 400).Object.Add<ScrollView>();
        (shelf.horizontal, shelf.vertical) = (true, false);
        shelf.Content = world.Rect("Goods", shelf.Object, width: 1000, height: 300);
        var pixel = world.PixelOf("Shelf");
        world.Press(pixel);
        world.Move(pixel + new Vector2(-60, 40));
        // The goods are 600 wider than the shelf and start centred at 0.5, so 60 pixels to the
        // left give 0.5 + 60 / 600 = 0.6. The 40 pixels downwards must have no effect.
        Assert.Equal((0.6f, 0), (shelf.ScrollPosition.X, shelf.Content.Object.Position.Y));
    }

    [Fact]
    public void List_centres_a_focused_item_and_ignores_taps_on_clipped_rows()
    {
        var view = List();
        var row = (Rect)world.Canvas.FindBelow("Row 6")!.Placement!;
        // Rows 0 to 2 fill the view at first. Row 6 lies below it, where a tap must not reach it.
        world.Tap("Row 6");
        Assert.Equal("", world.Read());

        view.FocusOnItem(row, seconds: 0.5f);
        // At sixty frames a second, 31 frames are just over the half second that the movement
        // takes.
        world.Run(31);

        // The middle of row 6 is 650 below the top of the list. Scrolled by 500, it stands at 150,
        // the middle of the view.
        Assert.Equal(view.Object.Position.Y, row.Object.Position.Y, 0.001f);
        world.Tap("Row 6");
        Assert.Contains("Row 6.click", world.Read());

        // Centring row 0 would leave a gap above it, so the list stops at its top. Without a time
        // it moves at once, and no frame is needed.
        view.FocusOnItem((Rect)world.Canvas.FindBelow("Row 0")!.Placement!);
        Assert.Equal(1, view.ScrollPosition.Y);
    }

    [Fact]
    public void Mouse_wheel_and_scroll_bar_move_the_list()
    {
        var view = List();
        var track = world.Rect("Track", x: 220, width: 20, height: 300);
        var bar = track.Object.Add<ScrollBar>();
        bar.view = view;
        bar.thumb = world.Rect("Thumb", track.Object);

        DeviceFeed.Point(world.PixelOf("View"));
        DeviceFeed.Turn(-2);
        world.Run(60);
        // Two notches of the wheel move the list by 340, which is 170 each.
        Assert.Equal(1 - 340 / 700f, view.ScrollPosition.Y, 0.01f);
        // The thumb is to the track as the view is to the content: 300 * 300 / 1000 = 90.
        Assert.Equal(90, bar.thumb.Height);

        var grip = world.PixelOf("Thumb");
        world.Press(grip);
        // This goes far beyond the end of the track, and the position must stop at 0.
        world.Move(grip + new Vector2(0, 500));
        Assert.Equal(0, view.ScrollPosition.Y, 0.001f);
    }

    [Fact]
    public void Keys_select_only_within_the_topmost_popup()
    {
        var screen = world.Rect("Screen", width: 1920, height: 1080).Object;
        screen.Add<InputBlocker>();
        screen.Add<OwnOrder>().order = 12;
        world.Button("Hub", screen, x: -300);
        // Lies outside the screen, whose upper edge is at 540. Although it is a main button, it
        // must not win over the popup's.
        var arriving = world.Button("Arriving", screen, y: 900);
        arriving.IsMain = true;
        var back = world.Button("Back", screen, x: -300, y: 300).Object;
        // Back is taken only if there is nothing else, so Hub is selected below although both are
        // shown.
        back.Add<SelectedLast>();
        var battle = world.Rect("Battle", x: -500).Object;
        // Keeps Pause away from the keys: once Hub and Back are hidden too, nothing is selected
        // although Pause is still shown.
        battle.Add<NotSelectable>();
        world.Button("Pause", battle);
        var popup = world.Rect("Popup", width: 1920, height: 1080).Object;
        popup.Add<InputBlocker>();
        // The higher order puts the popup above the screen, which has 12.
        popup.Add<OwnOrder>().order = 14;
        world.Button("Stay", popup, x: -150, y: -100);
        world.Button("Leave", popup, x: 150, y: -100).IsMain = true;
        world.Button("Close", popup, x: 200, y: 200);

        world.PressKey(Key.Enter);
        Assert.Equal("Leave", Selection.Current?.Name);
        world.PressKey(Key.Left);
        world.PressKey(Key.Enter);
        Assert.Equal("Leave.click Stay.click", world.Read());   // Enter runs the main action with a single press
        // The popup has nothing further left. Hub is there, but beneath the popup, so the
        // selection stays where it is.
        world.PressKey(Key.Left);
        Assert.Equal("Stay", Selection.Current?.Name);
        world.PressKey(Key.Up);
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
        world.PressKey(Key.Enter);   // an error is logged and ends only this click
        // A tap also ends the selection by keys.
        world.Tap("Hub");
        Assert.Null(Selection.Current);
    }

    [Fact]
    public void Selection_moves_from_the_back_button_to_a_page_that_opens_later()
    {
        world.Button("Back", y: 300).Object.Add<SelectedLast>();
        // Back is the only button so far, so it is selected in spite of SelectedLast.
        world.PressKey(Key.Down);
        Assert.Equal("Back", Selection.Current?.Name);
        foreach (var name in (string[])["Item", "Claim"])
        {
            // Item takes over from Back as an ordinary button, and then Claim from Item as the
            // main one.
            world.Button(name).IsMain = name == "Claim";
            world.Run(20);
            Assert.Equal(name, Selection.Current?.Name);
        }
    }

    [Fact]
    public void Held_direction_button_moves_through_a_long_list()
    {
        var view = List();
        DeviceFeed.Press(PadButton.Down);
        world.Run(15);
        Assert.Equal("Row 0", Selection.Current?.Name);   // a press is one step
        // The held button now repeats: nine more steps within 90 frames, with the list scrolling
        // along to its end.
        world.Run(90);
        Assert.Equal("Row 9", Selection.Current?.Name);
        Assert.Equal(0, view.ScrollPosition.Y, 0.001f);
    }

    [Fact]
    public void Stick_held_since_before_a_pause_moves_no_selection()
    {
        DeviceFeed.Press(PadButton.StickLeft);
        world.Run(60);
        world.Button("Home", x: -150);
        world.Button("Go on", x: 150).IsMain = true;
        // This is long enough for a held direction to repeat many times, so a stick that still
        // counted would have moved the selection to Home.
        world.Run(90);
        Assert.Equal("Go on", Selection.Current?.Name);
    }

    [Fact]
    public void Selection_returns_after_a_popup_closes()
    {
        world.Button("Play", y: 200).IsMain = true;
        world.Button("Shop", y: -200);
        world.PressKey(Key.Enter);
        // Shop is not the main button. Returning to it shows that the selection was remembered and
        // not chosen anew.
        world.PressKey(Key.Down);
        // The second round checks that the place is remembered again after it was restored once.
        foreach (var _ in (string[])["first", "second"])
        {
            var popup = world.Rect("Popup", width: 1920, height: 1080).Object;
            popup.Add<InputBlocker>();
            world.Button("Buy", popup);
            world.Run(20);
            Assert.Equal("Buy", Selection.Current?.Name);
            // The popup is still there but takes no more input, as during a closing animation.
            popup.Add<InputDisabled>();   // the popup is closing
            world.Run(20);
            popup.Destroy();
            world.Run(20);
            Assert.Equal("Shop", Selection.Current?.Name);
        }
    }

    [Fact]
    public void Selection_starts_at_the_main_button_when_a_panel_reopens()
    {
        var pause = world.Rect("Pause", width: 1920, height: 1080).Object;
        pause.Add<OwnOrder>().order = 14;
        world.Button("Home", pause, x: -150);
        world.Button("Go on", pause, x: 150).IsMain = true;
        // Lets the selection appear without a key being pressed first.
        Selection.UseKeys();
        // Home is selected when the panel hides. Unlike after a popup, reopening must not bring
        // that back but start at the main button.
        foreach (var _ in (string[])["first", "second"])
        {
            pause.Show();
            world.Run(20);
            Assert.Equal("Go on", Selection.Current?.Name);
            world.PressKey(Key.Left);
            Assert.Equal("Home", Selection.Current?.Name);
            pause.Hide();
            world.Run(20);
        }
    }

    [Fact]
    public void Key_pressed_while_a_popup_closes_does_not_block_later_presses()
    {
        // Time follows the frames, 60 to a second, so rules that depend on time give the same
        // result on a slow machine.
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Selection.Select(world.Button("Shop").Object);
        var popup = world.Rect("Popup", width: 1920, height: 1080).Object;
        popup.Add<InputBlocker>();
        popup.Add<OwnOrder>().order = 14;
        world.Button("Fine", popup).IsMain = true;
        world.Run(20);
        popup.Add<InputDisabled>();   // the popup is closing
        // This press comes while the popup takes no input, and it must leave nothing behind that
        // swallows the next ones.
        world.PressKey(Key.Enter);
        popup.Destroy();
        for (var press = 0; press < 3; press++)
        {
            world.Run(20);
            // Empties the diary, so that only the press that follows is compared.
            world.Read();
            world.PressKey(Key.Enter);
            Assert.Equal("Shop.click", world.Read());
        }
    }

    [Fact]
    public void Arrow_key_pressed_while_a_clicked_popup_closes_selects_something_afterwards()
    {
        world.Button("Shop");
        var popup = world.Rect("Popup", width: 1920, height: 1080).Object;
        popup.Add<InputBlocker>();
        world.Button("Fine", popup);
        world.Tap("Fine");
        popup.Add<InputDisabled>();   // the popup is closing
        world.Run(2);
        // The closing popup offers nothing to select. The press still has an effect: once the
        // popup is gone, Shop is selected without another one.
        world.PressKey(Key.Down);
        popup.Destroy();
        world.Run(20);
        Assert.Equal("Shop", Selection.Current?.Name);
    }

    [Fact]
    public void Selection_moves_to_the_nearest_button_when_its_own_disappears()
    {
        world.Button("Shop", x: -300);
        var strip = world.Rect("Strip", x: 300, y: -300).Object;
        var claim = world.Button("Claim", strip).Object;
        // Stands at the same place as Claim and is shown in its stead later.
        var go = world.Button("Go", strip).Object;
        world.Button("Next", x: 300);
        go.Hide();
        Selection.Select(claim);
        var reward = world.Rect("Reward", width: 1920, height: 1080).Object;
        reward.Add<InputBlocker>();
        reward.Add<OwnOrder>().order = 14;
        world.Button("Fine", reward).IsMain = true;
        world.Run(20);
        Assert.Equal("Fine", Selection.Current?.Name);

        // The selection would return to Claim, but that has gone while the reward covered it. Go
        // now stands at the same place, while Next is 300 away.
        claim.Hide();
        go.Show();
        reward.Destroy();
        world.Run(20);
        Assert.Equal("Go", Selection.Current?.Name);

        // From the strip it is 300 to Next and about 670 to Shop.
        go.Hide();
        world.Run(20);
        Assert.Equal("Next", Selection.Current?.Name);   // the nearest button
        world.Read();
        world.PressKey(Key.Enter);   // this press was meant for the button that has disappeared
        Assert.Equal("", world.Read());
    }

    [Fact]
    public void Next_press_after_a_claim_closes_the_reward()
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        world.Button("Next", x: 300);
        var claim = world.Button("Claim");
        // The button hides itself when clicked, so the selection has to move on to Next before the
        // reward opens.
        claim.Clicked += () => claim.Object.Hide();
        Selection.Select(claim.Object);
        world.PressKey(Key.Enter);
        world.Run(4);   // the selection has moved to the next button
        var reward = world.Rect("Reward", width: 1920, height: 1080).Object;
        reward.Add<InputBlocker>();
        reward.Add<OwnOrder>().order = 14;
        world.Button("Fine", reward).IsMain = true;
        // With the 4 frames above, 18 frames or 0.3 seconds have passed on this clock, besides
        // those of the key press. By then a press must count again.
        world.Run(14);
        world.Read();
        world.PressKey(Key.Enter);
        Assert.Equal("Fine.click", world.Read());
    }

    [Fact]
    public void Keys_scroll_a_list_only_from_inside_it()
    {
        var view = List();
        // Stands to the right of the list, whose edge is at 200, with no button below it.
        var beside = world.Button("Beside", x: 400, y: -100).Object;
        Selection.Select(beside);
        world.PressKey(Key.Down);
        // Down must neither enter the list from beside it nor scroll it.
        Assert.Equal(("Beside", 1), (Selection.Current?.Name, view.ScrollPosition.Y));

        Selection.Select(world.Canvas.FindBelow("Row 2"));
        // Row 3 lies just below the visible part, but can be reached from inside the list.
        world.PressKey(Key.Down);
        Assert.Equal("Row 3", Selection.Current?.Name);
    }

    [Fact]
    public void Mouse_wheel_ends_the_selection_by_keys_which_it_may_have_scrolled_away()
    {
        List();
        Selection.Select(world.Canvas.FindBelow("Row 0"));
        DeviceFeed.Point(world.PixelOf("View"));
        // Three notches of 170 move the list by about 510. Row 5 reaches from 500 to 600 and is
        // the first of which something still shows.
        DeviceFeed.Turn(-3);
        world.Run(60);
        Assert.Null(Selection.Current);
        world.PressKey(Key.Down);
        Assert.Equal("Row 5", Selection.Current?.Name);   // the first that can be seen
    }

    [Fact]
    public void Toggles_and_sliders_report_changes_unless_set_silently()
    {
        var toggle = world.Rect("Sound").Object.Add<Toggle>();
        var slider = world.Rect("Volume", x: 300, width: 200).Object.Add<Slider>();
        toggle.Changed += on => world.Diary.Add($"sound {on}");
        slider.Changed += value => world.Diary.Add($"volume {value:0.00}");

        // The toggle is now on, so the tap below reports False.
        toggle.SetSilently(true);
        slider.SetSilently(0.2f);
        Assert.Equal("", world.Read());

        world.Tap("Sound");
        world.Tap("Volume");
        // Pressing the middle reports nothing, as the value is 0.5 already. The drag ends far
        // beyond the slider, and the value stops at 1.
        world.Press(world.PixelOf("Volume"));
        world.Move(world.PixelOf("Volume") + new Vector2(500, 0));
        world.Lift(world.PixelOf("Volume") + new Vector2(500, 0));
        Assert.Equal("sound False volume 0.50 volume 1.00", world.Read());

        Selection.Select(slider.Object);
        // One key press moves the slider by a tenth.
        world.PressKey(Key.Left);
        Assert.Equal("volume 0.90", world.Read());
    }

    [Fact]
    public void Text_field_takes_all_keys_until_editing_ends()
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.most = 5;
        field.label = world.Rect("Letters", field.Object, width: 380).Object.Add<Label>();
        field.Finished += text => world.Diary.Add(text);
        field.SetSilently("<b>");

        world.Tap("Name");
        world.PressKey(Key.End);
        // Three of the five letters are there already, so only "Ze" still fits.
        foreach (var letter in "Zeduz") DeviceFeed.Type(new System.Text.Rune(letter));
        world.Run(1);
        world.PressKey(Key.Home);
        // Delete takes the first letter and Backspace the last, which turns "<b>Ze" into "b>Z".
        // The Space key adds nothing between them, because letters arrive through Type.
        world.PressKey(Key.Delete);
        world.PressKey(Key.Space);
        world.PressKey(Key.End);
        world.PressKey(Key.Backspace);
        Assert.True(Devices.IsTyping);
        world.PressKey(Key.Enter);

        Assert.Equal("b>Z", world.Read());
        Assert.False(Devices.IsTyping);
    }

    [Fact]
    public void Keys_and_pad_start_and_end_editing()
    {
        var field = world.Rect("Code").Object.Add<TextField>();
        field.Finished += _ => world.Diary.Add("finished");
        world.Button("Send", y: -200);
        Selection.Select(field.Object);
        world.PressKey(Key.Enter);
        Assert.True(field.IsEditing);
        world.PressKey(Key.Enter);
        Assert.Equal((false, "finished"), (field.IsEditing, world.Read()));

        world.Run(60);
        // FaceDown starts editing in both rounds. It is ended once by the same button and once by
        // a direction.
        foreach (var button in new[] { PadButton.FaceDown, PadButton.Down })
        {
            world.PressButton(PadButton.FaceDown);
            Assert.True(field.IsEditing);
            world.PressButton(button);
            Assert.Equal((false, "finished"), (field.IsEditing, world.Read()));
            world.Run(60);
        }
        // Outside of editing, the same direction moves the selection again.
        world.PressButton(PadButton.Down);
        Assert.Equal("Send", Selection.Current?.Name);
    }

    [Fact]
    public void Typing_replaces_a_selected_text()
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.SetSilently("Evening7397");
        world.Tap("Name");
        MarkAll();
        // The caret goes one step back from the end of the text, so the next letter lands before
        // the last 7.
        world.PressKey(Key.Left);   // the text is no longer selected
        DeviceFeed.Type(new System.Text.Rune('!'));
        world.Run(1);
        Assert.Equal("Evening739!7", field.Text);

        MarkAll();
        // The first letter replaces the marked text, and the others follow it.
        foreach (var letter in "Rin") DeviceFeed.Type(new System.Text.Rune(letter));
        world.Run(1);
        Assert.Equal("Rin", field.Text);
        MarkAll();
        world.PressKey(Key.Backspace);
        Assert.Equal("", field.Text);

        void MarkAll()
        {
            // Control has to be down before A arrives. The frame at the end lets its release
            // arrive before the next key.
            DeviceFeed.Press(Key.LeftControl);
            world.PressKey(Key.A);
            DeviceFeed.Release(Key.LeftControl);
            world.Run(1);
        }
    }

    [Fact]
    public void Composed_word_is_shown_but_added_to_the_text_only_when_finished()
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.label = world.Rect("Letters", field.Object, width: 380).Object.Add<Label>();
        field.underline = world.Rect("Underline", field.Object);
        field.SetSilently("AB");
        world.Tap("Name");
        world.PressKey(Key.End);
        // From the end, one step to the left puts the caret between A and B.
        world.PressKey(Key.Left);

        DeviceFeed.Compose("ぜず");
        world.Run(1);
        Assert.Equal(("AB", "AぜずB", true), (field.Text, field.label.Text, field.underline.Object.Shown));

        // The composition is emptied before the finished letters are typed, so they appear once
        // and the underline goes.
        DeviceFeed.Compose("");
        foreach (var letter in "是図") DeviceFeed.Type(new System.Text.Rune(letter));
        world.Run(1);
        Assert.Equal(("A是図B", "A是図B", false), (field.Text, field.label.Text, field.underline.Object.Shown));
    }

    [Fact]
    public void Word_that_is_still_composed_is_kept_when_something_else_is_pressed()
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.label = world.Rect("Letters", field.Object, width: 380).Object.Add<Label>();
        world.Button("Done", y: -200).Clicked += () => world.Diary.Add(field.Text);
        world.Tap("Name");
        DeviceFeed.Type(new System.Text.Rune('한'));
        // Only the first syllable belongs to the text yet. The second is still being composed when
        // Done is tapped.
        DeviceFeed.Compose("글");
        world.Run(1);
        world.Tap("Done");
        // The handler notes the text during the click, so the word must be complete by then and
        // not only after the release.
        Assert.Equal(("Done.press Done.click 한글 Done.release", "한글"), (world.Read(), field.label.Text));
    }

    [Theory]
    [InlineData("A🎉B", "", "!A🎉B A!🎉B A🎉!B A🎉B!")]
    [InlineData("AB", "ぜず", "!AB A!B AB!")]   // the composed word is shown, but not part of the text
    public void Click_puts_the_caret_between_two_letters_of_the_text(string text, string composed, string expected)
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.label = world.Rect("Letters", field.Object, width: 380).Object.Add<Label>();
        var results = new List<string>();
        // Small steps over the label's width of 380 try each place for the caret. New results are
        // kept in the order in which they appear from left to right.
        for (var x = -190; x <= 190; x += 4)
        {
            DeviceFeed.Compose(composed);
            // Each click starts from the same text, so the place of the ! shows where the caret
            // was.
            field.SetSilently(text);
            world.Run(1);
            var pixel = world.PixelOf("Name") + new Vector2(x, 0);
            world.Press(pixel);
            world.Lift(pixel);
            DeviceFeed.Type(new System.Text.Rune('!'));
            world.Run(1);
            if (!results.Contains(field.Text)) results.Add(field.Text);
        }
        // The emoji takes two chars but has no place for the caret inside, which makes four places
        // for three letters.
        Assert.Equal(expected, string.Join(' ', results));
    }

    [Fact]
    public void Too_long_text_is_cut_before_a_letter_that_only_fits_in_half()
    {
        var field = world.Rect("Name", width: 400).Object.Add<TextField>();
        field.most = 4;
        // Three letters and an emoji of two chars make 5. A cut at 4 would leave half an emoji, so
        // it is dropped whole.
        field.SetSilently("Zed🎉");
        Assert.Equal("Zed", field.Text);

        field.Text = "";
        // Pasted text has to keep to the same limit as text that is set.
        Clipboard.Text = "Zed🎉";
        world.Tap("Name");
        DeviceFeed.Press(Key.LeftControl);
        world.PressKey(Key.V);
        DeviceFeed.Release(Key.LeftControl);
        world.Run(1);
        Assert.Equal("Zed", field.Text);
    }

    [Fact]
    public void Drop_down_opens_its_list_and_closes_it_after_a_choice()
    {
        var choice = world.Rect("Sort", y: 200).Object.Add<DropDown>();
        var list = world.Rect("List", choice.Object, y: -150, height: 0);
        list.Object.Add<Column>();
        list.Object.Hide();
        // The hidden row is the pattern for the rows of the list and stays its child 0.
        world.Button("Row", list.Object).Object.Hide();
        (choice.list, choice.row, choice.options) = (list.Object, list.Object.Child(0), ["Power", "Newest"]);
        choice.Changed += index => world.Diary.Add($"sort {index}");

        choice.Unfold();
        // The options follow the pattern, so child 2 is the option with index 1. Its new name lets
        // Tap find it.
        list.Object.Child(2).Name = "Second";
        world.Tap("Second");

        Assert.Equal(("sort 1", false), (world.Read(), list.Object.Shown));
    }
}
