using System.Numerics;

namespace Engine.Drawing;

/// <summary>A thing on the stage made of pieces that move: a saw, a chest, a fountain. Parents stand before their children.</summary>
public sealed record Prop(string Name, PropPiece[] Pieces)
{
    /// <summary>Indices of the pieces that have a drawing, from back to front.</summary>
    public int[] PaintOrder { get; } = [.. Enumerable.Range(0, Pieces.Length).Where(i => Pieces[i].Order >= 0).OrderBy(i => Pieces[i].Order)];

    /// <summary>-1 if it has none of that name. Props ask every frame.</summary>
    public int Find(string piece)
    {
        for (var i = 0; i < Pieces.Length; i++)
            if (Pieces[i].Name == piece) return i;
        return -1;
    }
}

/// <summary>One piece with the marks that its drawing carries. Drawing units, y down; degrees, clockwise.</summary>
public sealed record PropPiece(string Name, int Parent, Vector2 Pivot, float Angle, bool Hidden, int Order)
{
    public Sprite? Sprite { get; init; }

    /// <summary>Shown in this state of the prop only.</summary>
    public string State { get; init; } = "";

    /// <summary>Degrees per second.</summary>
    public float Spin { get; init; }

    /// <summary>How high it floats up and down.</summary>
    public float Bob { get; init; }

    /// <summary>Where it comes from when the prop appears.</summary>
    public Vector2 Slide { get; init; }

    /// <summary>Rises from its joint when the prop appears.</summary>
    public bool Grows { get; init; }

    /// <summary>Running water.</summary>
    public bool Flows { get; init; }
}
