using Engine.Drawing;
using Engine.Objects;
using Engine.Skeletons;

namespace Engine.Templates;

/// <summary>
/// Marks a text field that names a drawing, an effect, a clip. Every build then reports unknown names in templates and
/// maps, and in the field's initial value. An empty text names nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class NamesAttribute : Attribute
{
    /// <summary>Describes why the name is wrong; null if it is known.</summary>
    /// <param name="holder">The object whose field holds the name.</param>
    public abstract string? Mistake(string name, object holder);

    protected static string? Unless(bool isKnown, string mistake) => isKnown ? null : mistake;
}

public class NamesDrawingAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder) => Unless(SpriteLibrary.Has(name), $"there is no drawing \"{name}\"");
}

public sealed class NamesPropAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder) => Unless(SpriteLibrary.HasProp(name), $"there is no prop \"{name}\" with pieces");
}

public sealed class NamesDrawnEffectAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder) => Unless(SpriteLibrary.HasEffect(name), $"there is no drawn effect \"{name}\"");
}

/// <summary>Names a drawn effect or, for more complex ones, a template.</summary>
public sealed class NamesEffectAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder) =>
        Unless(SpriteLibrary.HasEffect(name) || Assets.Has(name), $"there is neither a drawn effect \"{name}\" nor such a template");
}

public sealed class NamesTemplateAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder) => Unless(Assets.Has(name), $"there is no template \"{name}\"");
}

public sealed class NamesFigureAttribute : NamesAttribute
{
    public override string? Mistake(string name, object holder) => Unless(SkeletonLibrary.Has(name), $"there is no figure \"{name}\"");
}

/// <summary>Names a clip of the figure that the component shows or refers to. "hit" also stands for numbered clips: "hit1", "hit2".</summary>
public sealed class NamesClipAttribute : NamesAttribute
{
    /// <summary>The figure's name, where no component tells it.</summary>
    public string Of { get; init; } = "";

    /// <summary>Prefix that the code adds to the name.</summary>
    public string After { get; init; } = "";

    public override string? Mistake(string name, object holder)
    {
        var figure = Of;
        if (figure == "" && holder is Component component) figure = FigureOf(component)?.figure;
        return string.IsNullOrEmpty(figure) ? null : Mistake(After + name, figure);
    }

    static string? Mistake(string name, string figure) =>
        !SkeletonLibrary.Has(figure) ? null   // reported where the figure is named
        : Unless(SkeletonLibrary.Get(figure).ClipNames.Any(clip => IsMeant(clip, name)), $"the figure \"{figure}\" has no clip \"{name}\"");

    static bool IsMeant(string clip, string name) =>
        clip.StartsWith(name, StringComparison.Ordinal) && (clip.Length == name.Length || char.IsDigit(clip[name.Length]));

    /// <summary>Reports the first clip that the object names and the figure lacks. For objects that any figure may use.</summary>
    public static string? MistakeOf(object holder, string figure) =>
        Member.Of(holder.GetType()).Values.Where(static member => member.Names is NamesClipAttribute)
            .SelectMany(member => member.NamesIn(holder)).Select(name => Mistake(name, figure)).FirstOrDefault(static mistake => mistake != null);

    static SkeletonRenderer? FigureOf(Component holder) =>
        holder as SkeletonRenderer
        ?? Member.Of(holder.GetType()).Values.Where(static member => member.Type.IsAssignableTo(typeof(SkeletonRenderer)))
            .Select(member => (SkeletonRenderer?)member.Get(holder)).FirstOrDefault(static one => one is not null)
        ?? holder.Object.AllBelow<SkeletonRenderer>(includeHidden: true).FirstOrDefault();
}
