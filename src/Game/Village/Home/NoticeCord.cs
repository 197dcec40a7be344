using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Village.Home;

/// <summary>
/// A row of medals on a hanging cord. Places the visible medals without gaps and fits the cord's length to them.
/// </summary>
public sealed class NoticeCord : Component, IFrame
{
    const float Between = 144;   // from one medal to the next
    const float Near = 81, Beyond = 66;   // from the window's edge to the first medal, and to the hidden end of the cord
    const float CordWidth = 490f / 480, Sag = 33, Hook = 25;

    /// <summary>The cord begins at the right edge of the window instead of the left one.</summary>
    public bool fromRight;

    public Rect cord = null!;

    readonly List<CordMedal> medals = [];

    protected override void OnCreated() => medals.AddRange(AllBelow<CordMedal>(includeHidden: true));

    public void Frame()
    {
        var way = fromRight ? -1 : 1;
        var shown = medals.Count(static medal => medal.Object.Shown);
        var whole = Beyond + Near + (shown - 1) * Between + Near;
        cord.Object.Shown = shown > 0;
        cord.Width = whole * CordWidth;
        cord.At = new Vector2(way * (whole / 2 - Beyond), cord.At.Y);

        var place = Near;
        foreach (var medal in medals)
        {
            if (!medal.Object.Shown) continue;
            var along = (place + Beyond) / whole;
            medal.Rect.At = new Vector2(way * place, cord.At.Y + Hook - Sag * 4 * along * (1 - along));
            place += Between;
        }
    }
}
