using System.Numerics;
using Engine.Drawing;
using Engine.Time;
using Game.Shell.Overlays;

namespace Game.Journey.Battlefield.Maps;

/// <summary>
/// Lowers a part of a set on two threads when it comes into view, then pulls the threads up. Only the drawing moves: the
/// colliders are in place from the beginning.
/// </summary>
sealed class SetPartEntrance : Renderer, IPaintScope
{
    const float StartHeight = 15;   // from which the part is lowered, in units above its place
    const float LoweringSeconds = 0.55f;
    const float PullUpSeconds = 0.35f;   // for which the threads are pulled up

    /// <summary>Delay in seconds per unit from the left edge of the picture.</summary>
    const float DelayPerUnit = 0.012f;

    /// <summary>How strongly the part swings below its place before it settles: 0.9 is about half a unit.</summary>
    const float Overshoot = 0.9f;

    const float ThreadOffset = 0.45f;   // from the middle of the part to each thread, in units
    const float ThreadWidth = 0.035f, ThreadLength = 2 * StartHeight;   // in units

    static readonly Color threadColor = Color.Parse("#2a1c38");

    float height;   // of the drawing above the part's place, in units
    float pulledUp;   // how far the threads are pulled up, in units

    public SetPartEntrance() => (layer, order) = (SortingLayer.Ground, -70);   // behind the parts of the set

    protected override void OnEnabled() => StartRoutine(LowerPart());

    /// <summary>Waits until the part's place is in view, lowers the part and pulls up the threads.</summary>
    IEnumerator<Wait> LowerPart()
    {
        (height, pulledUp) = (StartHeight, 0);
        while (!IsInPicture) yield return Wait.Frame;
        yield return Wait.Seconds(DelayPerUnit * (FromMiddle + Camera.Main!.HalfSize.X));
        for (var left = 1f; left > 0; left -= Clock.FrameSeconds / LoweringSeconds)
        {
            height = StartHeight * left * left * ((1 + Overshoot) * left - Overshoot);
            yield return Wait.Frame;
        }
        for (height = 0; pulledUp < ThreadLength; pulledUp += ThreadLength * Clock.FrameSeconds / PullUpSeconds) yield return Wait.Frame;
        IsOn = false;
    }

    /// <summary>Distance from the middle of the picture in units, negative to the left.</summary>
    float FromMiddle => Object.Position.X - Camera.Main!.Object.Position.X;

    /// <summary>Whether the player can see the part's place. False while the loading screen covers it.</summary>
    bool IsInPicture => LevelLoading.Instance is not { IsOpaque: true } && Camera.Main is { } camera && Math.Abs(FromMiddle) < camera.HalfSize.X;

    /// <summary>Draws the part above its place until it has been lowered.</summary>
    public void Enter(ref PaintState state) => state.ToWindow = Matrix3x2.CreateTranslation(0, height) * state.ToWindow;

    /// <summary>Draws only the threads: the part has its own drawing.</summary>
    protected override void Paint(DrawList list, in PaintState state)
    {
        var (place, color) = (Object.Position, threadColor * state.Tint);
        foreach (var side in (ReadOnlySpan<float>)[-ThreadOffset, ThreadOffset])
            list.AddRectangle(place + new Vector2(side - ThreadWidth / 2, pulledUp), place + new Vector2(side + ThreadWidth / 2, ThreadLength),
                state.ToWindow, color);
    }
}
