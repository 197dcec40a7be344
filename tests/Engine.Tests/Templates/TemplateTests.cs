/*
 * Writes small XML templates, maps, scenes and data assets to a temporary folder, then copies,
 * checks or loads them through Assets, Pool and Scenes. Lamp, Spark and LampStyle are the types
 * those files fill, by element and attribute name. Write must come before any use of a file, as it
 * also opens the folder again. The objects live in the test's own world, whose frames complete
 * waiting pool and scene work.
 */
using System.Numerics;
using Engine.Objects;
using Engine.Templates;

namespace Engine.Tests.Templates;

public sealed class Lamp : Component
{
    public float brightness = 1;
    public Vector2 size;
    public List<GameObject> hooks = [];
    public Lamp? neighbour;
    public List<Spark> sparks = [];
    /// <summary>
    /// Holds the brightness found when the creation hook ran, which shows whether fields were
    /// filled before it. With the template's 2 it becomes 2; filled too late it would be 1.
    /// </summary>
    [NotAuthored] public int seenBrightness;

    /// <summary>
    /// A method that a button's click may name; in the list of mistakes only the unknown name
    /// beside it is reported.
    /// </summary>
    public void Glow() => brightness++;

    protected override void OnCreated() => seenBrightness = (int)brightness;
}

public sealed class Spark
{
    public string name = "";
    public int heat;
}

public sealed class LampStyle : DataAsset
{
    public string colour = "";
    public int[] steps = [];
}

