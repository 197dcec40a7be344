using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;

namespace Game.Journey.Dungeon.AutoPlay.Tasks;

// The state of the run

/// <summary>The stage's fight is going on.</summary>
public sealed class IsBattle : ConditionTask
{
    protected override bool Holds => Run is { isReady: true };
}

/// <summary>The last enemy of the stage has died, or the stage is a fountain.</summary>
public sealed class IsFinish : ConditionTask
{
    protected override bool Holds => Run is { isFinished: true };
}

/// <summary>This is the last stage of the run.</summary>
public sealed class IsMaxLevelDungeon : ConditionTask
{
    protected override bool Holds => Run is { IsLastStage: true };
}

/// <summary>The old man offers cards before this stage.</summary>
public sealed class IsCardLevel : ConditionTask
{
    protected override bool Holds => Variables.dungeonPhase == (int)DungeonPhase.BuffCard;
}

/// <summary>The hunters are at a fountain.</summary>
public sealed class IsFountainLevel : ConditionTask
{
    protected override bool Holds => Variables.dungeonPhase == (int)DungeonPhase.Fountain;
}

/// <summary>The stage begins with the way to its fight: no cards are offered, and it is no fountain.</summary>
public sealed class IsNormalLevel : ConditionTask
{
    protected override bool Holds => Variables.dungeonPhase == (int)DungeonPhase.Normal;
}

/// <summary>No cards have been offered on this stage yet. Also true on stages without the old man.</summary>
public sealed class CanSelect : ConditionTask
{
    protected override bool Holds => Run is { isCardStarted: false };
}

/// <summary>The fountain's choice has not been made yet.</summary>
public sealed class CanSelectFountain : ConditionTask
{
    protected override bool Holds => Run is { isCardFinished: false };
}

/// <summary>The hunters have left the stage; only panels follow.</summary>
public sealed class HasLeftStage : ConditionTask
{
    protected override bool Holds => Run is { HasLeft: true };
}

/// <summary>The controls are hidden: during a dialogue, a boss's arrival, or while a panel covers the stage.</summary>
public sealed class AreControlsHidden : ConditionTask
{
    protected override bool Holds =>
        DungeonGameUI.Instance is { HasControls: false } || CampaignGameUI.Instance is { IsDestroyed: false, Object.IsActive: false };
}

/// <summary>The fight belongs to a dungeon run, not to the campaign.</summary>
public sealed class IsInDungeon : ConditionTask
{
    protected override bool Holds => Run is not null;
}

/// <summary>The current stage is a side quest.</summary>
public sealed class HasSideQuest : ConditionTask
{
    protected override bool Holds => Run is { sideQuest: not null };
}
