namespace Game.Fight.Combat.Flow;

/// <summary>An area that also reacts to hunters who blink (teleport) across it without touching it.</summary>
interface IBlinkTrigger
{
    /// <summary>Called when the hunters have blinked across.</summary>
    void Crossed();
}
