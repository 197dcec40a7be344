/*
 * Paints a laid-out text in up to four passes: shadow, outline, letters, strike. Paint first
 * derives the scale from the matrix and settles the scale at which the letters are fetched, then
 * hands both to a Run, which walks the layout's lines and adds a quad per letter or a sprite per
 * icon. The scale, the matrix and the rest count carry over from one call to the next, so a
 * painter has to stay with the same text.
 */
using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>
/// Adds a text's letters to a picture. A resting text uses letters of exactly its size, aligned to pixels. One that
/// moves, grows or turns scales existing letters: that looks smooth and does not fill up the atlas.
/// </summary>
sealed class TextPainter
{
    const int RestsAfter = 2;   // pictures at the same place and scale
    const float LargestLetters = 300;   // pixels; larger ones are stretched
    /// <summary>
    /// Between these two factors of its scale, a moving text keeps the letters it has.
    /// </summary>
    const float MostStretch = 1.25f;
    const float MostSqueeze = 0.5f;
    const float StrikeHeight = 0.33f;   // of the line above the baseline, in parts of the size
    const float StrikeWidth = 0.09f;

    /// <summary>
    /// Pixels per unit of the text's space in the letters in use; 0 until the first painting.
    /// </summary>
    float paintedScale;
    Matrix3x2 last;
    int restedFor;

    public void Paint(DrawList list, TextLayout layout, int shown, in TextStyle style, in Matrix3x2 toWindow, Color tint, Look look)
    {
        var scale = MathF.Sqrt(MathF.Abs(toWindow.GetDeterminant()));
        // The negated comparison also rejects NaN. Later steps divide by the scale, so nearly zero
        // must not pass.
        if (!(scale > 0.001f) || !float.IsFinite(scale)) return;

        var upright = toWindow is { M12: 0, M21: 0, M11: > 0 } && MathF.Abs(toWindow.M11 - toWindow.M22) < 0.0001f * scale;
        var isNew = paintedScale == 0;
        restedFor = toWindow == last ? restedFor + 1 : 0;
        last = toWindow;
        ChooseScale(scale, upright && (isNew || restedFor >= RestsAfter), LargestLetters / layout.FontSize);
        GlyphAtlas.Shared.Begin(list);

        // A text that glides at an unchanged scale still has matching letters, but rounding them
        // to pixels would make it jerk; hence the test for rest.
        var isSharp = upright && paintedScale == scale && (isNew || restedFor > 0);
        var run = new Run(list, layout, shown, toWindow, paintedScale, isSharp, look);
        if (style.ShadowOffset != Vector2.Zero)
        {
            // The offset comes before the matrix, so the shadow turns and grows with the text.
            var moved = run with { ToWindow = Matrix3x2.CreateTranslation(style.ShadowOffset) * toWindow };
            moved.Letters(style.OutlineWidth, style.ShadowColor * tint, plain: true);
        }
        if (style.OutlineWidth > 0) run.Letters(style.OutlineWidth, style.OutlineColor * tint, plain: true);
        // Icons and letters with their own colour take only the tint's alpha, so they fade with
        // the text but keep their hue.
        run.Letters(0, style.Color * tint, plain: false, Color.White.WithAlpha(tint.A));
        if (style.StruckThrough) run.StrikeThrough(style.Color * tint);
    }

