using System.Reflection;
using System.Xml.Linq;

namespace Engine.Templates;

// Reports members that must refer to an object or a component, but are null.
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
            foreach (var member in Member.Of(holder.GetType()).Values.Distinct())
                if (IsBound(member.Type) && member.Get(holder) is null && !member.MayBeNull(nullability))
                    Problem(place, $"{holder.GetType().Name} needs \"{member.Name}\"");
        holders.Clear();
    }
}
