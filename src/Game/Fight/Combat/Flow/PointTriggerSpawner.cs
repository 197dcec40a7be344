using Game.Shell.Pools;

namespace Game.Fight.Combat.Flow;

public sealed class PointTriggerSpawner : AddressableSpawner<PointTrigger>
{
    public static PointTriggerSpawner? Instance { get; private set; }

    protected override void OnCreated() => Instance = this;
}
