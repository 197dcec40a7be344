using System.Numerics;
using Engine.Objects;
using Engine.Templates;

namespace Engine.Behaviour;

/// <summary>A field of a task: a value of its own, or one that the whole tree shares. Templates write the value or the shared one's name.</summary>
public abstract class Shared
{
    internal string? Name { get; private protected init; }
    internal abstract void Bind(BehaviorTree tree);

    /// <summary>Teaches templates the types that tasks may share.</summary>
    internal static void TeachTemplates()
    {
        Teach<int>();
        Teach<float>();
        Teach<bool>();
        Teach<Vector2>();
        Teach<GameObject?>();
        Teach<List<GameObject>>();
    }

    static void Teach<T>() => ValueReader.Teach(static text => Shared<T>.Parse(text));
}

public sealed class Shared<T> : Shared
{
    Variable<T> variable;

    public Shared(T value) => variable = new Variable<T> { Value = value };

    public T Value { get => variable.Value; set => variable.Value = value; }

    internal override void Bind(BehaviorTree tree)
    {
        if (Name != null) variable = tree.Variable<T>(Name);
    }

    internal static Shared<T> Parse(string text)
    {
        if (text.Length > 0 && char.IsLetter(text[0]) && text is not ("true" or "false")) return new Shared<T>(default(T)!) { Name = text };
        return new Shared<T>((T)ValueReader.Read(typeof(T), text)!);
    }
}

abstract class Variable;

sealed class Variable<T> : Variable
{
    public T Value = default!;
}
