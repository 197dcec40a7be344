/*
 * Builds a board from two end pieces and repeated middles, and draws it with its threads.
 * OnCreated rounds the width to whole pieces and sizes the collider to match; OnStart needs that
 * half width to measure the threads and place the sprites. Paint only draws these stored results,
 * so a later change of size or position leaves piece count and thread lengths as they were.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Core;

namespace Game.Journey.Campaign.Maps;

/// <summary>A board to jump onto from below. It hangs from two threads that end at the ceiling or leave the picture at the top.</summary>
public sealed class StagePlatform : Renderer
{
    const float Piece = 64;
    const float ThreadInset = 20;
    const float ThreadWidth = 2;
    const float LongestThread = 22;

    /// <summary>Width in world units; a whole number of boards is laid.</summary>
    public Vector2 size = new(4, 0.5f);
    public bool hangs = true;

    readonly StripMesh boards = new();
    readonly float[] threads = new float[2];
    float half;

    public StagePlatform() => (layer, order) = (SortingLayer.Ground, -50);

    /// <summary>
    /// The two ends are laid at any width: one that rounds to 5 pieces gives 3 middles, one that
    /// rounds to 1 gives 0 and a board of 2.
    /// </summary>
    int Middles => Math.Max(0, (int)MathF.Round(size.X * StageArt.UnitsPerWorldUnit / Piece) - 2);

    protected override void OnCreated()
    {
        half = (Middles + 2) * Piece / 2;
        Object.Layer = Layers.Platform;
        Object.Tag = "Platform";
        var width = 2 * half / StageArt.UnitsPerWorldUnit;
        // Lowered by half its height, so the top edge lies at the object's own height.
        Object.Add(new BoxCollider { Size = new Vector2(width, 0.3f), Offset = new Vector2(0, -0.15f), IsOneWay = true });
    }

    protected override void OnStart()
    {
        for (var i = 0; i < threads.Length; i++) threads[i] = ThreadLength(ThreadPlace(i));
        if (Owner<StageTheme>() is not { } theme) return;
        boards.Add(theme.Piece("platform-left"), new Vector2(-half, 0));
        for (var i = 0; i < Middles; i++) boards.Add(theme.Piece("platform-middle"), new Vector2(-half + (i + 1) * Piece, 0));
        boards.Add(theme.Piece("platform-right"), new Vector2(half - Piece, 0));
    }

    float ThreadPlace(int index) => index == 0 ? -half + ThreadInset : half - ThreadInset;

    /// <summary>Up to the ceiling, or out of sight.</summary>
    float ThreadLength(float x)
    {
        var from = Object.ToWorld(new Vector2(x / StageArt.UnitsPerWorldUnit, 0));
        // Boards share this layer, so hits that don't belong to the ground are passed over.
        foreach (var hit in Physics.RayAll(from, Vector2.UnitY, LongestThread, LayerMask.Of(Layers.Platform)))
            if (hit.Owner<StageGround>() != null) return hit.Distance * StageArt.UnitsPerWorldUnit;
        return LongestThread * StageArt.UnitsPerWorldUnit;
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        // The pieces are laid out with y pointing down, hence the flip; the threads' negative y
        // leads up.
        var toWindow = Matrix3x2.CreateScale(1 / StageArt.UnitsPerWorldUnit, -1 / StageArt.UnitsPerWorldUnit) * Object.WorldMatrix * state.ToWindow;
        if (hangs)
            for (var i = 0; i < threads.Length; i++)
                ColorSheet.Fill(list, new Vector2(ThreadPlace(i) - ThreadWidth / 2, -threads[i]), new Vector2(ThreadPlace(i) + ThreadWidth / 2, 0), toWindow, thread * state.Tint);
        boards.Paint(list, toWindow, color * state.Tint);
    }

    static readonly Color thread = Color.Parse("#2a1c38");
}
