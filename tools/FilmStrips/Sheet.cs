using System.Numerics;
using Engine.Drawing;
using Engine.Skeletons;
using SkiaSharp;

namespace FilmStrips;

/// <summary>A clip of a figure with a skin and attachments. If <paramref name="Before"/> is set, the blend from that clip.</summary>
/// <param name="Weapons">The attachment for each slot.</param>
sealed record StripRow(SkeletonData Data, string Skin, string Before, string Clip, IReadOnlyDictionary<string, string> Weapons);

/// <summary>Draws a row of moments for each clip, with its name, length and events above it.</summary>
static class Sheet
{
    const int Moments = 10;   // pictures per clip
    const int CellWidth = 190;   // pixels
    const int CellHeight = 230;   // pixels
    const int MaxRowsInColumn = 12;
    const float Ground = 190;   // pixels from the top of a cell to the figure's feet
    const float HunterPixels = 150;   // a hunter's height

    /// <summary>Writes a PNG file with a row for each clip, in several columns if there are many.</summary>
    public static void Save(IReadOnlyList<StripRow> rows, string path)
    {
        var columns = Math.Max(1, (rows.Count + MaxRowsInColumn - 1) / MaxRowsInColumn);
        var lines = (rows.Count + columns - 1) / columns;
        using var surface = SKSurface.Create(new SKImageInfo(columns * Moments * CellWidth, Math.Max(1, lines) * CellHeight));
        surface.Canvas.Clear(new SKColor(0xdc, 0xb8, 0x9e));
        for (var i = 0; i < rows.Count; i++)
        {
            surface.Canvas.Save();
            surface.Canvas.Translate(i / lines * Moments * CellWidth, i % lines * CellHeight);
            Draw(surface.Canvas, rows[i]);
            surface.Canvas.Restore();
        }
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(path, png.ToArray());
    }

    static void Draw(SKCanvas canvas, StripRow row)
    {
        using var ink = new SKPaint { Color = new SKColor(0x5a, 0x33, 0x44), IsAntialias = true };
        using var font = new SKFont(SKTypeface.Default, 13);
        canvas.DrawLine(0, Ground, Moments * CellWidth, Ground, ink);

        var figure = new Skeleton(row.Data, row.Skin);
        if (row.Before != "")
        {
            figure.Animation.Set(row.Before, loop: true);
            for (var i = 0; i < 20; i++) figure.Update(1 / 60f);
        }
        var marks = new List<string>();
        var entry = figure.Animation.Set(row.Clip);
        entry.Event += (_, mark) => marks.Add($"{mark.Name} {mark.Text} {mark.Time:0.00}");

        var scale = HunterPixels / 320 * Skeleton.UnitsPerWorldUnit * row.Data.Scale / MathF.Max(1, row.Data.Scale);
        var list = new DrawList();
        for (var i = 0; i < Moments; i++)
        {
            figure.Update(row.Before != "" ? 1 / 60f : i == 0 ? 0 : entry.Duration / (Moments - 1));
            foreach (var (slot, weapon) in row.Weapons)
                if (figure.FindSlot(slot) is { Attachment: not null } found) found.Attachment = weapon;
            list.Begin(CellWidth, CellHeight);
            figure.Paint(list, new Matrix3x2(scale, 0, 0, -scale, (i + 0.5f) * CellWidth, Ground), Color.White);
            new Canvas(canvas).Paint(list);
            canvas.DrawText($"{entry.Time:0.00}", (i + 0.5f) * CellWidth, Ground + 16, SKTextAlign.Center, font, ink);
        }
        var skin = row.Skin == Skeleton.PlainSkin ? "" : row.Skin;
        var clip = row.Before == "" ? row.Clip : $"{row.Before} > {row.Clip}";
        var title = $"{row.Data.Name} {skin}  {clip}  {entry.Duration:0.00} s  ground {entry.GroundSpeed:0.0}   {string.Join(", ", marks)}";
        canvas.DrawText(title, 6, 16, SKTextAlign.Left, font, ink);
    }
}
