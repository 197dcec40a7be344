using System.Xml.Linq;

namespace Engine.Templates;

// Checks texts that hold names, see NamesAttribute, with the values they have once the whole copy is built.
partial class TemplateBuilder
{
    /// <summary>For each object, where its names were last written.</summary>
    readonly Dictionary<object, Dictionary<Member, Place>> names = new(ReferenceEqualityComparer.Instance);

    /// <summary>Registers the names that the code itself has given. A template that writes others replaces them.</summary>
    void ExpectNames(object holder, XElement element)
    {
        if (!ValueReader.IsChecking || names.ContainsKey(holder)) return;
        var naming = Member.Of(holder.GetType()).Values.Where(static member => member.Names != null).Distinct();
        names[holder] = naming.ToDictionary(static member => member, _ => template.PlaceOf(element));
    }

    void ExpectName(object holder, Member member, XObject part)
    {
        if (ValueReader.IsChecking && member.Names != null && names.TryGetValue(holder, out var places)) places[member] = template.PlaceOf(part);
    }

    void CheckNames()
    {
        foreach (var (holder, places) in names)
            foreach (var (member, place) in places)
                foreach (var name in member.NamesIn(holder))
                    if (member.Names!.Mistake(name, holder) is { } mistake) Problem(place, mistake);
        names.Clear();
    }
}
