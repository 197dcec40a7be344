/*
 * Runs a behaviour tree from an XML sheet in a test world and checks which branch is at work after
 * each change. The sheet uses the two node types declared here: IsSet turns a flag into success or
 * failure, and Work notes its begin and end in the probe's diary, which the test reads through its
 * world. The sheet is written to a temporary folder and opened as assets before the tree is added.
 */
using Engine.Behaviour;
using Engine.Templates;

namespace Engine.Tests.Behaviour;

public sealed class IsSet : TreeCondition
{
    public Shared<bool> flag = new(false);
    protected override NodeStatus OnUpdate() => flag.Value ? NodeStatus.Success : NodeStatus.Failure;
}

public sealed class Work : TreeNode
{
    public string name = "";
    public int frames = 1;
    int left;

    List<string> Diary => ((Probe)Tree.Get<Probe>()!).Diary;
    /// <summary>
    /// Add returns a bool only to fit into this tuple. The countdown is set at each start, so
    /// interrupted work starts over.
    /// </summary>
    protected override void OnStart() => (left, _) = (frames, Add("begins"));
    /// <summary>
    /// With frames = 2 the first update leaves 1 and goes on, the second leaves 0 and succeeds.
    /// </summary>
    protected override NodeStatus OnUpdate() => --left > 0 ? NodeStatus.Running : NodeStatus.Success;
    protected override void OnEnd() => Add("ends");
    bool Add(string what) { Diary.Add($"{name} {what}"); return true; }
}

public sealed class TreeTests : IDisposable
{
    const string Watch = """
        <TreeSheet>
          <Repeat>
            <Selector interrupts="true">
              <Sequence><IsSet flag="Danger" /><Work name="flee" frames="2" /></Sequence>
              <Sequence><IsSet flag="true" /><Work name="walk" frames="9" /></Sequence>
            </Selector>
          </Repeat>
        </TreeSheet>
        """;

    readonly string folder = Directory.CreateTempSubdirectory("trees").FullName;
    readonly TestWorld world = new();

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void A_higher_branch_interrupts_a_lower_one_when_its_test_holds()
    {
        File.WriteAllText(Path.Combine(folder, "Watch.xml"), Watch);
        Assets.Open(folder);
        var home = world.Probe("hunter").Object;
        world.Read();
        var tree = home.Add(new BehaviorTree { sheet = "Watch" });

        world.Run(frames: 3);
        Assert.Equal("hunter.start walk begins", world.Read());

        tree.SetVariable("Danger", true);
        world.Run(frames: 1);
        Assert.Equal("walk ends flee begins", world.Read());

        tree.SetVariable("Danger", false);
        world.Run(frames: 2);
        Assert.Equal("flee ends walk begins", world.Read());

        // Switching the tree off ends the running work without a frame being run.
        tree.IsOn = false;
        Assert.Equal("walk ends", world.Read());
        tree.IsOn = true;
        world.Run(frames: 1);
        Assert.Equal(("walk begins", false), (world.Read(), tree.GetVariable<bool>("Danger")));
    }
}
