using Engine.Objects;
using Engine.Templates;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Fighters;
using Game.Journey.Dungeon.Cards;

namespace Game.Journey.Dungeon.Rules;

/// <summary>
/// A rule that makes a dungeon harder. The collection holds one template of each kind. A run copies the rules of its tier, with
/// the strength set for its dungeon, and calls them when something happens.
/// </summary>
public abstract class DungeonChallengeDataSO : DataAsset
{
    public int id;   // index among the columns of its table

    /// <summary>The rule's number in this dungeon: hits, seconds or percent.</summary>
    public int Strength { get; private set; }

    /// <summary>Hits taken, health left or seconds used, depending on the rule.</summary>
    [NotAuthored] public int progress;

    /// <summary>Reports whether the rule was kept. The first false loses the run.</summary>
    public event Action<DungeonChallengeDataSO, bool>? onResult;

    /// <summary>The progress has changed, and with it what the player sees of the rule.</summary>
    public event Action<DungeonChallengeDataSO>? onUpdated;

    /// <summary>Returns a copy of this template with its own strength and progress.</summary>
    public DungeonChallengeDataSO SetUp(int strength)
    {
        var copy = (DungeonChallengeDataSO)MemberwiseClone();
        (copy.Strength, copy.progress, copy.onResult, copy.onUpdated) = (strength, 0, null, null);
        return copy;
    }

    // Called by the run

    /// <summary>The run begins or continues: subscribe to events.</summary>
    public virtual void Init() { }

    /// <summary>The run has ended: unsubscribe.</summary>
    public virtual void Clear() { }

    /// <summary>A stage, fountain or side quest is being set up, for a new run or a continued one.</summary>
    public virtual void OnStageStart() { }

    /// <summary>The stage's fight has begun, or is over.</summary>
    public virtual void OnBattleStateChanged(bool active) { }

    /// <summary>The hunters' bonuses have been recalculated, so the rule must apply its own again.</summary>
    public virtual void OnApplyBuff() { }

    public virtual void OnRevive() { }

    /// <summary>A fighter has spawned: an enemy or the hunters.</summary>
    public virtual void OnCharacterSpawn(Character character) { }

    // Asked by the run

    /// <summary>Breaking the rule loses the run. Other rules only make the fights harder.</summary>
    public virtual bool CanLose => false;

    /// <summary>The rule limits the time itself, so stages have no other time limit.</summary>
    public virtual bool KeepsTime => false;

    /// <summary>The card would make it impossible to keep the rule.</summary>
    public virtual bool Forbids(BuffCardSO card) => false;

    /// <summary>Whether the rule is still kept.</summary>
    protected virtual bool Check() => true;

    /// <summary>The share of the allowed hits, health or time that is left, 0 to 1.</summary>
    public virtual float Left => 1;

    /// <summary>The text for the list of rules, such as "Enemy attack +20%".</summary>
    public static string Describe(int id, int strength) => string.Format(LocalizationHandler.GetText($"Challenge/Detail{id}"), strength);

    /// <summary>The text during the fight, such as "Limit 3/5".</summary>
    public virtual string Status => string.Format(LocalizationHandler.GetText($"Challenge/ChallengeDetail{id}", "{0}"), Strength);

    /// <summary>Checks the rule and reports the result. If it was broken, the run is lost.</summary>
    protected void ReportResult() => onResult?.Invoke(this, Check());
    protected void RaiseUpdated() => onUpdated?.Invoke(this);
}
