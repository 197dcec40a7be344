/*
 * Turns parsed templates into objects in two passes. Build and BuildPart let Fill walk the XML
 * first, laying down the base template before the element's own attributes, children and
 * components, so that later writes override inherited ones. Members that refer to objects or
 * components are only noted on the way; Bind resolves them once the whole tree exists and then
 * runs the checks. BuildData and Sketch work without an object and do not go through Bind. The
 * passes share their state in fields, so a builder makes one copy at a time.
 */
using System.Collections;
using System.Xml.Linq;
using Engine.Objects;

namespace Engine.Templates;

/// <summary>
/// Builds objects from templates. A copy stays hidden until all its fields are set, so no hook ever sees a half-built
/// object. Mistakes go to <see cref="Problem"/> and leave the member as it is.
/// </summary>
sealed partial class TemplateBuilder
{
    /// <summary>
    /// Looked up by name through TypeNames. Members of this class can be written directly on an
    /// object's element, see SetOnObject.
    /// </summary>
    const string InterfacePlacement = "Rect";

    /// <summary>
    /// Addresses of the base templates being filled at the moment, innermost on top. Fill looks
    /// here to stop a template that contains itself from recursing forever.
    /// </summary>
    readonly Stack<string> openTemplates = new();
    /// <summary>
    /// Must be the template that owns the element being read: PlaceOf joins its file name with the
    /// element's line, so a stale value would report mistakes in the wrong file.
    /// </summary>
    Template template = null!;

    /// <summary>
    /// Called with the place and reason of every mistake. By default logs it; silent during a content check, which
    /// reports each file in its own turn.
    /// </summary>
    public Action<Place, string> Problem { get; init; } = static (place, reason) =>
    {
        if (!ValueReader.IsChecking) Log.Error($"{place}: {reason}");
    };

    /// <summary>Builds a hidden copy that has run no hooks yet. <paramref name="shown"/> tells whether its template wants it shown.</summary>
    public GameObject Build(Template from, GameObject? parent, out bool shown)
    {
        var copy = new GameObject(from.Address, parent, shown: false);
        shown = Fill(copy, from, from.Root);
        // Has to follow Fill, because a reference may name an object that is written further down
        // in the template.
        Bind(copy);
        return copy;
    }

    /// <summary>Builds one object of a scene.</summary>
    public GameObject BuildPart(Template from, XElement element, out bool shown)
    {
        var copy = new GameObject((string?)element.Attribute("name") ?? element.Name.LocalName, null, shown: false);
        shown = Fill(copy, from, element);
        Bind(copy);
        return copy;
    }

    /// <summary>
    /// The root's element name picks the class. Returns null, after a report, if no data class has
    /// that name. There is no object to search from, so Set gets null and no reference is
    /// postponed.
    /// </summary>
    public DataAsset? BuildData(Template from)
    {
        template = from;
        if (Create(from.Root, typeof(DataAsset)) is not DataAsset data) return null;
        Set(data, from.Root, null);
        CheckNames();
        return data;
    }

    /// <summary>Returns the root's first component of type T with its plain values. References to objects stay unset.</summary>
    public T? Sketch<T>(Template from) where T : Component
    {
        template = from;
        // The base is read first, so the attributes below override its values. The call moves the
        // template field to the base, hence the second assignment after it.
        var sketch = Base(from.Root) is { } basis ? Sketch<T>(basis) : null;
        template = from;
        var element = from.Root.Elements().FirstOrDefault(static part => typeof(T).IsAssignableFrom(TypeNames.Find(part.Name.LocalName)));
        if (element == null) return sketch;

        sketch ??= (T)Create(element, typeof(Component))!;
        var members = Member.Of(sketch.GetType());
        // Bound members are skipped here because, without an object, SetMember would try to read
        // their text as a plain value.
        foreach (var attribute in element.Attributes())
            if (members.TryGetValue(attribute.Name.LocalName, out var member) && !IsBound(member.Type)) SetMember(sketch, member, attribute, null);
        return sketch;
    }

