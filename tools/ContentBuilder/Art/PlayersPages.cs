using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>Writes the packed pages for players: lossy WebP images with a third of the size, see <see cref="PageFile.Shrink"/>.</summary>
static class PlayersPages
{
    /// <summary>Writes missing pages and deletes unused ones. Names contain a hash of the content, so existing pages are up to date.</summary>
    public static void Write(string art, string folder)
    {
        var pages = PackedPages.Read(Path.Combine(art, PackedPages.FileName)).Values
            .SelectMany(static group => group.Pages).ToDictionary(static page => page.File);
        foreach (var file in Directory.CreateDirectory(folder).GetFiles())
            if (!pages.Remove(file.Name)) file.Delete();

        using var progress = new ProgressLine("Shrinking pictures", pages.Count);
        Parallel.ForEach(pages.Values, page =>
        {
            var copy = Path.Combine(folder, page.File);
            PageFile.Shrink(Path.Combine(art, page.File), copy + ".new", page.Width, page.Height);
            File.Move(copy + ".new", copy);
            progress.Add(1);
        });
    }
}
