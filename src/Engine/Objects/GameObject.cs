using System.Runtime.InteropServices;

namespace Engine.Objects;

/// <summary>A node of the object tree, with components and child objects. GameObject.Placement.cs has its position.</summary>
public sealed partial class GameObject : Thing
{
    readonly List<Component> components = [];
    readonly List<GameObject> children = [];
    bool shown;
    int layer;

    /// <summary>Creates an empty object. It is active at once if it is shown and its parent is active.</summary>
    public GameObject(string name, GameObject? parent = null, bool shown = true)
    {
        Name = name;
        Parent = parent;
        Layer = parent?.Layer ?? 0;
        this.shown = shown;
        Siblings.Add(this);
        IsActive = ShouldBeActive;
    }

    public string Name { get; set; }

    public int Layer
    {
        get => layer;
        set
        {
            if (layer == value) return;
            layer = value;
            Changed?.Invoke();
        }
    }

    public string Tag { get; set; } = "";

    /// <summary>Keeps the object and everything below it when the scene changes. Only for objects without a parent.</summary>
    public bool Survives { get; set; }

    public GameObject? Parent { get; private set; }
    public IReadOnlyList<GameObject> Children => children;
    public IReadOnlyList<Component> Components => components;

    internal List<Component> ComponentList => components;
    internal List<GameObject> ChildList => children;

    // Showing

    /// <summary>Shows or hides the object. It is visible only while all its ancestors are shown too: see <see cref="IsActive"/>.</summary>
    public bool Shown
    {
        get => shown;
        set
        {
            if (shown == value || IsDestroyed) return;
            shown = value;
            Parent?.Placement?.ChildrenChanged();
            SetActive(ShouldBeActive);
        }
    }

    /// <summary>True while the object and all its ancestors are shown.</summary>
    public bool IsActive { get; private set; }

    bool ShouldBeActive => shown && Parent is null or { IsActive: true };

    public void Show() => Shown = true;
    public void Hide() => Shown = false;

    void SetActive(bool active)
    {
        if (IsActive == active) return;
        MarkActive(active);
        if (active) Lifetime.Show(this);
        else Lifetime.Hide(this);
    }

    /// <summary>Shows several objects at once: all created hooks run before the first enabled hook.</summary>
    internal static void ShowTogether(List<GameObject> objects)
    {
        foreach (var one in objects)
        {
            one.shown = true;
            if (one.ShouldBeActive) one.MarkActive(true);
        }
        Lifetime.Show(CollectionsMarshal.AsSpan(objects));
    }

    void MarkActive(bool active)
    {
        IsActive = active;
        foreach (var child in children)
            if (child.shown) child.MarkActive(active);
    }

    // Tree

    public GameObject Child(int index) => children[index];

    /// <summary>Finds a child by name, or a deeper object by a path like "Panel/Button". Null if there is none.</summary>
    public GameObject? Find(string path)
    {
        var at = this;
        foreach (var range in path.AsSpan().Split('/'))
        {
            var name = path.AsSpan()[range];
            GameObject? next = null;
            foreach (var child in at.children)
                if (name.SequenceEqual(child.Name)) { next = child; break; }
            if (next is null) return null;
            at = next;
        }
        return at;
    }

    /// <summary>Finds a child of that name, or else searches below each child in turn. Includes hidden objects.</summary>
    public GameObject? FindBelow(string name)
    {
        foreach (var child in children)
            if (child.Name == name) return child;
        foreach (var child in children)
            if (child.FindBelow(name) is { } found) return found;
        return null;
    }

    public int SiblingIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            Siblings.Remove(this);
            Siblings.Insert(Math.Clamp(value, 0, Siblings.Count), this);
            Parent?.Placement?.ChildrenChanged();
        }
    }

    List<GameObject> Siblings => Parent?.children ?? World.Current.RootList;

    /// <summary>Moves the object below another parent. It keeps its place in the world, or else its position relative to the parent.</summary>
    public void SetParent(GameObject? parent, bool keepWorld = true)
    {
        if (ReferenceEquals(parent, Parent)) return;
        for (var above = parent; above is not null; above = above.Parent)
            if (ReferenceEquals(above, this)) throw new ArgumentException($"\"{Name}\" cannot hang below itself");

        var place = WorldMatrix;
        Siblings.Remove(this);
        Parent?.Placement?.ChildrenChanged();
        Parent = parent;
        Siblings.Add(this);
        PlaceChanged();
        OuterChanged();
        Parent?.Placement?.ChildrenChanged();
        if (keepWorld) SetWorldMatrix(place);
        SetActive(ShouldBeActive);
        World.Current.Physics.OwnersChanged(this);
    }

    // Components

    /// <summary>Adds a component. If the object is active, the component's created and enabled hooks run inside the call.</summary>
    public T Add<T>() where T : Component, new() => Add(new T());

    public T Add<T>(T component) where T : Component
    {
        component.Object = this;
        components.Add(component);
        if (component is Placement placement)
        {
            placement.At = localPosition;
            Placement = placement;
        }
        component.OnAdded();
        if (IsActive) Lifetime.Refresh(component);
        return component;
    }

    internal void Remove(Component component)
    {
        components.Remove(component);
        if (ReferenceEquals(component, Placement)) Placement = null;
    }

    /// <summary>The first component of that type on this object.</summary>
    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found && !component.IsDestroyed) return found;
        return null;
    }

    /// <summary>The nearest component of that type on this object or its ancestors.</summary>
    public T? Owner<T>() where T : class
    {
        for (var at = this; at is not null; at = at.Parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    /// <summary>The first component of that type on this object or below it, hidden ones included.</summary>
    public T? Below<T>() where T : class
    {
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.Below<T>() is { } found) return found;
        return null;
    }

    /// <summary>All components of that type on this object and below it, depth first in tree order.</summary>
    public List<T> AllBelow<T>(bool includeHidden = false) where T : class
    {
        var found = new List<T>();
        AllBelow(found, includeHidden);
        return found;
    }

    public void AllBelow<T>(List<T> into, bool includeHidden = false) where T : class
    {
        if (!includeHidden && !IsActive) return;
        foreach (var component in components)
            if (component is T match) into.Add(match);
        foreach (var child in children) child.AllBelow(into, includeHidden);
    }

    // End

    /// <summary>Destroys the object and everything below it immediately. Game code calls <see cref="Thing.Destroy"/>.</summary>
    internal void End()
    {
        if (IsDestroyed) return;
        SetActive(false);
        Siblings.Remove(this);
        Parent?.Placement?.ChildrenChanged();
        EndTree();
        Unlink();
    }

    void EndTree()
    {
        IsBeingDestroyed = true;
        foreach (var child in children.ToArray()) child.EndTree();
        foreach (var component in components.ToArray()) Lifetime.End(component);
        IsDestroyed = true;
    }

    /// <summary>Unlinks the tree, so that a leftover reference to one object does not keep the others in memory.</summary>
    void Unlink()
    {
        foreach (var child in children) child.Unlink();
        children.Clear();
        components.Clear();
    }

    public override string ToString() => $"\"{Name}\"";
}
