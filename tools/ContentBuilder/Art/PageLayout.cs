namespace ContentBuilder.Art;

/// <summary>
/// Arranges rectangles on pages of limited size: each goes as near to the top as the skyline of the previous ones allows.
/// Rectangles that are added together share a page if possible.
/// </summary>
sealed class PageLayout(int width, int maxHeight)
{
    const int Grid = 4;   // keeps rectangles on whole pixels if the page is drawn at half or a quarter of its size

    /// <summary>A horizontal part of a skyline: the page is used down to y there.</summary>
    readonly record struct SkylineStep(int X, int Y, int Width);

    /// <summary>The page and the upper left corner of a rectangle, in pixels.</summary>
    public readonly record struct Place(int Page, int X, int Y);

    readonly List<List<SkylineStep>> skylines = [];   // by page

    public int Width => width;
    public int Pages => skylines.Count;

    /// <summary>Pixels of all pages together.</summary>
    public long Area => Enumerable.Range(0, Pages).Sum(page => (long)width * HeightOf(page));

    /// <summary>How far down a page is used, in pixels.</summary>
    public int HeightOf(int page) => skylines[page].Max(step => step.Y);

    /// <summary>
    /// Adds rectangles to one page if possible, else to several. Returns their places in the same order. Throws for one that is
    /// larger than a page.
    /// </summary>
    public Place[] AddTogether(IReadOnlyList<(int Width, int Height)> sizes)
    {
        var order = Enumerable.Range(0, sizes.Count).OrderByDescending(i => sizes[i].Height).ThenByDescending(i => sizes[i].Width).ToArray();
        var places = new Place[sizes.Count];
        for (var page = 0; page <= skylines.Count; page++)
        {
            var isNew = page == skylines.Count;
            var skyline = isNew ? [new SkylineStep(0, 0, width)] : new List<SkylineStep>(skylines[page]);
            if (order.All(i => TryAdd(skyline, page, sizes[i], out places[i])))
            {
                if (isNew) skylines.Add(skyline);
                else skylines[page] = skyline;
                return places;
            }
            if (isNew) break;
        }

        if (sizes.Count == 1) throw new ArgumentException($"{sizes[0].Width} x {sizes[0].Height} pixels are too large for a page");
        for (var i = 0; i < places.Length; i++) places[i] = AddTogether([sizes[i]])[0];
        return places;
    }

    /// <summary>Adds a rectangle as near to the top as possible. Returns false if the page has no room for it.</summary>
    bool TryAdd(List<SkylineStep> skyline, int page, (int Width, int Height) size, out Place place)
    {
        var (needed, height) = (RoundUp(size.Width), RoundUp(size.Height));
        var (best, bestY) = (-1, int.MaxValue);
        for (var i = 0; i < skyline.Count && skyline[i].X + needed <= width; i++)
        {
            var y = 0;
            for (int j = i, covered = 0; covered < needed; covered += skyline[j++].Width) y = Math.Max(y, skyline[j].Y);
            if (y < bestY && y + height <= maxHeight) (best, bestY) = (i, y);
        }
        place = default;
        if (best < 0) return false;

        place = new Place(page, skyline[best].X, bestY);
        var end = place.X + needed;
        skyline.Insert(best, new SkylineStep(place.X, bestY + height, needed));
        for (var next = best + 1; next < skyline.Count && skyline[next].X < end;)
        {
            var step = skyline[next];
            if (step.X + step.Width <= end) skyline.RemoveAt(next);
            else skyline[next++] = new SkylineStep(end, step.Y, step.X + step.Width - end);
        }
        return true;
    }

    /// <summary>Rounds up to a multiple of 4 pixels.</summary>
    public static int RoundUp(int size) => (size + Grid - 1) / Grid * Grid;
}
