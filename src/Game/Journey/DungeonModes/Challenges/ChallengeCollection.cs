using Engine.Templates;
using Game.Journey.Dungeon.Rules;

namespace Game.Journey.DungeonModes.Challenges;

/// <summary>A template of each of the ten challenge rules, in the order of their ids.</summary>
public sealed class ChallengeCollection : DataAsset
{
    public List<DungeonChallengeDataSO> challenges = [];
}
