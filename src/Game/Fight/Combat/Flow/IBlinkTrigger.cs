namespace Game.Fight.Combat.Flow;

/// <summary>An area that also notices hunters who blink across it.</summary>
interface IBlinkTrigger
{
    void Crossed();
}
