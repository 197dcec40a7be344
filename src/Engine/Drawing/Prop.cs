using System.Numerics;

namespace Engine.Drawing;

/// <summary>A stage prop made of moving pieces: a saw, a chest, a fountain. The list has parents before their children.</summary>
public sealed record Prop(string Name, PropPiece[] Pieces)
{
    /// <summary>Indices of the pieces that have a drawing, from back to front.</summary>
    public int[] PaintOrder { get; } = [.. Enumerable.Range(0, Pieces.Length).Where(i => Pieces[i].Order >= 0).OrderBy(i => Pieces[i].Order)];

    /// <summary>Returns a piece's index, or -1 if there is none.</summary>
    public int Find(string piece)
    {
        for (var i = 0; i < Pieces.Length; i++)
            if (Pieces[i].Name == piece) return i;
        return -1;
    }
}

/// <summary>A piece of a prop, as marked in its drawing. Lengths in drawing units, y down; angles in degrees, clockwise.</summary>
public sealed record PropPiece(string Name, int Parent, Vector2 Pivot, float Angle, bool Hidden, int Order)
{
    public Sprite? Sprite { get; init; }

    /// <summary>Shown only in this state of the prop. Empty: in every state.</summary>
    public string State { get; init; } = "";

    /// <summary>Turns all the time, in degrees per second.</summary>
    public float Spin { get; init; }

    /// <summary>Floats up and down over this height.</summary>
    public float Bob { get; init; }

    /// <summary>Offset from which it slides into place when the prop appears.</summary>
    public Vector2 Slide { get; init; }

    /// <summary>Rises from its joint when the prop appears.</summary>
    public bool Grows { get; init; }

    /// <summary>Scrolls downward like running water.</summary>
    public bool Flows { get; init; }
}
