/*
 * Builds one prop for each file that has drawings cut as pieces and also one cut in another way,
 * whose name the prop takes. AddTo pairs the drawings by file, then Read parses each file again
 * for its joints and motion marks. Files are read in parallel, so mistakes can be reported from
 * several threads at once.
 */
using System.Globalization;
using System.Numerics;
using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>Adds the pieces of stage props to the index: how they are connected, and how they move.</summary>
static class PropTree
{
    /// <summary>Props are the drawings that are packed both whole and in pieces.</summary>
    public static void AddTo(SpriteIndex index, List<Drawing> drawings, Packing packing)
    {
        // Throws if two drawings of one file are not cut as pieces.
        var wholes = drawings.Where(drawing => drawing.Cut != Cut.Pieces).ToDictionary(drawing => drawing.File, drawing => drawing.Name);
        var files = drawings.Where(drawing => drawing.Cut == Cut.Pieces).Select(drawing => drawing.File).Distinct().Where(wholes.ContainsKey);
        // AsOrdered keeps the props in the order of the drawings, whichever file is read first.
        index.Props.AddRange(files.AsParallel().AsOrdered().Select(file => new SpriteIndex.Prop(wholes[file], Read(file, packing))));
    }

    static PropPiece[] Read(string file, Packing packing)
    {
        var pieces = JointedDrawing.Read(file).Pieces.ToList();
        // A parent is stored as its position in this array, so the pieces must keep their order;
        // -1 marks a root.
        return [.. pieces.Select(piece => new PropPiece(
            piece.Name, piece.Parent == null ? -1 : pieces.IndexOf(piece.Parent), piece.Pivot, piece.Angle, piece.Hidden, piece.PaintOrder)
        {
            State = piece.Marks.GetValueOrDefault("choice", ""),
            Spin = Numbers(piece, "spin", 1)[0],
            Bob = Numbers(piece, "bob", 1)[0],
            Slide = new Vector2(Numbers(piece, "slide", 2)),
            Grows = piece.Marks.ContainsKey("grow"),
            Flows = piece.Marks.ContainsKey("scroll"),
        })];

        float[] Numbers(DrawingPiece piece, string mark, int count)
        {
            var numbers = new float[count];
            if (!piece.Marks.TryGetValue(mark, out var text)) return numbers;
            var words = text.Split(',');
            // The count is checked before words[i] is read: "5" for slide gives 0, 0, while "5,x"
            // keeps 5, 0.
            for (var i = 0; i < count; i++)
                if (words.Length != count || !float.TryParse(words[i], CultureInfo.InvariantCulture, out numbers[i]))
                {
                    packing.Problem(file, piece.Line, $"data-{mark} needs {count} numbers, not \"{text}\"");
                    break;
                }
            return numbers;
        }
    }
}
