using System.Numerics;
using Engine.Drawing;

namespace Engine.Text;

/// <summary>
/// Adds a text's letters to a picture. A text at rest is drawn from letters painted at exactly its size, pixel on pixel.
/// One that moves, grows or turns stretches the letters it has: it glides smoothly, and the atlas is not flooded.
/// </summary>
sealed class TextPainter
{
    const int RestsAfter = 2;            // pictures at the same place and scale
    const float LargestLetters = 300;    // pixels; larger ones are stretched
    const float MostStretch = 1.25f;
    const float MostSqueeze = 0.5f;
    const float StrikeHeight = 0.33f;    // of the line above the baseline, in parts of the size
    const float StrikeWidth = 0.09f;

    float paintedScale;
    Matrix3x2 last;
    int restedFor;

    public void Paint(DrawList list, TextLayout layout, int shown, in TextStyle style, in Matrix3x2 toWindow, Color tint, Look look)
    {
        var scale = MathF.Sqrt(MathF.Abs(toWindow.GetDeterminant()));
        if (!(scale > 0.001f) || !float.IsFinite(scale)) return;

        var upright = toWindow is { M12: 0, M21: 0, M11: > 0 } && MathF.Abs(toWindow.M11 - toWindow.M22) < 0.0001f * scale;
        var isNew = paintedScale == 0;
        restedFor = toWindow == last ? restedFor + 1 : 0;
        last = toWindow;
        ChooseScale(scale, upright && (isNew || restedFor >= RestsAfter), LargestLetters / layout.FontSize);
        GlyphAtlas.Shared.Begin(list);

        var isSharp = upright && paintedScale == scale && (isNew || restedFor > 0);
        var run = new Run(list, layout, shown, toWindow, paintedScale, isSharp, look);
        if (style.ShadowOffset != Vector2.Zero)
        {
            var moved = run with { ToWindow = Matrix3x2.CreateTranslation(style.ShadowOffset) * toWindow };
            moved.Letters(style.OutlineWidth, style.ShadowColor * tint, plain: true);
        }
        if (style.OutlineWidth > 0) run.Letters(style.OutlineWidth, style.OutlineColor * tint, plain: true);
        run.Letters(0, style.Color * tint, plain: false, tint);
        if (style.StruckThrough) run.Strikes(style.Color * tint);
    }

    void ChooseScale(float scale, bool atRest, float largest)
    {
        if (atRest) paintedScale = scale;
        else if (scale > paintedScale * MostStretch || scale < paintedScale * MostSqueeze)
            paintedScale = MathF.Pow(2, MathF.Ceiling(MathF.Log2(scale) * 4) / 4);   // few sizes serve all that move
        paintedScale = Math.Min(paintedScale, largest);
    }

    readonly record struct Run(DrawList List, TextLayout Layout, int Shown, Matrix3x2 ToWindow, float Scale, bool Sharp, Look Look)
    {
        public void Letters(float outline, Color color, bool plain, Color tint = default)
        {
            foreach (ref readonly var line in Layout.Lines)
            {
                var start = new Vector2(line.X, line.Baseline);
                for (var i = line.First; i < line.End; i++)
                {
                    ref readonly var letter = ref Layout.Letters[i];
                    if (letter.Index >= Shown) continue;
                    var at = start + new Vector2(letter.X, letter.Y);
                    if (letter.Face == null)
                    {
                        if (!plain) Icon(letter.Icon, at, tint);
                        continue;
                    }
                    var own = !plain && letter.Color is { } given ? given * tint : color;
                    if (Sharp) SharpLetter(letter, at, outline, own);
                    else StretchedLetter(letter, at, outline, own);
                }
            }
        }

        void SharpLetter(in PlacedLetter letter, Vector2 at, float outline, Color color)
        {
            var pixel = Vector2.Transform(at, ToWindow);
            var quarters = (int)MathF.Floor(pixel.X * 4 + 0.5f);
            var image = GlyphAtlas.Shared.Find(letter.Face!, letter.Glyph, Layout.FontSize * Scale, outline * Scale, quarters & 3);
            if (image.Texture == null) return;

            var corner = new Vector2(quarters >> 2, MathF.Floor(pixel.Y + 0.5f)) + image.Offset;
            List.AddQuad(image.Texture, corner, corner + image.Size, image.UvMin, image.UvMax, Matrix3x2.Identity, color, Look);
        }

        void StretchedLetter(in PlacedLetter letter, Vector2 at, float outline, Color color)
        {
            var image = GlyphAtlas.Shared.Find(letter.Face!, letter.Glyph, Layout.FontSize * Scale, outline * Scale, 0);
            if (image.Texture == null) return;

            var corner = at + image.Offset / Scale;
            List.AddQuad(image.Texture, corner, corner + image.Size / Scale, image.UvMin, image.UvMax, ToWindow, color, Look);
        }

        void Icon(int number, Vector2 at, Color tint)
        {
            if (TextIcons.Find(number) is not { } sprite) return;

            var height = TextIcons.Height * Layout.FontSize;
            var corner = at - new Vector2(0, TextIcons.Middle * Layout.FontSize + height / 2);
            var placed = Matrix3x2.CreateTranslation(sprite.Pivot) * Matrix3x2.CreateScale(height / sprite.Size.Y) * Matrix3x2.CreateTranslation(corner);
            List.AddSprite(sprite, placed * ToWindow, tint, Look);
        }

        public void Strikes(Color color)
        {
            var (texture, uv) = GlyphAtlas.Shared.Solid;
            foreach (ref readonly var line in Layout.Lines)
            {
                var from = new Vector2(line.X, line.Baseline - StrikeHeight * Layout.FontSize);
                List.AddQuad(texture, from, from + new Vector2(line.Width, StrikeWidth * Layout.FontSize), uv, uv, ToWindow, color, Look);
            }
        }
    }
}
