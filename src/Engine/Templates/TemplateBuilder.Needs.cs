using System.Reflection;
using System.Xml.Linq;

namespace Engine.Templates;

// Reports members that must refer to an object or a component, but are null, and mistakes that components find themselves.
partial class TemplateBuilder
{
    /// <summary>Where each component or data object was first written.</summary>
    readonly Dictionary<object, Place> holders = new(ReferenceEqualityComparer.Instance);

    void ExpectNeeds(object holder, XElement element)
    {
        if (ValueReader.IsChecking) holders.TryAdd(holder, template.PlaceOf(element));
    }

    void CheckNeeds()
    {
        var nullability = new NullabilityInfoContext();
        foreach (var (holder, place) in holders)
        {
            if (holder is IFindsMistakes { Mistake: { } mistake }) Problem(place, mistake);
            foreach (var member in Member.Of(holder.GetType()).Values.Distinct())
                if (IsBound(member.Type) && member.Get(holder) is null && !member.MayBeNull(nullability))
                    Problem(place, $"{holder.GetType().Name} needs \"{member.Name}\"");
        }
        holders.Clear();
    }
}

/// <summary>A component that refers to its surroundings in data of its own. The build reports what does not fit.</summary>
interface IFindsMistakes
{
    /// <summary>Describes the first mistake; null if there is none.</summary>
    string? Mistake { get; }
}
