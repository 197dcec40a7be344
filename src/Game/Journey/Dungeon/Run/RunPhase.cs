namespace Game.Journey.Dungeon.Run;

/// <summary>Where a run stands. Everybody asks this one fact; the run alone moves it on, by the steps of <see cref="RunSteps"/>.</summary>
public enum RunPhase
{
    /// <summary>Behind the curtain, or left for good: nothing on the stage counts.</summary>
    Closed,

    /// <summary>The old man's cards, and the way to the fight.</summary>
    Road,
    Fight,

    /// <summary>Nobody is left, and the way on is open.</summary>
    Cleared,
    Fountain,
    SideQuest,

    /// <summary>The hunters lie on the ground; everything waits for what they do about it.</summary>
    Beaten,

    /// <summary>The hunters have left the stage: it is won, and what follows are pages.</summary>
    Left,
}

static class RunSteps
{
    /// <summary>Of two ends that come together the first one counts: the other may not follow it.</summary>
    public static bool LeadsTo(this RunPhase now, RunPhase next) => next switch
    {
        RunPhase.Closed => true,
        RunPhase.Road or RunPhase.Fountain or RunPhase.SideQuest => now == RunPhase.Closed,
        RunPhase.Fight => now == RunPhase.Road,
        RunPhase.Cleared => now is RunPhase.Fight or RunPhase.Road,   // a run may have been left at the open gate
        RunPhase.Left => now is RunPhase.Cleared or RunPhase.Fountain or RunPhase.SideQuest,
        RunPhase.Beaten => now is RunPhase.Road or RunPhase.Fight or RunPhase.Cleared or RunPhase.SideQuest,
        _ => false,
    };
}
