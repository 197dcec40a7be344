using Engine.Drawing;

namespace ContentBuilder.Art;

/// <summary>The packed pages as players get them: lossy WebP images of a third of the size, see <see cref="PageFile.Shrink"/>.</summary>
static class PlayersPages
{
    /// <summary>Fills the folder with them. A page's name tells what is on it, so those that are there already are right.</summary>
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
