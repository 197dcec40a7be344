using System.Reflection;
using Engine.Objects;
using Engine.Templates;

namespace Engine.Behaviour;

/// <summary>A tree as it is written in templates: one root node with all others below it.</summary>
public sealed class TreeSheet : DataAsset
{
    public List<TreeNode> nodes = [];
}

/// <summary>
/// Lets a tree of tests and actions decide, once per frame. Switching it on runs the tree from its root, switching it off
/// ends it. Its variables keep their values all the time and may be written meanwhile.
/// </summary>
public sealed class BehaviorTree : Component, IFrame
{
    readonly Dictionary<string, Variable> variables = [];
    TreeNode? root;

    /// <summary>The address of its tree.</summary>
    public string sheet = "";

    /// <summary>Reads a variable; one that nobody has written yet has its type's empty value.</summary>
    public T GetVariable<T>(string name) => Variable<T>(name).Value;

    public void SetVariable<T>(string name, T value) => Variable<T>(name).Value = value;

    public void Frame()
    {
        if (root?.Run() is NodeStatus.Failure or NodeStatus.Success) IsOn = false;
    }

    protected internal override void OnEnabled() => root ??= Load();
    protected internal override void OnDisabled() => root?.Stop();

    internal Variable<T> Variable<T>(string name)
    {
        if (!variables.TryGetValue(name, out var known)) variables[name] = known = new Variable<T>();
        return known as Variable<T> ?? throw new InvalidOperationException($"the tree's variable \"{name}\" is no {typeof(T).Name}");
    }

    TreeNode? Load()
    {
        var nodes = Assets.Data<TreeSheet>(sheet).nodes;
        if (nodes.Count != 1) Log.Error($"the tree \"{sheet}\" must have one root, not {nodes.Count}");
        if (nodes.Count == 0) return null;
        Bind(nodes[0]);
        return nodes[0];
    }

    void Bind(TreeNode node)
    {
        node.Tree = this;
        foreach (var field in node.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
            if (field.GetValue(node) is Shared shared) shared.Bind(this);
        foreach (var below in node.Below) Bind(below);
    }
}
