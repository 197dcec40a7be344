using Engine.Objects;
using Engine.Physics;

namespace Game.Journey.Battlefield.Props;

/// <summary>An area that shows objects when something with the right tag enters it.</summary>
public sealed class ObjectActivator : Component, ITriggerEnter, ITriggerLeave
{
    public string activatorTag = "Player";

    /// <summary>Hides the objects again when the area is empty.</summary>
    public bool deactivateOnExit;
    public List<GameObject> objects = [];

    int inside;   // colliders with the tag that are in the area

    public void TriggerEnter(Collider other)
    {
        if (other.Object.Tag == activatorTag && inside++ == 0) Show(true);
    }

    public void TriggerLeave(Collider other)
    {
        if (other.Object.Tag == activatorTag && --inside == 0 && deactivateOnExit) Show(false);
    }

    /// <summary>Shows or hides all the objects.</summary>
    void Show(bool shown) => objects.ForEach(one => one.Shown = shown);
}
