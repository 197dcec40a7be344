using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Hunters;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>
/// Golden puppet threads on the hunter's head, hands and knees during auto-play. They come down when it begins, follow the
/// joints, and fall when it ends.
/// </summary>
public sealed class PuppetThreads : Renderer, IFrame
{
    const float Length = 24;   // units
    const float Width = 0.035f;   // units
    const float BeadRadius = 0.07f;   // of the bright bead at each joint, in units
    const float TopNarrowing = 0.3f;   // how much nearer together the threads are at the top: 0 not at all, 1 in one point
    const float LoweringSeconds = 0.35f;   // until the threads have come down
    const float FallSeconds = 0.7f;   // the threads fade out meanwhile
    const float FallAcceleration = 30;   // units that a thread falls in its first second

    /// <summary>Points of the figure at which the threads end, the head first.</summary>
    static readonly string[] joints = ["thread-head", "thread-hand-near", "thread-hand-far", "thread-knee-near", "thread-knee-far"];
    static readonly Color gold = Color.Parse("#ffe3a0d0");   // of the threads
    static readonly Color shine = Color.Parse("#fff4dc");   // of the beads

    readonly Vector2[] lowerEnds = new Vector2[joints.Length];   // of the threads
    float lowered;   // how far the threads have come down, from 0 to 1
    float secondsFallen = FallSeconds;   // seconds since the threads began to fall; 0 while they hang

    public PuppetThreads() => order = 11;   // in front of the hunters

    /// <summary>Auto-play is on and the hunter is visible, so the threads hang.</summary>
    static bool Hangs =>
        PlayerDungeonBehaviorController.Instance is { isActive: true } && PlayerController.Instance is { isRespawning: false, animPars.Shown: true };

    /// <summary>One frame in which the threads come down or fall.</summary>
    public void Frame()
    {
        if (Hangs) (lowered, secondsFallen) = (Math.Min(1, lowered + Clock.FrameSeconds / LoweringSeconds), 0);
        else if (lowered > 0) (lowered, secondsFallen) = secondsFallen < FallSeconds ? (lowered, secondsFallen + Clock.FrameSeconds) : (0, secondsFallen);
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        if (lowered == 0 || PlayerController.Instance is not { } hunter) return;
        if (secondsFallen == 0) FollowJoints(hunter);
        var drop = new Vector2(0, -FallAcceleration * secondsFallen * secondsFallen);
        var fade = 1 - secondsFallen / FallSeconds;
        foreach (var end in lowerEnds)
        {
            var top = new Vector2(float.Lerp(end.X, lowerEnds[0].X, TopNarrowing), end.Y + Length);
            DrawThread(list, top + drop, Vector2.Lerp(top, end, lowered) + drop, state.ToWindow, gold.WithAlpha(gold.A * fade) * state.Tint);
            if (lowered == 1 && secondsFallen == 0)
                list.AddRectangle(end - new Vector2(BeadRadius), end + new Vector2(BeadRadius), state.ToWindow, shine * state.Tint);
        }
    }

    /// <summary>Moves the threads' lower ends to the joints of the active hunter.</summary>
    void FollowJoints(PlayerController hunter)
    {
        var figure = hunter.animPars.Child(hunter.currentCharacter);
        for (var i = 0; i < joints.Length; i++)
            if (figure.Find(joints[i]) is { } joint) lowerEnds[i] = joint.Position;
    }

    static void DrawThread(DrawList list, Vector2 from, Vector2 to, in Matrix3x2 toWindow, Color color)
    {
        var line = to - from;
        var placed = Matrix3x2.CreateRotation(MathF.Atan2(line.Y, line.X)) * Matrix3x2.CreateTranslation(from) * toWindow;
        list.AddRectangle(new Vector2(0, -Width / 2), new Vector2(line.Length(), Width / 2), placed, color);
    }
}
