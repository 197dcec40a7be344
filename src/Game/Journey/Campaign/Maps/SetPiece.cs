using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Shell.Overlays;

namespace Game.Journey.Campaign.Maps;

/// <summary>
/// Lets a part of a set down on two threads as soon as it comes into the picture, then the threads are drawn up. Only the
/// drawing moves: whoever stands there stands firm from the beginning.
/// </summary>
sealed class SetPiece : Renderer, IPaintScope, IFrame
{
    const float High = 15, SecondsDown = 0.55f, SecondsOfThreads = 0.35f;

    /// <summary>Those farther to the right follow: seconds for each unit.</summary>
    const float Wave = 0.012f;

    /// <summary>How far the threads stretch below the place before they hold.</summary>
    const float Spring = 0.9f;

    const float Apart = 0.45f, Width = 0.035f;

    static readonly Color thread = Color.Parse("#2a1c38");

    float seconds = float.NegativeInfinity;

    public SetPiece() => (layer, order) = (SortingLayer.Ground, -70);   // behind all that stands there

    protected override void OnEnabled() => seconds = float.NegativeInfinity;

    public void Frame()
    {
        if (float.IsNegativeInfinity(seconds))
        {
            if (LevelLoading.Instance is { IsOpaque: true } || Camera.Main is not { } camera) return;
            var fromLeft = Object.Position.X - camera.Object.Position.X + camera.HalfSize.X;
            if (fromLeft < 2 * camera.HalfSize.X) seconds = -Wave * Math.Max(fromLeft, 0);
            return;
        }
        seconds += Clock.FrameSeconds;
        if (seconds > SecondsDown + SecondsOfThreads) IsOn = false;
    }

    float Height
    {
        get
        {
            var left = 1 - Math.Clamp(seconds / SecondsDown, 0, 1);
            return High * left * left * ((1 + Spring) * left - Spring);
        }
    }

    public void Enter(ref PaintState state) => state.ToWindow = Matrix3x2.CreateTranslation(0, Height) * state.ToWindow;

    protected override void Paint(DrawList list, in PaintState state)
    {
        var end = Object.Position + new Vector2(0, 2 * High * Math.Clamp((seconds - SecondsDown) / SecondsOfThreads, 0, 1));
        foreach (var side in (ReadOnlySpan<float>)[-Apart, Apart])
            ColorSheet.Fill(list, end + new Vector2(side - Width / 2, 0), new Vector2(end.X + side + Width / 2, Object.Position.Y + 2 * High), state.ToWindow, thread * state.Tint);
    }
}
