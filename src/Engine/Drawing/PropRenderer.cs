using System.Numerics;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Engine.Drawing;

/// <summary>
/// Shows an animated prop of content/art/props: wheels spin, cards float, water runs. The game can turn and move single
/// pieces, choose a state and let the prop appear.
/// </summary>
public sealed class PropRenderer : Renderer, IFrame
{
    const float Degrees = MathF.PI / 180;
    const float BobsPerSecond = 0.45f;
    const float FlowUnitsPerSecond = 60;

    /// <summary>The drawing's name: "props/saw".</summary>
    [NamesProp] public string prop = "";

    /// <summary>The prop's state, like "open" or "fire": pieces of other states are hidden. Empty: as drawn.</summary>
    public string state = "";

    /// <summary>Names of pieces that are hidden.</summary>
    public List<string> without = [];

    /// <summary>How far the prop has grown or slid into place, 0 to 1.</summary>
    public float appeared = 1;

    /// <summary>Speed of its own animation, 1 = normal.</summary>
    public float pace = 1;

    /// <summary>Drawing units per world unit.</summary>
    public float unitsPerWorldUnit = 56;

    Prop? shown;
    Matrix3x2[] places = [];   // of the pieces, in drawing units
    (float Turn, Vector2 Move, bool Hidden)[] poses = [];   // what the game has changed about each piece
    float seconds;   // of its own animation

    /// <summary>Turns a piece clockwise from how it is drawn.</summary>
    public void Turn(string piece, float degrees) => Pose(piece).Turn = degrees;

    /// <summary>Moves a piece from where it is drawn, in drawing units, y down.</summary>
    public void Move(string piece, Vector2 by) => Pose(piece).Move = by;

    public void Show(string piece, bool isShown) => Pose(piece).Hidden = !isShown;

    /// <summary>Returns a piece's joint relative to the object, in world units. A cage places its captive there.</summary>
    public Vector2 PlaceOf(string piece)
    {
        PlacePieces();
        var index = shown!.Find(piece);
        return index < 0 ? Vector2.Zero : places[index].Translation * new Vector2(1, -1) / unitsPerWorldUnit;
    }

    public void Frame() => seconds += Clock.FrameSeconds * pace;

    protected internal override void Paint(DrawList list, in PaintState painting)
    {
        if (prop == "") return;
        PlacePieces();
        var home = Matrix3x2.CreateScale(1 / unitsPerWorldUnit, -1 / unitsPerWorldUnit) * Object.WorldMatrix * painting.ToWindow;
        foreach (var index in shown!.PaintOrder)
        {
            var piece = shown.Pieces[index];
            if (piece.Sprite == null || !IsShown(index)) continue;
            if (piece.Flows) AddRunning(list, piece.Sprite, places[index] * home, color * painting.Tint);
            else list.AddSprite(piece.Sprite, places[index] * home, color * painting.Tint, Look);
        }
    }

    ref (float Turn, Vector2 Move, bool Hidden) Pose(string piece)
    {
        FindProp();
        var index = shown!.Find(piece);
        if (index >= 0) return ref poses[index];
        Log.Error($"{prop} has no piece \"{piece}\"");
        return ref poses[0];
    }

    /// <summary>Finds the drawing, and puts all pieces where it has them. Does nothing if it is known already.</summary>
    void FindProp()
    {
        if (shown?.Name == prop) return;
        shown = SpriteLibrary.Prop(prop);
        places = new Matrix3x2[shown.Pieces.Length];
        poses = new (float, Vector2, bool)[Math.Max(shown.Pieces.Length, 1)];
        foreach (var piece in without) Show(piece, false);
    }

    /// <summary>Computes the places of all pieces at this moment.</summary>
    void PlacePieces()
    {
        FindProp();
        for (var i = 0; i < places.Length; i++)
        {
            var piece = shown!.Pieces[i];
            var pose = poses[i];
            var at = piece.Pivot + pose.Move + piece.Slide * (1 - appeared);
            if (piece.Bob != 0) at.Y += MathF.Sin(seconds * BobsPerSecond * MathF.Tau) * piece.Bob / 2;
            var place = Matrix3x2.CreateRotation((piece.Angle + pose.Turn + piece.Spin * seconds % 360) * Degrees);
            if (piece.Grows) place = Matrix3x2.CreateScale(1, Math.Max(appeared, 0.001f)) * place;
            place.Translation = at;
            places[i] = piece.Parent < 0 ? place : place * places[piece.Parent];
        }
    }

    /// <summary>False if the piece or one that it is attached to is hidden.</summary>
    bool IsShown(int index)
    {
        for (; index >= 0; index = shown!.Pieces[index].Parent)
        {
            var piece = shown!.Pieces[index];
            if (poses[index].Hidden) return false;
            var dependsOnState = piece.State != "" && state != "";
            if (dependsOnState ? piece.State != state : piece.Hidden) return false;
        }
        return true;
    }

    /// <summary>Draws running water in two parts, so that what leaves at the bottom returns at the top.</summary>
    void AddRunning(DrawList list, Sprite water, in Matrix3x2 place, Color tint)
    {
        var (min, size) = (water.TrimOffset - water.Pivot, water.TrimSize);
        var run = seconds * FlowUnitsPerSecond / Math.Max(size.Y, 1) % 1;
        var (uvMin, uvMax) = (water.UvMin, water.UvMax);
        var (cut, uvCut) = (min.Y + size.Y * run, uvMax.Y - (uvMax.Y - uvMin.Y) * run);
        list.AddQuad(water.Texture, new Vector2(min.X, cut), min + size, uvMin, new Vector2(uvMax.X, uvCut), place, tint, Look);
        list.AddQuad(water.Texture, min, new Vector2(min.X + size.X, cut), new Vector2(uvMin.X, uvCut), uvMax, place, tint, Look);
    }
}
