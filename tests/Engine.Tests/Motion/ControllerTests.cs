/*
 * Checks how a motion sheet drives a panel, from its place and fading to its marks, state changes
 * and the presses it lets through, and how Curve blends between keys. xUnit makes an instance for
 * each test case: the constructor writes the sheet to a temporary folder, opens that folder as the
 * assets and shows a panel with an AnimationController. Marks in the sheet call Shutter's methods
 * by name. Time advances through world.Run, and Dispose puts back the window that some tests
 * replace.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Engine.Tests.Motion;

public sealed class ControllerTests : IDisposable
{
    /// <summary>
    /// Keys read time:value, and y is added to the panel's own place, so at time 0 it stands at 100
    /// + 40 = 140. Open must stay the first state, because the tests expect it whenever the panel
    /// is shown.
    /// </summary>
    const string Panel = """
        <MotionSheet>
            <State name="Open">
              <Move y="0:40 0.2:-4 0.3:0" alpha="0:0 0.1:1" />
              <Transition on="Close" to="Closing" /><Transition on="Card" to="Card" />
            </State>
            <State name="Card" seconds="0.1" next="Open"><Mark at="0" call="Count(5)" /></State>
            <State name="Closing"><Move alpha="0:1 0.1:0" /><Mark at="0.1" call="Deactive" /></State>
            <State name="Picture" waitsForTextures="true"><Move alpha="0:0 0.1:1" /><Move turn="0:0 0.1:90" atOnce="true" /></State>
        </MotionSheet>
        """;

    readonly string folder = Directory.CreateTempSubdirectory("motions").FullName;
    readonly TestWorld world = new();
    /// <summary>
    /// Read before a test swaps Screen.Window, which is static and would otherwise carry a
    /// LoadingWindow into later tests.
    /// </summary>
    readonly IWindow usualWindow = Screen.Window;
    readonly GameObject panel;
    readonly AnimationController controller;

    public ControllerTests()
    {
        File.WriteAllText(Path.Combine(folder, "PanelMotion.xml"), Panel);
        Assets.Open(folder);
        // Hidden until its components are in place, so that Show starts a controller that has its
        // sheet and finds Shutter.
        panel = new GameObject("Panel", shown: false) { LocalPosition = new Vector2(7, 100) };
        panel.Add<Shutter>();
        controller = panel.Add(new AnimationController { sheet = "PanelMotion" });
        panel.Show();
    }

    public void Dispose()
    {
        Screen.Window = usualWindow;
        world.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Panel_opens_in_a_paused_game_and_hides_after_its_closing_animation()
    {
        // Scale 0 stops game time, so the opening passes only if the controller runs on time that
        // ignores the scale.
        Clock.Scale = 0;
        Assert.Equal((new Vector2(7, 140), 0f), (panel.LocalPosition, panel.Get<FadeGroup>()!.alpha));

        world.Run(seconds: 0.4);
        Assert.Equal((new Vector2(7, 100), 1f), (panel.LocalPosition, panel.Get<FadeGroup>()!.alpha));

        controller.SetTrigger("Close");
        world.Run(seconds: 0.2);
        Assert.False(panel.Shown);

        // Showing the panel restarts it at Open. The old Close must not fire again, or Closing
        // would hide the panel within the 0.4 seconds.
        panel.Show();
        Assert.Equal("Open", controller.StateName);
        world.Run(seconds: 0.4);
        Assert.True(panel.Shown);
    }

    [Fact]
    public void State_calls_methods_at_its_marks_and_leads_to_the_next_state()
    {
        controller.SetTrigger("Card");
        world.Run(seconds: 0.05);
        Assert.Equal("Card", controller.StateName);
        world.Run(seconds: 0.2);

        // A sum of 5, not 10, shows that the mark at 0 ran once.
        Assert.Equal(("Open", 5), (controller.StateName, panel.Get<Shutter>()!.sum));
    }

    [Theory]
    [InlineData(0.2, 0.2)]
    [InlineData(60, 1)]   // textures that do not come
    public void Panel_fades_in_once_its_textures_are_loaded(double loadedAfter, double startsAfter)
    {
        // Real time follows the frame count, so the waits do not depend on the machine's speed. It
        // must be set before LoadedAt is reckoned from RealNow.
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Screen.Window = new LoadingWindow { LoadedAt = Clock.RealNow + loadedAfter };
        var figure = new GameObject("Figure", panel);   // does not move itself
        controller.Play("Picture");

        world.Run(startsAfter - 0.05);
        // The turn is marked atOnce and has reached 90, while alpha still waits for the textures
        // or for the one-second limit.
        Assert.Equal((0, 0, 90), (panel.Get<FadeGroup>()!.alpha, figure.Get<FadeGroup>()!.alpha, panel.Rotation));
        world.Run(seconds: 0.2);
        Assert.Equal((1, 1), (panel.Get<FadeGroup>()!.alpha, figure.Get<FadeGroup>()!.alpha));
    }

    [Fact]
    public void Panel_cannot_be_pressed_while_it_is_still_invisible()
    {
        var clicks = 0;
        OpenPage(loadedAfter: 0.2).Clicked += () => clicks++;

        DeviceFeed.Press(Key.Enter);
        TapPage();
        DeviceFeed.Release(Key.Enter);
        Assert.Equal(0, clicks);
        world.Run(frames: 60);
        TapPage();
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void Button_with_a_price_cannot_be_pressed_until_players_have_seen_it()
    {
        var clicks = 0;
        var button = OpenPage(loadedAfter: 0.2);
        button.Costs = true;
        button.Clicked += () => clicks++;

        // The textures arrive at 0.2 and the fade ends at 0.3, so the button is fully visible here
        // and its price alone holds the press back.
        world.Run(seconds: 0.4);
        TapPage();
        Assert.Equal(0, clicks);
        world.Run(seconds: 1);
        TapPage();
        Assert.Equal(1, clicks);
    }

    /// <summary>Opens a panel in the middle of the window that is one large button.</summary>
    Button OpenPage(double loadedAfter)
    {
        Clock.RealTime = static () => Clock.Frames / 60.0;
        Screen.Window = new LoadingWindow { LoadedAt = Clock.RealNow + loadedAfter };
        World.Current.Resize(1920, 1080);
        var canvas = new GameObject("Canvas");
        canvas.Add<Canvas>();
        var page = new GameObject("Page", canvas);
        page.Add<Rect>().SizeDelta = new Vector2(100);
        page.Add(new AnimationController { sheet = "PanelMotion" }).Play("Picture");
        return page.Add<Button>();
    }

    void TapPage()
    {
        DeviceFeed.TouchDown(0, new Vector2(960, 540));
        world.Run(frames: 1);
        DeviceFeed.TouchUp(0, new Vector2(960, 540));
        world.Run(frames: 1);
    }

    sealed class LoadingWindow : IWindow
    {
        /// <summary>
        /// The window counts as ready until GetReady is called, so a state that never asked for its
        /// textures would fade in too early and fail.
        /// </summary>
        bool isAwaited;

        public double LoadedAt { get; set; }
        public bool IsReady => !isAwaited || Clock.RealNow >= LoadedAt;
        public void GetReady() => isAwaited = true;
        public bool IsFullScreen { get; set; }
        public (int Width, int Height) Size { get; set; }
        public (int Width, int Height) Room => Size;
    }

    /// <summary>
    /// A straight line would give 5 at 0.5, so 6 to 9 means a fast start. Between two keys of 10
    /// the curve must stay at exactly 10.
    /// </summary>
    [Theory]
    [InlineData("0:0 1:10", 0.5f, 6, 9)]
    [InlineData("0:0 1:10 2:10", 1.5f, 10, 10)]
    [InlineData("0:0 1:10 2:0", 1f, 10, 10)]
    [InlineData("3", 9f, 3, 3)]
    public void Curve_starts_at_full_speed_and_does_not_overshoot(string text, float at, float least, float most)
    {
        Assert.InRange(Curve.Parse(text).At(at), least, most);
    }
}

public sealed class Shutter : Component
{
    /// <summary>
    /// Added up rather than overwritten, so that a mark that runs twice shows.
    /// </summary>
    public int sum;
    public void Count(int number) => sum += number;
    public void Deactive() => Object.Hide();
}
