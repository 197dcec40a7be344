using Game.Shell.Pools;

namespace Game.Fight.Combat.Flow;

/// <summary>The pool of the areas that call an action when the hunters step in.</summary>
public sealed class PointTriggerSpawner : AddressableSpawner<PointTrigger>
{
    public static PointTriggerSpawner? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;
}
