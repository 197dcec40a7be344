using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>The merchant of the escort quest. Walks to his goal and stops briefly when hit.</summary>
public sealed class MerchantNPC : SideQuestNPC, IFrame
{
    const float GoalX = 41.5f;   // X position of the goal, in units
    const float HitPauseSeconds = 0.45f;   // how long a hit stops him

    /// <summary>How fast he walks, in units per second.</summary>
    public float speed = 1;

    Func<bool>? mustWait;
    Action? onArrived;
    double walksOnAt;   // game time at which he walks on after a hit

    /// <summary>Starts to walk to the goal, then calls back.</summary>
    /// <param name="mustWait">Returns true while the merchant must wait.</param>
    public void Walk(Func<bool> mustWait, Action onArrived) => (this.mustWait, this.onArrived) = (mustWait, onArrived);

    public override void SetUp(int hits)
    {
        onArrived = null;
        base.SetUp(hits);
        anim.Animation.WalkingSpeed = speed;
        Face(-1);   // toward the arriving hunters
    }

    /// <summary>Turns to the goal and plays the walking clip. He moves only after <see cref="Walk"/>.</summary>
    public override void StartQuest()
    {
        Face(1);
        Play(start);
    }

    public override void Win()
    {
        Face(PlayerController.Instance is { } hunters && hunters.Position.X < Position.X ? -1 : 1);
        base.Win();
    }

    /// <summary>Turns to the left (-1) or to the right (1).</summary>
    void Face(int direction) => anim.Object.Scale = new Vector2(direction, 1);

    /// <summary>Plays a clip once, stops the merchant briefly, then returns to the walking clip.</summary>
    protected override void PlayOnce(string animation)
    {
        walksOnAt = Clock.Now + HitPauseSeconds;
        anim.Animation.Set(animation, loop: false);
        anim.Animation.Queue(start, loop: true);
    }

    /// <summary>Runs once per frame: one step of the walk. Calls back when the merchant arrives.</summary>
    public void Frame()
    {
        if (onArrived is not { } call || isDead || mustWait!() || Clock.Now < walksOnAt) return;
        Position = BattleDungeonController.Instance!.FloorAt(Position.X + speed * Clock.FrameSeconds);
        if (Position.X < GoalX) return;
        onArrived = null;
        call();
    }
}
