using Engine.Objects;
using Engine.Physics;

namespace Game.Journey.Battlefield.Props;

/// <summary>An area that shows things while somebody with the right tag stands in it.</summary>
public sealed class ObjectActivator : Component, ITriggerEnter, ITriggerLeave
{
    public string activatorTag = "Player";

    /// <summary>They vanish again when nobody is left.</summary>
    public bool deactivateOnExit;
    public List<GameObject> objects = [];

    int inside;

    public void TriggerEnter(Collider other)
    {
        if (other.Object.Tag == activatorTag && inside++ == 0) Show(true);
    }

    public void TriggerLeave(Collider other)
    {
        if (other.Object.Tag == activatorTag && --inside == 0 && deactivateOnExit) Show(false);
    }

    void Show(bool shown) => objects.ForEach(one => one.Shown = shown);
}
