using System.Runtime.InteropServices;
using Engine.Objects;

namespace Engine.Physics;

/// <summary>Two colliders that touch.</summary>
sealed class Contact
{
    public Collider A = null!, B = null!;
    public int ShowingA, ShowingB;
    public bool IsSolid;
    public bool IsTold;
    public bool IsOver;

    /// <summary>The last step in which the solver held the two apart.</summary>
    public int SolvedIn;

    public bool IsLive => A.IsShown && B.IsShown && A.Showing == ShowingA && B.Showing == ShowingB;
}

/// <summary>
/// Knows who touches whom and tells the components. Pairs are looked at only when one of them has changed; which pairs
/// are solid and held apart, the solver reports.
/// </summary>
sealed class ContactBook(ColliderTree tree)
{
    enum Event { Enter, Stay, Leave }

    readonly List<Contact> contacts = [];
    readonly Stack<Contact> spare = new();
    int step;

    public void BeginStep() => step++;

    /// <summary>The solver holds these two apart in this step.</summary>
    public void Solved(Collider a, Collider b)
    {
        if (a.Hooks.Length == 0 && b.Hooks.Length == 0) return;
        (Find(a, b) ?? Add(a, b)).SolvedIn = step;
    }

    /// <summary>Ends what no longer touches, then finds what has begun to touch.</summary>
    public void Update(List<Collider> changed)
    {
        foreach (var contact in contacts)
            contact.IsOver = !contact.IsLive || !StillTouches(contact);

        foreach (var collider in changed)
        {
            if (!collider.IsShown) continue;
            var way = collider.Body?.Way ?? default;
            foreach (var other in tree.Near(collider.Shape.Bounds.From(way)))
                if (CanTouch(collider, other) && Find(collider, other) is null && Touch(collider, other))
                    Add(collider, other);
        }
    }

    bool StillTouches(Contact contact)
    {
        var (a, b) = (contact.A, contact.B);
        if (contact.IsSolid != (!a.IsTrigger && !b.IsTrigger)) return false;
        if (contact.SolvedIn == step) return true;
        if (!a.IsChanged && !b.IsChanged) return !IsSolved(a, b);
        return CanTouch(a, b) && Touch(a, b);
    }

    static bool CanTouch(Collider a, Collider b) =>
        (a.Hooks.Length > 0 || b.Hooks.Length > 0)
        && Layers.MetBy(a.Object.Layer).Has(b.Object.Layer)
        && !ReferenceEquals(a.Object, b.Object)
        && (a.Body is null ? b.Body is not null || a.IsTrigger || b.IsTrigger : !ReferenceEquals(a.Body, b.Body))
        && !IsSolved(a, b);

    /// <summary>Two solid ones that block each other are the solver's business, if one of them can be pushed.</summary>
    static bool IsSolved(Collider a, Collider b) =>
        !a.IsTrigger && !b.IsTrigger && (a.Body is { IsKinematic: false } || b.Body is { IsKinematic: false })
        && Layers.BlockedBy(a.Object.Layer).Has(b.Object.Layer);

    /// <summary>Fast bodies also touch what lay on their way.</summary>
    static bool Touch(Collider a, Collider b) =>
        a.Shape.Touches(b.Shape, (a.Body?.Way ?? default) - (b.Body?.Way ?? default));

    static Contact? Find(Collider a, Collider b)
    {
        foreach (var contact in a.Contacts.Count < b.Contacts.Count ? a.Contacts : b.Contacts)
            if (!contact.IsOver && (ReferenceEquals(contact.A, a) && ReferenceEquals(contact.B, b) || ReferenceEquals(contact.A, b) && ReferenceEquals(contact.B, a)))
                return contact;
        return null;
    }

    Contact Add(Collider a, Collider b)
    {
        if (a.Id > b.Id) (a, b) = (b, a);
        var contact = spare.Count > 0 ? spare.Pop() : new Contact();
        (contact.A, contact.B, contact.ShowingA, contact.ShowingB) = (a, b, a.Showing, b.Showing);
        (contact.IsSolid, contact.IsTold, contact.IsOver, contact.SolvedIn) = (!a.IsTrigger && !b.IsTrigger, false, false, 0);
        a.Contacts.Add(contact);
        b.Contacts.Add(contact);
        contacts.Add(contact);
        return contact;
    }

    /// <summary>Calls the hooks. Handlers change nothing here: what they do shows at the next step.</summary>
    public void Tell()
    {
        foreach (var contact in contacts)
        {
            if (contact.IsOver)
            {
                if (contact.IsTold) Tell(contact, Event.Leave);
            }
            else if (contact.IsLive)
            {
                Tell(contact, contact.IsTold ? Event.Stay : Event.Enter);
                contact.IsTold = true;
            }
        }
        ForgetOver();
    }

    void ForgetOver()
    {
        var kept = 0;
        foreach (var contact in CollectionsMarshal.AsSpan(contacts))
        {
            if (!contact.IsOver)
            {
                contacts[kept++] = contact;
                continue;
            }
            contact.A.Contacts.Remove(contact);
            contact.B.Contacts.Remove(contact);
            spare.Push(contact);
        }
        contacts.RemoveRange(kept, contacts.Count - kept);
    }

    static void Tell(Contact contact, Event what)
    {
        Tell(contact.A, contact.B, contact.IsSolid, what);
        Tell(contact.B, contact.A, contact.IsSolid, what);
    }

    static void Tell(Collider self, Collider other, bool isSolid, Event what)
    {
        foreach (var hook in self.Hooks)
        {
            var component = (Component)hook;
            if (!component.IsActive) continue;
            try
            {
                Lifetime.Start(component);
                Call(hook, other, isSolid, what);
            }
            catch (Exception error) { Log.Error(error, $"contact hook of {component}"); }
        }
    }

    static void Call(IContactHook hook, Collider other, bool isSolid, Event what)
    {
        switch (what)
        {
            case Event.Enter when isSolid: (hook as ICollisionEnter)?.CollisionEnter(other); break;
            case Event.Stay when isSolid: (hook as ICollisionStay)?.CollisionStay(other); break;
            case Event.Leave when isSolid: (hook as ICollisionLeave)?.CollisionLeave(other); break;
            case Event.Enter: (hook as ITriggerEnter)?.TriggerEnter(other); break;
            case Event.Stay: (hook as ITriggerStay)?.TriggerStay(other); break;
            case Event.Leave: (hook as ITriggerLeave)?.TriggerLeave(other); break;
        }
    }
}
