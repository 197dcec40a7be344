using Game.Fight.Combat.Fighters;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.Dungeon.Rules;

/// <summary>The challenge rules of the current run. Passes the run's events on to them, and reports when one is broken.</summary>
public sealed class ChallengeRules
{
    readonly List<DungeonChallengeDataSO> challenges = [];

    public IReadOnlyList<DungeonChallengeDataSO> All => challenges;

    /// <summary>Replaces the rules, and starts to watch them.</summary>
    /// <param name="rules">Copies for this run, with their strength.</param>
    /// <param name="saved">The progress of a continued run, by rule id.</param>
    /// <param name="onBroken">Called with a rule that was broken.</param>
    public void Begin(IEnumerable<DungeonChallengeDataSO> rules, Dictionary<int, int>? saved, Action<DungeonChallengeDataSO> onBroken)
    {
        Clear();
        foreach (var rule in rules)
        {
            rule.Init();
            rule.progress = saved?.GetValueOrDefault(rule.id, rule.progress) ?? rule.progress;
            rule.onResult += (broken, isKept) => { if (!isKept) onBroken(broken); };
            challenges.Add(rule);
        }
        if (challenges.Count > 0) Character.onSpawn += OnCharacterSpawn;
    }

    /// <summary>Removes all rules. They stop watching the run.</summary>
    public void Clear()
    {
        Character.onSpawn -= OnCharacterSpawn;
        foreach (var rule in challenges) rule.Clear();
        challenges.Clear();
    }

    /// <summary>Each rule's progress, by its id, for the save.</summary>
    public Dictionary<int, int> Progress => challenges.ToDictionary(static rule => rule.id, static rule => rule.progress);

    /// <summary>One of the rules limits the time, so stages have no other time limit.</summary>
    public bool KeepTime => challenges.Exists(static rule => rule.KeepsTime);

    /// <summary>Whether a card would make it impossible to keep one of the rules.</summary>
    public bool Forbid(BuffCardSO card) => challenges.Exists(rule => rule.Forbids(card));

    public void OnStageStart() { foreach (var rule in challenges) rule.OnStageStart(); }
    public void OnBattleStateChanged(bool active) { foreach (var rule in challenges) rule.OnBattleStateChanged(active); }
    public void OnApplyBuff() { foreach (var rule in challenges) rule.OnApplyBuff(); }
    public void OnRevive() { foreach (var rule in challenges) rule.OnRevive(); }
    void OnCharacterSpawn(Character character) { foreach (var rule in challenges) rule.OnCharacterSpawn(character); }
}
