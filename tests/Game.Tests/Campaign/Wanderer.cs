/*
 * Steers the player through a level by deciding afresh in each frame which keys are down. The
 * constructor starts the level and waits for its beginning; Play then chooses between Fight, when
 * a living enemy is known, and Travel, and runs one frame. Enemies are gathered from the static
 * spawn event, so Dispose must be called to let go of it. Progress to the right is remembered in
 * furthest and lastProgress, from which Travel sees that it is stuck.
 */
using System.Numerics;
using Engine.Input;
using Engine.Physics;
using Engine.Time;
using Game.Campaign;
using Game.Campaign.Props;
using Game.Campaign.Stage;
using Game.Combat;
using Game.Data;
using Game.Enemies;
using Game.Tests.Shell;

namespace Game.Tests.Campaign;

/// <summary>
/// Plays a level of the campaign with real keys, like somebody who thinks of nothing: walks to the right, jumps where the
/// ground ends or a trap waits, and strikes whoever is near.
/// </summary>
sealed class Wanderer : IDisposable
{
    const float Reach = 2.2f, OnSameHeight = 2.4f, Below = 1.5f;

    static readonly LayerMask ground = LayerMask.Of(Layers.Platform);
    static readonly LayerMask traps = LayerMask.Of(Layers.Projectile, Layers.Default);

    readonly Village game;
    readonly List<EnemyController> foes = [];
    float furthest;
    double lastProgress;

    public static CampaignGameController Stage => CampaignGameController.Instance!;
    public static PlayerController Player => PlayerController.Instance!;

    /// <summary>Enters a level and waits until the hunters may act.</summary>
    public Wanderer(Village game, CampaignLevel.LevelInfo level)
    {
        this.game = game;
        // Subscribed before the level starts, so enemies that spawn while it loads are also known.
        Character.onSpawn += Greet;
        var hasBegun = false;
        void Begin() => hasBegun = true;
        CampaignGameController.onStageBegin += Begin;
        Controller.StartCampaign(level);
        game.WaitFor(() => hasBegun);
        CampaignGameController.onStageBegin -= Begin;
    }

    /// <summary>
    /// Counts from 1 as the players do, while the lists count from 0: level 1, 1, 2 is found at 0,
    /// 0, 1.
    /// </summary>
    public static CampaignLevel.LevelInfo Level(int chapter, int episode, int level) =>
        SheetDataManager.Instance.chapterData.chapterInfos[chapter - 1].GetEpisode(episode - 1).GetLevel(level - 1);

    void Greet(Character character)
    {
        if (character is EnemyController enemy && !foes.Contains(enemy)) foes.Add(enemy);
    }

    /// <summary>Plays on until the level is won or lost, or the time is up.</summary>
    public bool Play(double seconds, Action? eachFrame = null)
    {
        // Counts frames of 1/60 second: 180 seconds are at most 10800 turns. The keys are set
        // before the frame that reads them.
        for (var frame = seconds * 60; frame > 0 && Stage.isProcessing; frame--)
        {
            if (Foe() is { } foe) Fight(foe);
            else Travel();
            eachFrame?.Invoke();
            game.Run(1 / 60.0);
        }
        // The keys would otherwise stay down for whoever plays next.
        foreach (var key in (ReadOnlySpan<Key>)[Key.A, Key.D, Key.J, Key.Space]) DeviceFeed.Release(key);
        return Stage.isFinished && !Player.isDead;
    }

    /// <summary>
    /// The nearest one that lives and is active, or null when there is none, which sends Play to
    /// Travel.
    /// </summary>
    EnemyController? Foe() =>
        foes.Where(static foe => !foe.isDead && foe.Object.IsActive).MinBy(static foe => Vector2.DistanceSquared(foe.Position, Player.Position));

    void Fight(EnemyController foe)
    {
        // Time spent fighting must not count as being stuck when Travel takes over again.
        lastProgress = Clock.SceneSeconds;
        var way = foe.Position - Player.Position;
        var isNear = Math.Abs(way.X) < Reach && way.Y > -Below;
        // A foe at 1 to the right while the player faces left gives a negative product, so he
        // turns before striking. Within 0.3 the side hardly matters, and turning would only flip
        // to and fro.
        var mustTurn = isNear && Math.Abs(way.X) > 0.3f && way.X * Player.GetFacing() < 0;
        // For a foe more than 1.5 below, the side is of no use: he walks four seconds right and
        // four left until he comes to an edge.
        var goesRight = way.Y > -Below ? way.X > 0 : Clock.SceneSeconds % 8 < 4;   // off the board, then down
        Hold(Key.D, (!isNear || mustTurn) && goesRight);
        Hold(Key.A, (!isNear || mustTurn) && !goesRight);
        Tap(Key.J, isNear && !mustTurn && way.Y < OnSameHeight);
        Tap(Key.Space, way.Y > OnSameHeight || !isNear && MustJump(Math.Sign(way.X)));
    }

    void Travel()
    {
        // Half a unit of new ground counts as progress, so hopping on the spot does not reset the
        // waiting time.
        if (Player.Position.X > furthest + 0.5f) (furthest, lastProgress) = (Player.Position.X, Clock.SceneSeconds);
        var waits = Clock.SceneSeconds - lastProgress;
        var stepsBack = waits % 4 > 3;   // somebody who is stuck takes a run-up
        Hold(Key.D, !stepsBack);
        Hold(Key.A, stepsBack);
        Tap(Key.J, false);
        // In each four seconds without progress he first walks, taps jump between 1.5 and 3, and
        // goes back in the last one.
        Tap(Key.Space, MustJump(1) || waits % 4 is > 1.5 and < 3);
    }

    static bool MustJump(int side)
    {
        var at = Player.Position;
        // On the ground there are three reasons to jump: a wall within 1.2 at a height of 1.3, no
        // ground down to 1.8 below the position at 1.1 ahead (0.8 minus 2.6), or a trap in the box
        // ahead. Lower steps down are simply walked.
        if (!Player.isAirborne)
            return Physics.Ray(at + new Vector2(0, 1.3f), new Vector2(side, 0), 1.2f, ground).IsHit
                || !Physics.Ray(at + new Vector2(side * 1.1f, 0.8f), new Vector2(0, -1), 2.6f, ground).IsHit
                || HasTrap(at + new Vector2(side * 0.6f, 0.1f), at + new Vector2(side * 2.6f, 2.6f));
        // In the air he presses again only when falling faster than 6 with no ground within 5
        // below.
        return Player.rb.Velocity.Y < -6 && !Physics.Ray(at + new Vector2(side * 0.5f, 0), new Vector2(0, -1), 5, ground).IsHit;
    }

    static bool HasTrap(Vector2 corner, Vector2 opposite)
    {
        foreach (var collider in Physics.OverlapBox(corner, opposite, traps))
            if (collider.Object.Get<Blade>() != null || collider.Object.Get<FlameThrower>() != null) return true;
        return false;
    }

    static void Hold(Key key, bool down)
    {
        if (down) DeviceFeed.Press(key);
        else DeviceFeed.Release(key);
    }

    /// <summary>Again and again while it is wanted.</summary>
    static void Tap(Key key, bool wanted) => Hold(key, wanted && Clock.Frames % 10 < 4);

    public void Dispose() => Character.onSpawn -= Greet;
}
