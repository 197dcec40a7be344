using Engine.Storage;

namespace Desktop;

/// <summary>
/// Reads all templates, maps and figures once on another thread while the title is shown. The system then keeps them in
/// memory, so that no frame waits for a slow disk when a panel or an enemy first appears.
/// </summary>
static class DiskReader
{
    const int MostBytes = 1 << 20;   // read of one file; all are smaller

    static readonly string[] folders = ["templates", "maps", "skeletons"];   // what the game reads within its frames

    public static void Start() => new Thread(ReadAll) { IsBackground = true, Name = "disk" }.Start();

    static void ReadAll()
    {
        var buffer = new byte[MostBytes];
        try
        {
            foreach (var folder in folders)
                foreach (var path in Directory.EnumerateFiles(Path.Combine(ContentFolder.Path, folder), "*", SearchOption.AllDirectories))
                {
                    using var file = File.OpenHandle(path);
                    RandomAccess.Read(file, buffer, 0);
                }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException) { }   // reported when the game needs the file
    }
}
