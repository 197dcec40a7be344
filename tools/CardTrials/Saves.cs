namespace CardTrials;

static class Saves
{
    /// <summary>The last save may still be on its way to the disk.</summary>
    public static void Forget(string folder)
    {
        for (var tries = 0; tries < 20 && Directory.Exists(folder); tries++)
            try { Directory.Delete(folder, recursive: true); }
            catch (IOException) { Thread.Sleep(100); }
    }
}
