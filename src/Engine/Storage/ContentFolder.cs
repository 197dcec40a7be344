namespace Engine.Storage;

/// <summary>Finds the packed content: beside the program, in the resources of its macOS bundle, or in the repository's build output.</summary>
public static class ContentFolder
{
    static string? found;

    /// <summary>Set it to play with other content.</summary>
    public static string Path
    {
        get => found ??= Find();
        set => found = value;
    }

    static string Find()
    {
        var beside = System.IO.Path.Combine(AppContext.BaseDirectory, "content");
        // macOS signs a bundle only if content is kept apart from programs
        var inBundle = System.IO.Path.GetFullPath("../Resources/content", AppContext.BaseDirectory);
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
