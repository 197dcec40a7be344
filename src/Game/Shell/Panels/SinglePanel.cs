using Engine.Templates;
using Engine.Time;

namespace Game.Shell.Panels;

/// <summary>
/// A panel of which only one copy can be open, unless it is marked with <see cref="IStacks"/>. It either belongs to a scene,
/// or is created from its template on demand, in any scene, and destroyed when it is hidden:
/// <c>MessagePanel.Create(panel => panel.SetUp("..."))</c>. The template has the name of the class, unless a
/// <see cref="TemplateAttribute"/> names another.
/// </summary>
public abstract class SinglePanel<T> : Panel where T : SinglePanel<T>
{
    static readonly bool stacks = typeof(IStacks).IsAssignableFrom(typeof(T));
    static readonly List<T> copies = [];

    bool isOnDemand;   // created from its template, so it is destroyed when it is hidden

    /// <summary>The newest copy. One that was created on demand no longer counts when it starts to close.</summary>
    public static T? Instance => copies.FindLast(static copy => !(copy.isOnDemand && copy.IsClosing));

    /// <summary>
    /// Calls back with the existing copy at once, or with a new one in a later frame. The caller has to show it.
    /// </summary>
    public static void Create(Action<T> onDone)
    {
        if (!stacks && Instance is { } open) onDone(open);
        else CreateAndCallBack(onDone).Forget();
    }

    /// <summary>Returns the existing copy, or a new one that is still hidden.</summary>
    public static Task<T> CreateAsync() => !stacks && Instance is { } open ? Task.FromResult(open) : CreateCopy();

    static async Task CreateAndCallBack(Action<T> onDone) => onDone(await CreateAsync());

    /// <summary>
    /// Creates a hidden copy from the template. Returns the existing one if another request or the scene has created it
    /// meanwhile.
    /// </summary>
    static async Task<T> CreateCopy()
    {
        PanelManager.Instance?.ExpectPanel();
        var template = await Assets.Load(TemplateAttribute.Of(typeof(T)));
        if (!stacks && Instance is { } existing) return existing;
        var copy = Assets.CopyHidden(template, PanelManager.Instance?.Object);
        var panel = copy.Get<T>() ?? throw new InvalidDataException($"template \"{template.Address}\" has no {typeof(T).Name}");
        panel.isOnDemand = true;
        panel.PostInit();
        return panel;
    }

    /// <summary>Makes the panel available as <see cref="Instance"/>. Overrides must call it.</summary>
    public override void PostInit()
    {
        if (!copies.Contains((T)this)) copies.Add((T)this);
    }

    /// <summary>Destroys the panel if it was created on demand.</summary>
    protected override void OnDisabled()
    {
        if (!isOnDemand) return;
        copies.Remove((T)this);
        Object.Destroy();
    }

    private protected override void OnLifespanEnded()
    {
        copies.Remove((T)this);
        base.OnLifespanEnded();
    }
}

/// <summary>Marks panels that open a new copy for each request, above the others: a second question must not replace the first.</summary>
public interface IStacks;

/// <summary>Names the template of a panel if it differs from the class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TemplateAttribute(string address) : Attribute
{
    /// <summary>The name of a panel's template: that of the class, unless the attribute names another.</summary>
    public static string Of(Type panel) =>
        ((TemplateAttribute?)GetCustomAttribute(panel, typeof(TemplateAttribute)))?.Address ?? panel.Name;

    public string Address { get; } = address;
}