    /// <summary>Fills an object from a template's element. Returns whether the template wants it shown.</summary>
    bool Fill(GameObject copy, Template from, XElement element)
    {
        var outer = template;
        template = from;
        var shown = true;
        // The base goes into the same object, not into a child. Its wish to be shown is the
        // starting value, which a "shown" attribute on this element can still change.
        if (Base(element) is { } basis)
        {
            if (openTemplates.Contains(basis.Address)) Report(element, $"template \"{basis.Address}\" holds itself");
            else
            {
                openTemplates.Push(basis.Address);
                shown = Fill(copy, basis, basis.Root);
                openTemplates.Pop();
                template = from;
            }
        }

        // Attributes come after the base because an exposed name sets members of inner objects
        // that the base has just created.
        foreach (var attribute in element.Attributes()) SetOnObject(copy, attribute, element, ref shown);
        // Only children present by now can be changed by name. If the base has no "Lid" and this
        // element writes two, both are added; if the base has one, both change it.
        var inherited = copy.Children.Count;
        foreach (var part in element.Elements())
            if (part.Name.LocalName == "Expose") continue;
            else if (IsObject(part)) FillChild(copy, part, inherited);
            else FillComponent(copy, part);
        // The caller goes on reading its own element, so its template must be current again.
        template = outer;
        return shown;
    }

    /// <summary>
    /// The "template" attribute wins over the element's name. "Object" and "Scene" by themselves
    /// mean no base. An unknown name is reported and treated as no base.
    /// </summary>
    Template? Base(XElement element)
    {
        var name = (string?)element.Attribute("template") ?? (element.Name.LocalName == "Object" ? null : element.Name.LocalName);
        if (name == null || name == "Scene") return null;
        if (Assets.Has(name)) return Assets.Template(name);
        Report(element, $"there is no template \"{name}\"");
        return null;
    }

    /// <summary>
    /// A class wins over a template of the same name. A name that is neither counts as a component,
    /// so that Create reports it.
    /// </summary>
    static bool IsObject(XElement element) =>
        element.Name.LocalName == "Object" || TypeNames.Find(element.Name.LocalName) == null && Assets.Has(element.Name.LocalName);

    /// <summary>Changes the child of that name if it comes from the base template, or else adds a new one.</summary>
    void FillChild(GameObject parent, XElement element, int inherited)
    {
        var name = (string?)element.Attribute("name") ?? element.Name.LocalName;
        var child = parent.Children.Take(inherited).FirstOrDefault(child => child.Name == name);
        var isNew = child is null;
        child ??= new GameObject(name, parent);
        var shown = Fill(child, template, element);
        // Fill returns true when nothing says otherwise. Without this condition, changing an
        // inherited child that the base hides would show it.
        if (isNew || element.Attribute("shown") != null) child.Shown = shown;
    }

    /// <summary>
    /// Changes the component of exactly that class if the object has one, so a template can adjust
    /// what its base set up. The attribute "another", whatever its value, forces a second one.
    /// </summary>
    void FillComponent(GameObject copy, XElement element)
    {
        var type = TypeNames.Find(element.Name.LocalName);
        var component = copy.Components.FirstOrDefault(component => component.GetType() == type && element.Attribute("another") == null);
        component ??= Create(element, typeof(Component)) is Component created ? copy.Add(created) : null;
        if (component is not null) Set(component, element, copy);
    }

    /// <summary>
    /// Kind keeps component and data classes apart: a data class inside an object is reported just
    /// like an unknown name. The class needs a public constructor without parameters.
    /// </summary>
    object? Create(XElement element, Type kind)
    {
        var name = element.Name.LocalName;
        if (TypeNames.Find(name) is { } type && type.IsSubclassOf(kind)) return Activator.CreateInstance(type);
        Report(element, $"there is no {(kind == typeof(Component) ? "component or template" : "data class")} \"{name}\"");
        return null;
    }

    // Members

