namespace Game.Journey.Dungeon.Run;

/// <summary>
/// The state of a dungeon run. Only the run itself changes it, in the order that <see cref="RunSteps"/> allows.
/// </summary>
public enum RunPhase
{
    /// <summary>A loading screen covers the stage, or the run has been left. Nothing that happens on the stage counts.</summary>
    Closed,

    /// <summary>Before the fight: the old man's cards, and the way to the start point.</summary>
    BeforeFight,
    Fight,

    /// <summary>All enemies are dead, and the way out is open, possibly through a platform stage.</summary>
    Cleared,
    Fountain,
    SideQuest,

    /// <summary>The hunters have lost the stage. A revival returns to the phase before.</summary>
    Lost,

    /// <summary>The hunters have won and left the stage, fountain or side quest. Only panels follow.</summary>
    Left,
}

/// <summary>The order of a run's phases.</summary>
static class RunSteps
{
    /// <summary>
    /// Whether a phase may follow another. If a stage is won and lost at the same time, this lets only the first result count.
    /// </summary>
    public static bool LeadsTo(this RunPhase now, RunPhase next) => next switch
    {
        RunPhase.Closed => true,
        RunPhase.BeforeFight or RunPhase.Fountain or RunPhase.SideQuest => now == RunPhase.Closed,
        RunPhase.Fight => now == RunPhase.BeforeFight,
        RunPhase.Cleared => now is RunPhase.Fight or RunPhase.BeforeFight,   // a run that was left at the open gate skips the fight
        RunPhase.Left => now is RunPhase.Cleared or RunPhase.Fountain or RunPhase.SideQuest,
        RunPhase.Lost => now is RunPhase.BeforeFight or RunPhase.Fight or RunPhase.Cleared or RunPhase.SideQuest,
        _ => false,
    };
}
