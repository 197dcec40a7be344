using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Game.Core;

namespace Game.Journey.Battlefield.Maps;

/// <summary>A platform that can be jumped onto from below.</summary>
public sealed class StagePlatform : Renderer
{
    const float PieceWidth = 64;   // of each piece of the drawing, in drawing units
    const float ThreadInset = 20;   // distance of the threads from the platform's ends, in drawing units

    /// <summary>X is the width in world units, rounded to whole pieces of the drawing. Y has no effect.</summary>
    public Vector2 size = new(4, 0.5f);
    public bool hangs = true;   // whether it hangs on two threads

    readonly StripMesh boards = new();
    float halfWidth;   // in drawing units

    public StagePlatform() => (layer, order) = (SortingLayer.Ground, -50);

    /// <summary>Number of pieces between the two ends.</summary>
    int MiddlePieces => Math.Max(0, (int)MathF.Round(size.X * StageArt.UnitsPerWorldUnit / PieceWidth) - 2);

    protected override void OnCreated()
    {
        halfWidth = (MiddlePieces + 2) * PieceWidth / 2;
        Object.Layer = Layers.Platform;
        Object.Tag = "Platform";
        var width = 2 * halfWidth / StageArt.UnitsPerWorldUnit;
        Object.Add(new BoxCollider { Size = new Vector2(width, 0.3f), Offset = new Vector2(0, -0.15f), IsOneWay = true });
        if (hangs) Object.Add(new Threads { apart = 2 * (halfWidth - ThreadInset) / StageArt.UnitsPerWorldUnit, order = order - 1 });
    }

    protected override void OnStart()
    {
        if (Owner<StageTheme>() is not { } theme) return;
        boards.Add(theme.Piece("platform-left"), new Vector2(-halfWidth, 0));
        for (var i = 0; i < MiddlePieces; i++) boards.Add(theme.Piece("platform-middle"), new Vector2(-halfWidth + (i + 1) * PieceWidth, 0));
        boards.Add(theme.Piece("platform-right"), new Vector2(halfWidth - PieceWidth, 0));
    }

    protected override void Paint(DrawList list, in PaintState state)
    {
        var toWindow = Matrix3x2.CreateScale(1 / StageArt.UnitsPerWorldUnit, -1 / StageArt.UnitsPerWorldUnit) * Object.WorldMatrix * state.ToWindow;
        boards.Paint(list, toWindow, color * state.Tint);
    }
}
