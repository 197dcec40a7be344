using Engine.Objects;
using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Fighters;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.DungeonModes.Challenges;

/// <summary>
/// A rule that makes a dungeon harder. The collection holds one template of each kind; a run makes copies of those that
/// its tier names, with the strength that the dungeon has for them, and tells them what happens.
/// </summary>
public abstract class DungeonChallengeDataSO : DataAsset
{
    public int id;

    /// <summary>What the rule's number is here: hits, seconds or percent.</summary>
    public int Strength { get; private set; }

    /// <summary>Hits taken, health left, seconds gone.</summary>
    [NotAuthored] public int progress;

    /// <summary>Whether it was kept; the first false loses the run.</summary>
    public event Action<DungeonChallengeDataSO, bool>? onResult;

    /// <summary>What is seen of it has changed.</summary>
    public event Action<DungeonChallengeDataSO>? onUpdated;

    public DungeonChallengeDataSO SetUp(int strength)
    {
        var copy = (DungeonChallengeDataSO)MemberwiseClone();
        (copy.Strength, copy.progress, copy.onResult, copy.onUpdated) = (strength, 0, null, null);
        return copy;
    }

    // What a run tells it

    /// <summary>It begins to watch.</summary>
    public virtual void Init() { }

    /// <summary>The run is over: it lets go of all that it watched.</summary>
    public virtual void Clear() { }

    public virtual void OnStageStart() { }

    /// <summary>The stage's fight has begun, or is over.</summary>
    public virtual void OnBattleStateChanged(bool active) { }

    /// <summary>The hunters' bonuses have been counted anew, from nothing.</summary>
    public virtual void OnApplyBuff() { }

    public virtual void OnRevive() { }

    /// <summary>Somebody comes onto the stage, the hunters too.</summary>
    public virtual void OnCharacterSpawn(Character character) { }

    // What it answers

    /// <summary>Only some rules can lose a run.</summary>
    public virtual bool CanLose => false;

    /// <summary>It counts the seconds of every fight: no other clock runs then.</summary>
    public virtual bool KeepsTime => false;

    /// <summary>Nobody could keep the rule with that card.</summary>
    public virtual bool Forbids(BuffCardSO card) => false;

    /// <summary>What the hunters need to keep of that much health.</summary>
    public virtual int LeastHealth(int most) => 0;

    /// <summary>The run is still within the rule.</summary>
    protected virtual bool Check() => true;

    /// <summary>How much of what it allows is left, 0 to 1.</summary>
    public virtual float Left => 1;

    /// <summary>For the list of rules, such as "Enemy attack +20%".</summary>
    public static string Describe(int id, int strength) => string.Format(LocalizationHandler.GetText($"Challenge/Detail{id}"), strength);

    /// <summary>For the battle, such as "Limit 3/5".</summary>
    public virtual string Status => string.Format(LocalizationHandler.GetText($"Challenge/ChallengeDetail{id}", "{0}"), Strength);

    protected void Judge() => onResult?.Invoke(this, Check());
    protected void RaiseUpdated() => onUpdated?.Invoke(this);
}

/// <summary>The ten kinds, in the order of their ids.</summary>
public sealed class ChallengeCollection : DataAsset
{
    public List<DungeonChallengeDataSO> challenges = [];
}
