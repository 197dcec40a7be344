using System.Numerics;
using Engine.Drawing;

namespace Engine.Skeletons;

/// <summary>Draws the figure, and measures it for effects around it.</summary>
public sealed partial class Skeleton
{
    /// <summary>Starts reading the drawings on other threads, so that the figure is visible as soon as it is shown.</summary>
    public void ReadAhead()
    {
        foreach (var sprite in Sprites) sprite?.Texture.ReadAhead();
    }

    /// <summary>
    /// Adds all visible sheets to a picture. The matrix transforms the figure's own space (world units, y up) to window
    /// pixels.
    /// </summary>
    public void Paint(DrawList list, in Matrix3x2 toWindow, Color color, Look look = default)
    {
        var toPixels = Matrix3x2.CreateScale(1 / UnitsPerWorldUnit, -1 / UnitsPerWorldUnit) * toWindow;
        var sheets = Data.Sheets;
        for (var i = 0; i < sheets.Length; i++)
            if (Sprites[i] is { } sprite && IsSheetShown(i))
                list.AddSprite(sprite, PlaceOf(pose[sheets[i].Bone]) * toPixels, color, look);
    }

    /// <summary>
    /// Copies the current pose as single sheets. The matrix of each transforms its drawing to the space that
    /// <paramref name="to"/> leads to.
    /// </summary>
    public void Collect(List<(Sprite Sprite, Matrix3x2 Place)> into, in Matrix3x2 to)
    {
        var fromDrawing = Matrix3x2.CreateScale(1 / UnitsPerWorldUnit, -1 / UnitsPerWorldUnit) * to;
        for (var i = 0; i < Data.Sheets.Length; i++)
            if (Sprites[i] is { } sprite && IsSheetShown(i)) into.Add((sprite, PlaceOf(pose[Data.Sheets[i].Bone]) * fromDrawing));
    }

    /// <summary>The box around all visible sheets, in the figure's own space.</summary>
    public (Vector2 Min, Vector2 Max) Bounds
    {
        get
        {
            var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
            for (var i = 0; i < Sprites.Length; i++)
            {
                if (Sprites[i] is not { } sprite || !IsSheetShown(i)) continue;
                for (var corner = 0; corner < 4; corner++)
                {
                    var point = OnSheet(i, sprite, corner & 1, corner >> 1);
                    (min, max) = (Vector2.Min(min, point), Vector2.Max(max, point));
                }
            }
            return min.X <= max.X ? (min, max) : default;
        }
    }

    Vector2 OnSheet(int sheet, Sprite sprite, float x, float y)
    {
        var place = sprite.TrimOffset - sprite.Pivot + sprite.TrimSize * new Vector2(x, y);
        return Vector2.Transform(place, PlaceOf(pose[Data.Sheets[sheet].Bone])) * new Vector2(1, -1) / UnitsPerWorldUnit;
    }

    static Matrix3x2 PlaceOf(in BonePose bone) => new(bone.Cos, bone.Sin, -bone.Sin, bone.Cos, bone.X, bone.Y);
}
