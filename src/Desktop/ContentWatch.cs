using Engine;
using Game.Shell.Start;

namespace Desktop;

/// <summary>Reloads drawings, figures and templates in the running game as soon as the content builder has packed them again.</summary>
sealed class ContentWatch : IDisposable
{
    const string WrittenLast = ".packed";

    readonly FileSystemWatcher? watcher;
    volatile bool changed;

    public ContentWatch(string content)
    {
        // An installed game has no such file, and its content never changes.
        if (!File.Exists(Path.Combine(content, WrittenLast))) return;

        try
        {
            watcher = new FileSystemWatcher(content, WrittenLast) { EnableRaisingEvents = true };
            watcher.Changed += (_, _) => changed = true;
            watcher.Renamed += (_, _) => changed = true;
        }
        catch (IOException error) { Log.Warning($"changed content is not seen before the next start: {error.Message}"); }
    }

    /// <summary>Call between two frames.</summary>
    public void Update()
    {
        if (!changed) return;
        changed = false;
        GameContent.Reload();
        Log.Info("reloaded changed content");
    }

    public void Dispose() => watcher?.Dispose();
}
