using Engine.Objects;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Shell.Start;

namespace Game.Fight.Enemies;

/// <summary>
/// Counts the dead enemies of each kind in the save, whatever killed them. Deaths in the village do not count. One object serves
/// all scenes.
/// </summary>
public sealed class KillCounter : Component
{
    protected override void OnCreated() => Character.onDie += Count;
    protected override void OnDestroyed() => Character.onDie -= Count;

    static void Count(Character victim, Character? attacker, int skillSource)
    {
        if (Scenes.ActiveName == SceneKey.MENU || victim.IsHunter) return;
        var counts = DataManager.Instance.userProgressSaveData.monsterSlayCount;
        var kind = KillNames.Of(victim);
        counts[kind] = counts.GetValueOrDefault(kind) + 1;
    }
}
