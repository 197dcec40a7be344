using Game.Journey.Campaign.Screens;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;

namespace Game.Journey.DungeonModes.AutoPlay.Tasks;

// How the run stands

/// <summary>The stage's fight goes on.</summary>
public sealed class IsBattle : ConditionTask
{
    protected override bool Holds => Run is { isReady: true };
}

/// <summary>The last enemy of the stage has died.</summary>
public sealed class IsFinish : ConditionTask
{
    protected override bool Holds => Run is { isFinished: true };
}

public sealed class IsMaxLevelDungeon : ConditionTask
{
    protected override bool Holds => Run is { IsLastStage: true };
}

/// <summary>The old man deals cards before the stage.</summary>
public sealed class IsCardLevel : ConditionTask
{
    protected override bool Holds => Known.dungeonPhase == (int)DungeonPhase.BuffCard;
}

public sealed class IsFountainLevel : ConditionTask
{
    protected override bool Holds => Known.dungeonPhase == (int)DungeonPhase.Fountain;
}

public sealed class IsNormalLevel : ConditionTask
{
    protected override bool Holds => Known.dungeonPhase == (int)DungeonPhase.Normal;
}

/// <summary>Nobody has dealt yet.</summary>
public sealed class CanSelect : ConditionTask
{
    protected override bool Holds => Run is { isCardStarted: false };
}

/// <summary>There is a choice to come or to make.</summary>
public sealed class CanSelectFountain : ConditionTask
{
    protected override bool Holds => Run is { isCardFinished: false };
}

/// <summary>The hunters have left the stage: what follows are pages.</summary>
public sealed class HasLeft : ConditionTask
{
    protected override bool Holds => Run is { HasLeft: true };
}

/// <summary>Somebody speaks, a boss arrives, or a page lies over the stage: nobody can lead the hunters now.</summary>
public sealed class IsHeldUp : ConditionTask
{
    protected override bool Holds =>
        DungeonGameUI.Instance is { HasControls: false } || CampaignGameUI.Instance is { IsDestroyed: false, Object.IsActive: false };
}

/// <summary>Not in the campaign.</summary>
public sealed class IsInDungeon : ConditionTask
{
    protected override bool Holds => Run is not null;
}

/// <summary>Somebody beside the road has asked for help.</summary>
public sealed class IsOnQuest : ConditionTask
{
    protected override bool Holds => Run is { sideQuest: not null };
}
