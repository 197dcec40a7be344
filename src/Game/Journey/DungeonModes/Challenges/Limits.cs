using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Rules;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.DungeonModes.Challenges;

/// <summary>
/// A limit for each stage's fight that loses the run when it is reached. It starts again after a revival. Side quests and
/// platforms do not use it up.
/// </summary>
public abstract class StageLimit : DungeonChallengeDataSO
{
    protected static bool IsFighting => BattleDungeonController.Instance is { isReady: true };

    public override bool CanLose => true;
    protected override bool Check() => progress < Strength;

    public override void OnStageStart() => Reset();
    public override void OnRevive() => Reset();

    void Reset()
    {
        progress = 0;
        RaiseUpdated();
    }
}

/// <summary>Limits the hits that the hunters take. An attack that hits several times counts once.</summary>
public sealed class HitChallengeDataSO : StageLimit
{
    public override float Left => 1 - (float)progress / Math.Max(1, Strength);
    public override string Status => string.Format(LocalizationHandler.GetText("Challenge/ChallengeDetail0", "Limit {0}/{1}"), progress, Strength);

    public override void Init() => Character.onHit += OnHit;
    public override void Clear() => Character.onHit -= OnHit;

    void OnHit(Character victim, Character? attacker, bool isFirstHit)
    {
        if (!IsFighting || victim is not PlayerController || !isFirstHit) return;
        progress++;
        ReportResult();
        RaiseUpdated();
    }
}

/// <summary>The run is lost when the active hunter's health falls below a share of its maximum.</summary>
public sealed class BloodChallengeDataSO : DungeonChallengeDataSO
{
    PlayerController? player;
    int maxHp;

    /// <summary>The active hunter's health in percent of its maximum.</summary>
    int Percent => maxHp <= 0 ? 0 : (int)((long)progress * 100 / maxHp);

    public override bool CanLose => true;

    /// <summary>Reaches 0 one percent below the limit, where the rule is broken.</summary>
    public override float Left => Math.Clamp((Percent + 1 - Strength) / (101f - Strength), 0, 1);

    public override string Status => string.Format(LocalizationHandler.GetText("Challenge/ChallengeDetail1", "Limit {0}/{1}"), $"{Strength}%", $"{Percent}%HP");

    public override bool Forbids(BuffCardSO card) => card is FountainFocusSO;

    /// <summary>The least health that keeps the rule, given the maximum health.</summary>
    int LeastHealth(int most) => (int)(((long)Strength * most + 99) / 100);

    protected override bool Check() => Percent >= Strength;

    public override void Init()
    {
        player = PlayerController.Instance!;
        player.onHurt += OnUpdateStat;
        (progress, maxHp) = (player.currentHp, player.GetMaxHealth());
    }

    public override void Clear() => player?.onHurt -= OnUpdateStat;

    /// <summary>
    /// Lets the living hunters begin a fight with at least the health that keeps the rule. They may have lost more in a side quest
    /// or to traps, where the rule does not apply.
    /// </summary>
    public override void OnBattleStateChanged(bool active)
    {
        if (active) player!.SetHealth(Raise(player.currentHp, player.GetMaxHealth()), Raise(player.storeCurrentHp, player.GetOtherMaxHealth()));
        int Raise(int health, int most) => health < 1 ? health : Math.Max(health, LeastHealth(most));
    }

    /// <summary>Called when the active hunter's health may have changed. Healing does not break the rule.</summary>
    void OnUpdateStat(int hp, int maxHp, int kb, int maxKb)
    {
        (progress, this.maxHp) = (hp, maxHp);
        RaiseUpdated();
        if (!player!.isHealing) ReportResult();
    }
}

/// <summary>Limits the seconds of fighting.</summary>
public sealed class DungeonTimeChallengeSO : StageLimit
{
    public override bool KeepsTime => true;
    public override float Left => (float)SecondsLeft / Math.Max(1, Strength);

    public override string Status =>
        string.Format(LocalizationHandler.GetText("Challenge/ChallengeDetail9", "{0}"), GameUtility.Duration(TimeSpan.FromSeconds(SecondsLeft)));

    int SecondsLeft => Math.Max(0, Strength - progress);

    public override void Init() => BattleDungeonController.Instance!.StartRoutine(Count());

    /// <summary>Counts the seconds of fighting. When they are used up, the run is lost.</summary>
    IEnumerator<Wait> Count()
    {
        while (true)
        {
            if (IsFighting && !Check()) ReportResult();
            else if (IsFighting) progress++;
            yield return Wait.Seconds(1);
            RaiseUpdated();
        }
    }
}
