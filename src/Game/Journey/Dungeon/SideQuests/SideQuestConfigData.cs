namespace Game.Journey.Dungeon.SideQuests;

/// <summary>The settings of a side quest. Ids and difficulties count from 0.</summary>
/// <param name="config">The hits that the person or cage can take, or the seconds to survive.</param>
/// <param name="maxEnemy">How many enemies may be alive at the same time.</param>
/// <param name="hpFine">Percent of health that a failure costs.</param>
public sealed record SideQuestConfigData(int id, int difficulty, int config, int maxEnemy, int hpFine);
