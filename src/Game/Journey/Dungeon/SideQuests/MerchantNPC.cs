using System.Numerics;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Hunters;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>The merchant of the escort quest. Walks to his goal and stops briefly when hit.</summary>
public sealed class MerchantNPC : SideQuestNPC, IFrame
{
    const float GoalX = 41.5f, HitPauseSeconds = 0.45f;

    /// <summary>Units per second.</summary>
    public float speed = 1;

    Func<bool>? rests;
    Action? onArrived;
    double pausesUntil;

    /// <summary>Starts to walk to the goal, then calls back.</summary>
    /// <param name="rests">Returns true while the merchant must wait.</param>
    public void Walk(Func<bool> rests, Action onArrived) => (this.rests, this.onArrived) = (rests, onArrived);

    public override void SetUp(int hits)
    {
        onArrived = null;
        base.SetUp(hits);
        Face(-1);   // toward the arriving hunters
    }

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

    void Face(int way) => anim.Object.Scale = new Vector2(way, 1);

    protected override void PlayOnce(string animation)
    {
        pausesUntil = Clock.Now + HitPauseSeconds;
        anim.Animation.Set(animation, loop: false);
        anim.Animation.Queue(start, loop: true);
    }

    /// <summary>One frame of the walk. Calls back when the merchant arrives.</summary>
    public void Frame()
    {
        if (onArrived is not { } call || isDead || rests!() || Clock.Now < pausesUntil) return;
        Position = BattleDungeonController.Instance!.FloorAt(Position.X + speed * Clock.FrameSeconds);
        if (Position.X < GoalX) return;
        onArrived = null;
        call();
    }
}
