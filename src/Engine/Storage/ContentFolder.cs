namespace Engine.Storage;

/// <summary>Finds the packed content: beside the program, among the resources of its bundle, or where a build in the repository leaves it.</summary>
public static class ContentFolder
{
    static string? found;

    /// <summary>May be set to play with other content.</summary>
    public static string Path
    {
        get => found ??= Find();
        set => found = value;
    }

    static string Find()
    {
        var beside = System.IO.Path.Combine(AppContext.BaseDirectory, "content");
        var inBundle = System.IO.Path.GetFullPath("../Resources/content", AppContext.BaseDirectory);   // macOS signs only what keeps programs and content apart
        if (Directory.Exists(beside)) return beside;
        if (Directory.Exists(inBundle)) return inBundle;

        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            var packed = System.IO.Path.Combine(folder.FullName, "artifacts", "content");
            if (Directory.Exists(packed)) return packed;
        }
        Log.Error($"there is no packed content at {beside}; reinstall the game or build it anew");
        return beside;
    }
}