    /// <summary>
    /// Rounds up to quarter powers of two: 1.1 gives log2 0.14, times 4 is 0.55, up to 1, so 2^0.25
    /// = 1.19. That then serves scales from about 0.59 to 1.49.
    /// </summary>
    void ChooseScale(float scale, bool atRest, float largest)
    {
        if (atRest) paintedScale = scale;
        else if (scale > paintedScale * MostStretch || scale < paintedScale * MostSqueeze)
            paintedScale = MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale) * 4) / 4);   // a few sizes serve all moving texts
        paintedScale = Math.Min(paintedScale, largest);
    }

    readonly record struct Run(DrawList List, TextLayout Layout, int Shown, Matrix3x2 ToWindow, float Scale, bool Sharp, Look Look)
    {
        public void Letters(float outline, Color color, bool plain, Color tint = default)
        {
            var paint = color.Premultiplied();
            var look = Look.Packed();
            var letters = Layout.Letters;
            foreach (ref readonly var line in Layout.Lines)
            {
                var start = new Vector2(line.X, line.Baseline);
                for (var i = line.First; i < line.End; i++)
                {
                    ref readonly var letter = ref letters[i];
                    // Hidden letters keep their places in the layout, so the visible ones don't
                    // shift as more appear.
                    if (letter.Index >= Shown) continue;

                    var at = start + new Vector2(letter.X, letter.Y);
                    var ink = plain || letter.Color is not { } own ? paint : (own * tint).Premultiplied();
                    if (letter.Face != null) Letter(letter, at, outline, ink, look);
                    else if (!plain) Icon(letter.Icon, at, tint);
                }
            }
        }

        void Letter(in PlacedLetter letter, Vector2 at, float outline, uint color, uint look)
        {
            var pixel = Vector2.Transform(at, ToWindow);
            // Rounds x to quarter pixels: 10.3 becomes 41, which is pixel 10 (41 >> 2) and the
            // image for quarter 1 (41 & 3). Both operations also hold left of 0: -1 is pixel -1,
            // quarter 3.
            var quarters = Sharp ? (int)MathF.Floor(pixel.X * 4 + 0.5f) : 0;
            var image = GlyphAtlas.Shared.Find(letter.Face!, letter.Glyph, Layout.FontSize * Scale, outline * Scale, quarters & 3);
            if (image.Texture == null) return;

            Vector2 corner, right, down;
            if (Sharp)
            {
                corner = new Vector2(quarters >> 2, MathF.Floor(pixel.Y + 0.5f)) + image.Offset;
                (right, down) = (new Vector2(image.Size.X, 0), new Vector2(0, image.Size.Y));
            }
            else
            {
                // One image pixel along each axis of the text, in window pixels; dividing by Scale
                // undoes the enlargement already in the image.
                var (unitX, unitY) = (new Vector2(ToWindow.M11, ToWindow.M12) / Scale, new Vector2(ToWindow.M21, ToWindow.M22) / Scale);
                corner = pixel + unitX * image.Offset.X + unitY * image.Offset.Y;
                (right, down) = (unitX * image.Size.X, unitY * image.Size.Y);
            }

            var corners = List.AddQuad(image.Texture, !Look.IsPlain);
            corners[0] = new Vertex { Position = corner, Uv = image.UvMin, Color = color, Look = look };
            corners[1] = new Vertex { Position = corner + right, Uv = new Vector2(image.UvMax.X, image.UvMin.Y), Color = color, Look = look };
            corners[2] = new Vertex { Position = corner + right + down, Uv = image.UvMax, Color = color, Look = look };
            corners[3] = new Vertex { Position = corner + down, Uv = new Vector2(image.UvMin.X, image.UvMax.Y), Color = color, Look = look };
        }

        void Icon(int number, Vector2 at, Color tint)
        {
            if (TextIcons.Find(number) is not { } sprite) return;

            var height = TextIcons.Height * Layout.FontSize;
            // At size 100 an icon is 110 high and reaches from 90.7 above the baseline to 19.3
            // below.
            var corner = at - new Vector2(0, TextIcons.Middle * Layout.FontSize + height / 2);
            var placed = Matrix3x2.CreateTranslation(sprite.Pivot) * Matrix3x2.CreateScale(height / sprite.Size.Y) * Matrix3x2.CreateTranslation(corner);
            List.AddSprite(sprite, placed * ToWindow, tint, Look);
        }

        public void StrikeThrough(Color color)
        {
            // Both corners get the same uv, so a single point of the atlas fills the whole bar.
            var (texture, uv) = GlyphAtlas.Shared.Solid;
            foreach (ref readonly var line in Layout.Lines)
            {
                var from = new Vector2(line.X, line.Baseline - StrikeHeight * Layout.FontSize);
                List.AddQuad(texture, from, from + new Vector2(line.Width, StrikeWidth * Layout.FontSize), uv, uv, ToWindow, color, Look);
            }
        }
    }
}
