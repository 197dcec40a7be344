using Engine.Interface;
using Engine.Objects;

namespace Engine.Tests.Objects;

public sealed class CallTests
{
    sealed class Hall : Component
    {
        public string entered = "";
        public void Enter(string door) => entered = door;
    }

    /// <summary>The door has an Enter as well, that of its FadeGroup, but that one takes no text.</summary>
    [Fact]
    public void Call_finds_the_method_that_takes_its_argument()
    {
        using var world = new TestWorld();
        var hall = new GameObject("Hall").Add<Hall>();
        var door = new GameObject("Door", hall.Object);
        door.Add<FadeGroup>();

        Call.Run(door.Add<Image>(), "Enter(Shop)");

        Assert.Equal("Shop", hall.entered);
    }
}
