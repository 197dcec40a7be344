using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Core;

namespace Game.Journey.Battlefield.Maps;

/// <summary>Two threads that hold a hanging object. They end at the ceiling, or above the picture.</summary>
public sealed class Threads : Renderer
{
    const float Width = 2 / StageArt.UnitsPerWorldUnit;   // of each thread, in world units
    const float MaxLength = 22;   // of threads without a ceiling, in world units

    static readonly Color threadColor = Color.Parse("#2a1c38");

    /// <summary>Distance between the threads, in world units.</summary>
    public float apart = 1;

    readonly float[] lengths = new float[2];   // of the left and the right thread, in world units

    public Threads() => (layer, order) = (SortingLayer.Ground, -51);   // behind all platforms

    /// <summary>Where the left (0) or right (1) thread begins.</summary>
    Vector2 LowerEnd(int index) => Object.Position + new Vector2((index - 0.5f) * apart, 0);

    protected override void OnStart()
    {
        for (var i = 0; i < lengths.Length; i++) lengths[i] = LengthFrom(LowerEnd(i));
    }

    /// <summary>Distance up to the nearest ground. Platforms do not count.</summary>
    static float LengthFrom(Vector2 from)
    {
        foreach (var hit in Physics.RayAll(from, Vector2.UnitY, MaxLength, LayerMask.Of(Layers.Platform)))
            if (hit.Owner<StageGround>() != null) return hit.Distance;
        return MaxLength;
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        for (var i = 0; i < lengths.Length; i++)
            list.AddRectangle(LowerEnd(i) - new Vector2(Width / 2, 0), LowerEnd(i) + new Vector2(Width / 2, lengths[i]), state.ToWindow,
                threadColor * state.Tint);
    }
}