public sealed class TemplateTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("templates").FullName;
    readonly TestWorld world = new();

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Earlier files stay in the folder, so a test can write several that refer to each other.
    /// </summary>
    void Write(string name, string text)
    {
        File.WriteAllText(Path.Combine(folder, name + ".xml"), text);
        Assets.Open(folder);
    }

    /// <summary>
    /// The two lamps differ in brightness, 2 on the post and 5 on its head, so a test can tell
    /// which one a value reached. The exposed name "light" leads to the head's lamp.
    /// </summary>
    const string LampPost = """
        <Object tag="Post" at="1,2" layer="Enemy">
          <Expose name="light" to="Head/Lamp.brightness" />
          <Lamp brightness="2" hooks="Hook, Head" neighbour="Head">
            <sparks><Spark name="red" heat="7" /><Spark name="blue" /></sparks>
          </Lamp>
          <Object name="Head" at="0,3"><Lamp brightness="5" neighbour="." /></Object>
          <Object name="Hook" shown="false" />
        </Object>
        """;

    [Fact]
    public void Copy_has_its_fields_and_references_before_its_first_hook()
    {
        Write("LampPost", LampPost);

        // The folder and the extension in the address do not matter here; the file is found by its
        // name.
        var post = Assets.Copy("Assets/Any/LampPost.prefab");
        var lamp = post.Get<Lamp>()!;

        Assert.Equal(("LampPost(Clone)", "Post", 12, 2), (post.Name, post.Tag, post.Layer, lamp.seenBrightness));
        Assert.Equal(["Hook", "Head"], lamp.hooks.Select(hook => hook.Name));
        // The attribute names an object, but the field is a Lamp, so it receives that object's
        // component.
        Assert.Same(post.Child(0).Get<Lamp>(), lamp.neighbour);
        Assert.Equal([("red", 7), ("blue", 0)], lamp.sparks.Select(spark => (spark.name, spark.heat)));
        Assert.Equal((true, false), (post.Child(0).IsActive, post.Child(1).IsActive));
    }

    [Fact]
    public void Template_can_be_changed_where_another_uses_it()
    {
        Write("LampPost", LampPost);
        // The nested Hook has the name of a child in the template and therefore changes that
        // child. Were it added instead, the post would have three children, not two.
        Write("Street", """
            <Object>
              <LampPost name="First" light="9" at="4,0"><Object name="Hook" shown="true" /></LampPost>
              <LampPost name="Second" />
            </Object>
            """);

        var street = Assets.Copy("Street");
        var first = street.Find("First")!;

        // The exposed value reaches only the first post; the second keeps the 5 of the template.
        Assert.Equal((9f, 5f), (first.Find("Head")!.Get<Lamp>()!.brightness, street.Find("Second/Head")!.Get<Lamp>()!.brightness));
        Assert.Equal((new Vector2(4, 0), true, 2), (first.LocalPosition, first.Find("Hook")!.IsActive, first.Children.Count));
    }

    [Fact]
    public void Map_uses_a_template_rather_than_a_component_of_the_same_name()
    {
        // The file shares its name with the component Lamp. Only the template has a child Head, so
        // finding that child below shows which of the two was used.
        Write("Lamp", LampPost);
        File.WriteAllText(Path.Combine(folder, "Street.tmx"), """
            <map><objectgroup name="Ground"><object class="Lamp" x="56" y="0">
              <properties><property name="light" value="9"/></properties>
            </object></objectgroup></map>
            """);
        // The map was written without Write, so the folder has to be opened again to include it.
        Assets.Open(folder);

        Assert.Equal(9, Assets.Copy("Street").Find("Ground/Lamp/Head")!.Get<Lamp>()!.brightness);
    }

    [Theory]
    [InlineData("""<Object><Lantern /></Object>""", "Lantern")]
    [InlineData("""<Object><Lamp brigthness="3" /></Object>""", "brigthness")]
    [InlineData("""<Object><Lamp brightness="much" /></Object>""", "much")]
    [InlineData("""<Object><Lamp neighbour="Nobody" /></Object>""", "Nobody")]
    [InlineData("""<Object colour="red" />""", "colour")]
    [InlineData("""<Bad />""", "itself")]
    [InlineData("""<Object><Lamp /><Object name="Switch"><Button click="Shine; Glow" /></Object></Object>""", "Shine")]
    [InlineData("""<Object><Image sprite="ui/unknown" /></Object>""", "ui/unknown")]
    [InlineData("""<Object><AnimationController sheet="Swing" /></Object>""", "Swing")]
    public void Mistake_is_reported_with_its_line_and_the_rest_still_works(string text, string named)
    {
        Write("Bad", "<!-- first line -->\n" + text);
        var problems = new List<(Place Place, string Reason)>();

        Assets.Check("Bad", (place, reason) => problems.Add((place, reason)));

        // Exactly one problem is expected, so valid parts next to the mistake must not be
        // reported.
        var (place, reason) = Assert.Single(problems);
        Assert.Equal(2, place.Line);
        Assert.Contains(named, reason);
    }

    [Theory]
    [InlineData("""<Mark at="1" call="Shine" />""", "Shine")]
    [InlineData("""<Move what="Wick" turn="0:0 1:9" />""", "Wick")]
    public void Motion_sheet_that_does_not_fit_its_object_is_reported(string part, string named)
    {
        // The sheet is sound by itself and fails only against the object that uses it: its Lamp
        // has no method Shine, and there is no child Wick.
        Write("Swing", $"""<MotionSheet><State name="Swing">{part}</State></MotionSheet>""");
        Write("Bad", """<Object><Lamp /><AnimationController sheet="Swing" /></Object>""");
        var problems = new List<string>();
        Assets.Check("Bad", (_, reason) => problems.Add(reason));
        Assert.Contains(named, Assert.Single(problems));
    }

    [Fact]
    public void Data_asset_is_loaded_by_address()
    {
        Write("Warm", """<LampStyle colour="amber" steps="1, 2, 3" />""");

        var style = Assets.Data<LampStyle>("Warm");

        Assert.Equal(("amber", 3), (style.colour, style.steps.Length));
    }

    [Fact]
    public void Copy_of_a_live_object_has_its_current_values_and_refers_to_its_own_parts()
    {
        Write("LampPost", LampPost);
        var post = Assets.Copy("LampPost");
        // Changed after copying, so a second copy taken from the template would show 2 instead of
        // 3.
        post.Get<Lamp>()!.brightness = 3;

        var copy = post.Copy();

        Assert.Equal(3, copy.Get<Lamp>()!.brightness);
        // References inside the copied tree must lead to the copy's own children, not to those of
        // the live object.
        Assert.Same(copy.Child(0).Get<Lamp>(), copy.Get<Lamp>()!.neighbour);
        Assert.Same(copy.Child(1), copy.Get<Lamp>()!.hooks[0]);
        Assert.Equal((true, false), (copy.Child(0).IsActive, copy.Child(1).IsActive));
    }

    [Fact]
    public void Callers_waiting_for_a_pool_each_get_their_own_copy()
    {
        Write("LampPost", LampPost);
        var pool = new Pool("LampPost");
        var taken = new List<GameObject>();

        async Task Take()
        {
            // With nothing ready in the pool this waits until a frame has run, hence the empty
            // list after three calls.
            var copy = await pool.Take();
            copy.Show();
            taken.Add(copy);
        }
        for (var i = 0; i < 3; i++) _ = Take();
        Assert.Empty(taken);
        world.Run(frames: 1);
        Assert.Equal(3, taken.Distinct().Count());

        taken[1].Hide();
        // Hiding has given the copy back, so this call finishes at once, without a frame, and adds
        // the same object as the fourth entry.
        _ = Take();
        Assert.Same(taken[1], taken[3]);
    }

    [Fact]
    public void New_scene_destroys_all_objects_but_those_that_survive()
    {
        Write("Night", """<Scene index="4"><Object name="Moon"><Lamp /></Object><Object name="Cloud" shown="false" /></Scene>""");
        var old = world.Probe("old");
        var service = world.Probe("service");
        service.Object.Survives = true;

        var load = Scenes.Load("Night");
        // Asking again while the load is pending returns the same load, not a second one.
        Assert.Same(load, Scenes.Load("Night"));
        // Not awaited, because the frames run on the next line are what carry it out.
        _ = load.Activate();
        world.Run(frames: 2);

        // The variable still refers to a probe; comparing a destroyed component with null gives
        // true.
        Assert.True(old == null && service != null);
        Assert.Equal(("Night", 4), (Scenes.ActiveName, Scenes.ActiveIndex));
        // The surviving root comes first, then the scene's objects in file order, hidden ones
        // included.
        Assert.Equal(["service", "Moon", "Cloud"], World.Current.Roots.Select(root => root.Name));
        Assert.Throws<ArgumentException>(() => Scenes.Load("Nowhere"));
    }
}
