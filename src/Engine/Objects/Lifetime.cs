namespace Engine.Objects;

/// <summary>
/// Runs the hooks of components. Showing an object runs the created hooks of its whole subtree, then the enabled hooks;
/// hiding it runs the disabled hooks; all inside the call. Hooks may show, hide and destroy any object.
/// </summary>
static class Lifetime
{
    static readonly Stack<List<Component>> spare = new();

    /// <summary>Runs the hooks of objects that have just become active.</summary>
    public static void Show(params ReadOnlySpan<GameObject> roots)
    {
        var components = Take();
        foreach (var root in roots) Collect(root, components, hiddenToo: false);
        foreach (var component in components)
            if (component.IsActive) Create(component);
        foreach (var component in components) Refresh(component);
        Give(components);
    }

    /// <summary>Runs the hooks of an object that has just stopped being active, and ends its routines.</summary>
    public static void Hide(GameObject root)
    {
        var components = Take();
        Collect(root, components, hiddenToo: true);
        foreach (var component in components)
        {
            Refresh(component);
            if (!component.Object.IsActive) component.StopAllRoutines();
        }
        Give(components);
    }

    /// <summary>Runs the created, enabled or disabled hooks if the component's state has changed.</summary>
    public static void Refresh(Component component)
    {
        var active = component.IsActive && !component.IsDestroyed;
        if (active == component.IsEnabled) return;

        if (!active)
        {
            Disable(component);
            return;
        }

        Create(component);
        if (!component.IsActive || component.IsEnabled) return;
        component.IsEnabled = true;
        World.Current.Join(component);
        Guard(component, "enabled hook", static c => c.OnEnabled());
    }

    public static void Start(Component component)
    {
        if (component.IsStarted || !component.IsEnabled) return;
        component.IsStarted = true;
        Guard(component, "start hook", static c => c.OnStart());
    }

    /// <summary>Destroys a component, running its last hooks.</summary>
    public static void End(Component component)
    {
        if (component.IsDestroyed) return;
        component.IsBeingDestroyed = true;
        if (component.IsEnabled) Disable(component);
        component.StopAllRoutines();
        component.CancelAllCalls();
        if (component.IsCreated) Guard(component, "destroyed hook", static c => c.OnDestroyed());
        component.IsDestroyed = true;
        StaticReferences.Clear(component);
        Guard(component, "end of the lifespan", static c => c.EndLifespan());
    }

    public static void Guard(Component component, string what, Action<Component> hook)
    {
        try { hook(component); }
        catch (Exception error) { Log.Error(error, $"{what} of {component}"); }
    }

    static void Create(Component component)
    {
        if (component.IsCreated) return;
        component.IsCreated = true;
        Guard(component, "created hook", static c => c.OnCreated());
    }

    static void Disable(Component component)
    {
        component.IsEnabled = false;
        World.Current.Leave(component);
        Guard(component, "disabled hook", static c => c.OnDisabled());
    }

    static void Collect(GameObject from, List<Component> into, bool hiddenToo)
    {
        into.AddRange(from.ComponentList);
        foreach (var child in from.ChildList)
            if (hiddenToo || child.Shown) Collect(child, into, hiddenToo);
    }

    static List<Component> Take() => spare.Count > 0 ? spare.Pop() : [];

    static void Give(List<Component> list)
    {
        list.Clear();
        spare.Push(list);
    }
}