    void SetOnObject(GameObject copy, XAttribute attribute, XElement element, ref bool shown)
    {
        var text = attribute.Value;
        switch (attribute.Name.LocalName)
        {
            case "template": return;   // see Base
            // A template's own root does not name the copy. It keeps the name from its creator,
            // which is the address in Build and the child's name in FillChild.
            case "name" when element == template.Root: return;
            case "name": copy.Name = text; return;
            // Text that cannot be read is reported and leaves the object shown, since null is not
            // false.
            case "shown": shown = Value(attribute, typeof(bool)) is not false; return;
            case "at": Place(copy, attribute); return;
            case "layer": copy.Layer = Physics.LayerTable.Number(text, reason => Report(attribute, reason)); return;
            case "tag": copy.Tag = text; return;
        }
        // Asked before the members below, so a template may offer a name such as "scale" with a
        // meaning of its own. The names in the switch above cannot be redefined.
        if (Exposed(copy, attribute, element)) return;

        var name = attribute.Name.LocalName;
        if (name is "scale" or "rotation" or "mirrored" or "survives")
        {
            SetMember(copy, Member.Of(typeof(GameObject))[name], attribute, copy);
            return;
        }
        if (TypeNames.Find(InterfacePlacement) is { } placement && Member.Of(placement).TryGetValue(name, out var member))
        {
            // The first such attribute adds the component; later ones find it in Placement.
            var rect = copy.Placement ?? copy.Add((Component)Activator.CreateInstance(placement)!);
            SetMember(rect, member, attribute, copy);
            return;
        }
        Report(attribute, $"an object has no \"{name}\"");
    }

    /// <summary>
    /// An unreadable position is reported and leaves the object where it is.
    /// </summary>
    void Place(GameObject copy, XAttribute attribute)
    {
        if (Value(attribute, typeof(System.Numerics.Vector2)) is not System.Numerics.Vector2 at) return;
        if (copy.Placement is not null) copy.Placement.At = at;
        else copy.LocalPosition = at;
    }

    /// <summary>
    /// Sets members of inner objects that a template offers under a name of its own: Expose name="text"
    /// to="Word/Label.text", or for a position to="Way/End.at". One name may set several members. Returns false for an
    /// unknown name.
    /// </summary>
    bool Exposed(GameObject copy, XAttribute attribute, XElement element)
    {
        var found = false;
        // Goes from the nearest base to its own bases and stops at the first that offers the name,
        // so a nearer offer hides those further down.
        for (var basis = Base(element); basis != null && !found; basis = Base(basis.Root))
            foreach (var offer in basis.Root.Elements("Expose"))
            {
                if ((string?)offer.Attribute("name") != attribute.Name.LocalName) continue;

                // Set even if the offer turns out to lead nowhere. The mistake is then reported
                // once, not again as an unknown attribute.
                found = true;
                var to = (string?)offer.Attribute("to") ?? "";
                var dot = to.LastIndexOf('.');
                if (to.EndsWith(".at") && copy.Find(to[..dot]) is { } inner)
                {
                    Place(inner, attribute);
                    continue;
                }
                // For "Word/Label.text" the slash is at 4 and the dot at 10: object "Word", class
                // "Label", member "text". "Label.text" has no slash, so the component is sought on
                // the copy itself. Without a dot after the slash there is no class, and the offer
                // is reported.
                var slash = to.LastIndexOf('/');
                var holder = slash < 0 ? copy : copy.Find(to[..slash]);
                var type = dot > slash ? TypeNames.Find(to[(slash + 1)..dot]) : null;
                var target = holder?.Components.FirstOrDefault(component => component.GetType() == type);
                if (target is null || !Member.Of(type!).TryGetValue(to[(dot + 1)..], out var member))
                    Report(attribute, $"template \"{basis.Address}\" offers \"{to}\", which it does not have");
                else SetMember(target, member, attribute, holder);
            }
        return found;
    }

    /// <summary>
    /// Sets members from attributes, and lists or inner objects from elements named after the member. An element named
    /// after the class of a list's items is added to that list.
    /// </summary>
    void Set(object target, XElement element, GameObject? at)
    {
        // Must come before the attributes: ExpectName only updates holders that are registered
        // already.
        ExpectNames(target, element);
        ExpectNeeds(target, element);
        var members = Member.Of(target.GetType());
        foreach (var attribute in element.Attributes())
            if (members.TryGetValue(attribute.Name.LocalName, out var member)) SetMember(target, member, attribute, at);
            else if (attribute.Name.LocalName != "another") Report(attribute, $"{target.GetType().Name} has no \"{attribute.Name.LocalName}\"");

        foreach (var part in element.Elements())
            if (members.TryGetValue(part.Name.LocalName, out var member)) SetFromElement(target, member, part, at);
            else if (!AddToList(target, members.Values, part, at)) Report(part, $"{target.GetType().Name} has no \"{part.Name.LocalName}\"");
    }

