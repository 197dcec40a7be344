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

    /// <summary>A picture that fades has an operation of the same name, which no template can mean.</summary>
    [Fact]
    public void A_call_finds_the_operation_that_can_take_its_argument()
    {
        using var world = new TestWorld();
        var hall = new GameObject("Hall").Add<Hall>();
        var door = new GameObject("Door", hall.Object);
        door.Add<FadeGroup>();

        Call.Run(door.Add<Image>(), "Enter(Shop)");

        Assert.Equal("Shop", hall.entered);
    }
}
