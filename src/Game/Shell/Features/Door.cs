using System.Reflection;
using System.Runtime.CompilerServices;
using Engine.Templates;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Registry;
using Game.Shell.Panels;

namespace Game.Shell.Features;

/// <summary>
/// Opens a feature. Kept in a static field of the feature; templates and code of lower storeys refer to it by the name of
/// that field.
/// <code>
/// public static readonly Door Inbox = Door.To&lt;InboxPanel>(static panel => panel.SetUp());
/// &lt;RoundButton icon="ui/icon-mail" click="Enter(Inbox)" />
/// </code>
/// </summary>
public sealed class Door
{
    /// <summary>The doors of all features, by name.</summary>
    static readonly Lazy<Dictionary<string, Door>> all = new(static () => typeof(Feature).Assembly.GetTypes()
        .Where(static type => type.IsSubclassOf(typeof(Feature)))
        .SelectMany(static type => type.GetFields(BindingFlags.Static | BindingFlags.Public))
        .Select(static field => field.GetValue(null)).OfType<Door>().ToDictionary(static door => door.Name));

    /// <summary>The names of all doors.</summary>
    public static IEnumerable<string> Names => all.Value.Keys;

    readonly Action<IconInf?> open;

    /// <summary>The template of the panel that it opens. Null if that is not always the same.</summary>
    string? template;

    /// <summary>The name of the field that holds the door.</summary>
    public string Name { get; }

    /// <summary>What must be unlocked before the player can enter from the village; null if nothing.</summary>
    public FunctionType? Needs { get; }

    public bool IsUnlocked => Needs is not { } needed || DataManager.Instance.userSaveData.IsOpen(needed);

    public Door(Action open, FunctionType? needs = null, [CallerMemberName] string name = "") : this(_ => open(), needs, name) { }

    /// <summary>A door that can also take an item, such as a piece for the smithy.</summary>
    public Door(Action<IconInf?> open, FunctionType? needs = null, [CallerMemberName] string name = "") => (this.open, Needs, Name) = (open, needs, name);

    /// <summary>A door to a panel.</summary>
    public static Door To<T>(Action<T> setUp, FunctionType? needs = null, [CallerMemberName] string name = "") where T : SinglePanel<T> =>
        new(() => SinglePanel<T>.Create(setUp), needs, name) { template = TemplateAttribute.Of(typeof(T)) };

    /// <summary>Returns the door with this name. Throws if there is none.</summary>
    public static Door Parse(string name) => all.Value.TryGetValue(name, out var door) ? door : throw new FormatException($"no feature has a door \"{name}\"");

    /// <summary>Starts to load the panel's pictures. Called when its button is pressed; the panel opens once it is released.</summary>
    public void Expect()
    {
        if (template != null && IsUnlocked) Assets.ReadAhead(template);
    }

    /// <summary>Opens the feature, even if it is still locked.</summary>
    public void Open() => open(null);

    /// <summary>Opens the feature with an item, even if it is still locked.</summary>
    public void Open(IconInf? item) => open(item);
}
