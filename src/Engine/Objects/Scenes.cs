using Engine.Templates;
using Engine.Time;

namespace Engine.Objects;

/// <summary>
/// Loads and replaces the current scene. The next one loads in the background; activating it destroys all objects that
/// are not marked to survive.
/// </summary>
public static class Scenes
{
    static SceneLoad? opening;

    public static string ActiveName { get; private set; } = "";
    public static int ActiveIndex { get; private set; }

    /// <summary>Starts loading a scene. Repeated requests within a frame share one load. Throws for an unknown address.</summary>
    public static SceneLoad Load(string address)
    {
        if (opening is { IsActivated: false } same && same.Address == address && same.AskedIn == Clock.Frames) return same;
        return opening = new SceneLoad(address, Assets.Load(address));
    }

    /// <summary>Replaces the current scene. Called at the end of a frame.</summary>
    internal static void Open(Template scene)
    {
        var world = World.Current;
        foreach (var root in world.RootList.ToArray())
            if (!root.Survives) root.End();

        ActiveName = scene.Address;
        ActiveIndex = (int?)scene.Root.Attribute("index") ?? -1;
        Clock.BeginScene();

        var shown = new List<GameObject>();
        foreach (var element in scene.Root.Elements())
        {
            var root = new TemplateBuilder().BuildPart(scene, element, out var wantsToShow);
            if (wantsToShow) shown.Add(root);
        }
        GameObject.ShowTogether(shown);
        world.SceneLoaded(ActiveIndex);
    }

    internal static void Reset() => (opening, ActiveName, ActiveIndex) = (null, "", 0);
}

public sealed class SceneLoad
{
    readonly Task<Template> load;

    internal SceneLoad(string address, Task<Template> load) => (Address, this.load, AskedIn) = (address, load, Clock.Frames);

    public string Address { get; }
    internal long AskedIn { get; }

    public float Progress => load.IsCompleted ? 1 : 0.5f;
    public bool IsDone => load.IsCompleted;
    public bool IsActivated { get; private set; }

    /// <summary>Completes when the scene is ready to be activated; fails if it cannot be loaded.</summary>
    public async Task Loaded() => await load;

    /// <summary>Replaces the current scene at the end of this frame; the task completes in the next.</summary>
    public async Task Activate()
    {
        var scene = await load;
        if (IsActivated) return;
        IsActivated = true;
        World.Current.AtFrameEnd(() => Scenes.Open(scene));
        await Tasks.NextFrame();
    }
}
