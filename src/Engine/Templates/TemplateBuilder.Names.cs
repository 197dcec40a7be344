using System.Xml.Linq;

namespace Engine.Templates;

// Texts that name something, see NamesAttribute. They are looked up once the whole copy stands, with the values that they have then.
partial class TemplateBuilder
{
    /// <summary>Where each name of an object was written last.</summary>
    readonly Dictionary<object, Dictionary<Member, Place>> names = new(ReferenceEqualityComparer.Instance);

    /// <summary>Until something else is written there, the names are those that the code has given.</summary>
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
