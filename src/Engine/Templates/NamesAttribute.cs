using Engine.Drawing;
using Engine.Objects;
using Engine.Skeletons;

namespace Engine.Templates;

/// <summary>
/// Says once, on the field, what its text names: a drawing, an effect, a clip. From then on every build looks up whatever
/// templates and maps write there, and what the code has put there itself. An empty text names nothing.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class NamesAttribute : Attribute
{
    /// <summary>Why the name leads nowhere; null if it is known.</summary>
    /// <param name="holder">Whose field it is.</param>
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

/// <summary>A drawn effect, or the template of one that is more than that.</summary>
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

/// <summary>A clip of the figure that its component shows or holds, or the beginning of clips that a number tells apart.</summary>
public sealed class NamesClipAttribute : NamesAttribute
{
    /// <summary>The figure, where no component says so.</summary>
    public string Of { get; init; } = "";

    /// <summary>What the code puts before the name.</summary>
    public string After { get; init; } = "";

    public override string? Mistake(string name, object holder) =>
        (Of != "" ? Of : holder is Component component ? FigureOf(component)?.figure : null) is { Length: > 0 } figure ? Mistake(After + name, figure) : null;

    static string? Mistake(string name, string figure) =>
        !SkeletonLibrary.Has(figure) ? null   // answered where it is named
        : Unless(SkeletonLibrary.Get(figure).ClipNames.Any(clip => IsMeant(clip, name)), $"the figure \"{figure}\" has no clip \"{name}\"");

    static bool IsMeant(string clip, string name) =>
        clip.StartsWith(name, StringComparison.Ordinal) && (clip.Length == name.Length || char.IsDigit(clip[name.Length]));

    /// <summary>The first clip that an object asks for and a figure lacks: for what any figure may play.</summary>
    public static string? MistakeOf(object holder, string figure) =>
        Member.Of(holder.GetType()).Values.Where(static member => member.Names is NamesClipAttribute)
            .SelectMany(member => member.NamesIn(holder)).Select(name => Mistake(name, figure)).FirstOrDefault(static mistake => mistake != null);

    static SkeletonRenderer? FigureOf(Component holder) =>
        holder as SkeletonRenderer
        ?? Member.Of(holder.GetType()).Values.Where(static member => member.Type.IsAssignableTo(typeof(SkeletonRenderer)))
            .Select(member => (SkeletonRenderer?)member.Get(holder)).FirstOrDefault(static one => one is not null)
        ?? holder.Object.AllBelow<SkeletonRenderer>(includeHidden: true).FirstOrDefault();
}