    /// <summary>
    /// Adds to the first list that accepts the element's class, keeping the items it has. Lists
    /// that are null or of fixed size, such as arrays, are passed over. Returns true even if the
    /// item failed, because Inner has reported that.
    /// </summary>
    bool AddToList(object target, IEnumerable<Member> members, XElement element, GameObject? at)
    {
        foreach (var member in members)
        {
            if (ValueReader.ItemType(member.Type) is not { IsClass: true } item || ValueReader.CanRead(item) || IsBound(item)) continue;
            if (member.Get(target) is not IList { IsFixedSize: false } list || TypeNames.Find(element.Name.LocalName, item) is not { } type) continue;
            if (Inner(type, element, at) is { } value) list.Add(value);
            return true;
        }
        return false;
    }

    /// <summary>
    /// Unlike AddToList, this replaces the whole list with the items below the element. A single
    /// value that fails leaves the member unchanged.
    /// </summary>
    void SetFromElement(object target, Member member, XElement element, GameObject? at)
    {
        ExpectName(target, member, element);
        if (ValueReader.ItemType(member.Type) is { } item)
            member.Set(target, ValueReader.ListOf(member.Type, item, element.Elements().Select(part => Inner(item, part, at)).ToList()));
        else if (Inner(member.Type, element, at) is { } value) member.Set(target, value);
    }

    object? Inner(Type type, XElement element, GameObject? at)
    {
        if (ValueReader.CanRead(type))
            try { return ValueReader.Read(type, element.Value.Trim()); }
            catch (Exception error) when (error is not OutOfMemoryException) { Report(element, error.Message); return null; }

        // An abstract type takes its class from the element's name. For a concrete type the name
        // does not matter, so items of such a list can be called anything.
        if (type.IsAbstract) type = TypeNames.Find(element.Name.LocalName, type) ?? type;
        if (type.IsAbstract) { Report(element, $"there is no {type.Name} called \"{element.Name.LocalName}\""); return null; }
        var value = Activator.CreateInstance(type)!;
        Set(value, element, at);
        return value;
    }

    /// <summary>
    /// With an object at hand, a reference is postponed until Bind. Its place is worked out now,
    /// while the template field still fits the attribute.
    /// </summary>
    void SetMember(object target, Member member, XAttribute attribute, GameObject? at)
    {
        if (at is not null && IsBound(member.Type))
        {
            bindings.Add(new OpenBinding(template.PlaceOf(attribute), at, target, member, attribute.Value));
            return;
        }
        var value = Value(attribute, member.Type);
        // Null has two meanings: from an empty attribute on a reference type it clears the member,
        // otherwise the text could not be read and the member stays.
        var isRemoved = attribute.Value == "" && !member.Type.IsValueType;   // a picture, for example
        if (value == null && !isRemoved) return;

        member.Set(target, value);
        ExpectName(target, member, attribute);
        if (ValueReader.IsChecking && at is not null && member.HoldsCalls) calls.Add((template.PlaceOf(attribute), at, attribute.Value));
    }

    /// <summary>
    /// Returns null after reporting text that does not fit the type. Other kinds of exception pass
    /// through to the caller.
    /// </summary>
    object? Value(XAttribute attribute, Type type)
    {
        try { return ValueReader.Read(type, attribute.Value); }
        catch (Exception error) when (error is FormatException or OverflowException or ArgumentException or KeyNotFoundException)
        {
            Report(attribute, $"{attribute.Name.LocalName}=\"{attribute.Value}\" is no {type.Name}: {error.Message}");
            return null;
        }
    }

    void Report(XObject part, string reason) => Problem(template.PlaceOf(part), reason);
}
