using Engine.Objects;
using Engine.Physics;

namespace Game.Journey.Battlefield.Props;

/// <summary>An area that shows objects when something with the right tag enters it.</summary>
public sealed class ObjectActivator : Component, ITriggerEnter, ITriggerLeave
{
    /// <summary>
    /// Seconds from when the area is empty until the objects are hidden. Hunters that vanish for a moment during a skill must still
    /// stand on them.
    /// </summary>
    const float SecondsUntilHidden = 0.5f;

    public string activatorTag = "Player";

    /// <summary>Hides the objects again when the area is empty.</summary>
    public bool deactivateOnExit;
    public List<GameObject> objects = [];

    int inside;   // colliders with the tag that are in the area

    public void TriggerEnter(Collider other)
    {
        if (other.Object.Tag != activatorTag || inside++ > 0) return;
        CancelCall(Hide);
        objects.ForEach(static one => one.Show());
    }

    public void TriggerLeave(Collider other)
    {
        if (other.Object.Tag == activatorTag && --inside == 0 && deactivateOnExit) CallLater(Hide, SecondsUntilHidden);
    }

    void Hide() => objects.ForEach(static one => one.Hide());
}
