using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.DungeonModes.Challenges;

/// <summary>The rules of a run's tier. The run tells them what happens, and they tell it when one of them was broken.</summary>
public sealed class ChallengeRules
{
    readonly List<DungeonChallengeDataSO> challenges = [];

    public IReadOnlyList<DungeonChallengeDataSO> All => challenges;

    /// <param name="saved">The progress of a run that goes on, by the rules' ids.</param>
    /// <param name="onBroken">Takes a rule that was broken.</param>
    public void Begin(int dungeonId, int tier, Dictionary<int, int>? saved, Action<DungeonChallengeDataSO> onBroken)
    {
        Clear();
        var table = SheetDataManager.Instance.challengeDungeonDataSO;
        foreach (var id in table.GetTierConfig(dungeonId, tier))
        {
            var rule = SheetDataManager.Instance.dungeonChallengeDataSO[id].SetUp(table.GetChallengeDifficulty(dungeonId, id));
            rule.Init();
            rule.progress = saved?.GetValueOrDefault(id, rule.progress) ?? rule.progress;
            rule.onResult += (broken, isKept) => { if (!isKept) onBroken(broken); };
            challenges.Add(rule);
        }
        if (challenges.Count > 0) Character.onSpawn += OnCharacterSpawn;
    }

    public void Clear()
    {
        Character.onSpawn -= OnCharacterSpawn;
        foreach (var rule in challenges) rule.Clear();
        challenges.Clear();
    }

    public Dictionary<int, int> Progress => challenges.ToDictionary(static rule => rule.id, static rule => rule.progress);

    public bool KeepTime => challenges.Exists(static rule => rule.KeepsTime);

    /// <summary>With this card in hand one of them would be broken from the beginning.</summary>
    public bool Forbid(BuffCardSO card) => challenges.Exists(rule => rule.Forbids(card));

    /// <summary>With less than this one of them is broken.</summary>
    public int LeastHealth(int most) => challenges.Select(rule => rule.LeastHealth(most)).DefaultIfEmpty().Max();

    public void OnStageStart() { foreach (var rule in challenges) rule.OnStageStart(); }
    public void OnBattleStateChanged(bool active) { foreach (var rule in challenges) rule.OnBattleStateChanged(active); }
    public void OnApplyBuff() { foreach (var rule in challenges) rule.OnApplyBuff(); }
    public void OnRevive() { foreach (var rule in challenges) rule.OnRevive(); }
    void OnCharacterSpawn(Character character) { foreach (var rule in challenges) rule.OnCharacterSpawn(character); }
}
