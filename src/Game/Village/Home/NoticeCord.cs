using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Village.Home;

/// <summary>
/// A cord of small medals over the village. Those with something behind them are lit, large and named, and hang at the
/// near end; the others rest. Everything else follows: a medal that is hidden leaves no gap, the cord is as long as it must be.
/// </summary>
public sealed class NoticeCord : Component, IFrame
{
    const float Between = 144, BetweenResting = 81, Change = 108;   // from one medal to the next
    const float Near = 81, Beyond = 66;   // the first medal from the window's edge; the cord goes on behind the curtain
    const float CordWidth = 490f / 480, Sag = 33, Hook = 25;
    const float Glide = 0.14f;

    /// <summary>Begins at the right edge of the window, otherwise at the left.</summary>
    public bool fromRight;

    public Rect cord = null!;

    readonly List<CordMedal> medals = [];
    float length;
    bool isPlaced;

    protected override void OnCreated() => medals.AddRange(AllBelow<CordMedal>(includeHidden: true));

    protected override void OnEnabled() => isPlaced = false;

    public void Frame()
    {
        var (place, last) = (0f, (CordMedal?)null);
        foreach (var isLit in new[] { true, false })
            foreach (var medal in medals)
            {
                if (!medal.Object.Shown || medal.IsLit != isLit) continue;
                place += last == null ? Near : last.IsLit != isLit ? Change : isLit ? Between : BetweenResting;
                medal.place = isPlaced ? medal.place + (place - medal.place) * Glide : place;
                last = medal;
            }
        length = isPlaced ? length + (place + Near - length) * Glide : place + Near;
        isPlaced = true;
        Hang();
    }

    void Hang()
    {
        var way = fromRight ? -1 : 1;
        var whole = length + Beyond;
        cord.Object.Shown = length > 2 * Near;
        cord.Width = whole * CordWidth;
        cord.At = new Vector2(way * (whole / 2 - Beyond), cord.At.Y);
        foreach (var medal in medals)
        {
            var along = (medal.place + Beyond) / whole;
            medal.Rect.At = new Vector2(way * medal.place, cord.At.Y + Hook - Sag * 4 * along * (1 - along));
        }
    }
}
