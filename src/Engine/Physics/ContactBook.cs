using System.Numerics;
using System.Runtime.InteropServices;
using Engine.Objects;

namespace Engine.Physics;

sealed class Contact
{
    public Collider A = null!, B = null!;
    public int EnableCountA, EnableCountB;
    public bool IsSolid;
    public bool IsReported;
    public bool IsOver;

    /// <summary>The last step in which they were found touching.</summary>
    public int SeenIn;

    /// <summary>True if, since they met, neither collider was hidden or changed between solid and trigger.</summary>
    public bool IsLive =>
        A.IsShown && B.IsShown && A.EnableCount == EnableCountA && B.EnableCount == EnableCountB && IsSolid == ContactBook.AreSolid(A, B);
}

/// <summary>
/// Tracks which colliders touch and calls the components' contact hooks. Tests pairs only when one of the two has
/// changed; solid pairs that block each other are reported by the solver.
/// </summary>
sealed class ContactBook(ColliderTree tree)
{
    enum Event { Enter, Stay, Leave }

    readonly List<Contact> contacts = [];
    readonly Dictionary<long, Contact> pairs = [];
    readonly Stack<Contact> spare = new();
    int step;

    public void BeginStep()
    {
        step++;
        foreach (var contact in contacts)
            if (!contact.IsLive) End(contact);
    }

    /// <summary>Records that two colliders touch in this step.</summary>
    public void Seen(Collider a, Collider b)
    {
        if (a.Hooks.Length == 0 && b.Hooks.Length == 0) return;
        if (a.Id > b.Id) (a, b) = (b, a);
        if (!pairs.TryGetValue(KeyOf(a, b), out var contact)) contact = Add(a, b);
        contact.SeenIn = step;
    }

    /// <summary>Finds the contacts of changed colliders, then ends those that no longer touch.</summary>
    public void Update(List<Collider> changed)
    {
        foreach (var collider in changed)
            if (collider.IsShown) Look(collider);

        foreach (var contact in contacts)
        {
            if (contact.IsOver || contact.SeenIn == step) continue;
            // A pair that was not tested in this step still touches.
            var wasTested = contact.A.IsChanged || contact.B.IsChanged || IsSolved(contact.A, contact.B);
            if (wasTested) End(contact);
        }
    }

    void Look(Collider collider)
    {
        var longMovement = LongMovementOf(collider);
        foreach (var other in tree.Near(collider.Shape.Bounds.From(longMovement), LayerTable.MetBy(collider.KnownLayer)))
        {
            // If both have changed, the younger one tests the pair, unless the older one moved fast.
            if (other.IsChanged && other.Id > collider.Id && longMovement == Vector2.Zero) continue;
            if (CanMeet(collider, other) && collider.Shape.Touches(other.Shape, longMovement - LongMovementOf(other))) Seen(collider, other);
        }
    }

    /// <summary>Movement of a fast body, which also touches what it has passed.</summary>
    static Vector2 LongMovementOf(Collider collider) => collider.Body?.LongMovement ?? Vector2.Zero;

    /// <summary>Whether a contact of the two would have to be found here and reported.</summary>
    static bool CanMeet(Collider a, Collider b)
    {
        if (a.Hooks.Length == 0 && b.Hooks.Length == 0) return false;
        if (ReferenceEquals(a.Object, b.Object)) return false;
        if (a.Body is null && b.Body is null && AreSolid(a, b)) return false;   // walls and ground
        if (a.Body is not null && ReferenceEquals(a.Body, b.Body)) return false;
        return !IsSolved(a, b);
    }

    /// <summary>True for solid colliders that block each other, if one of them can be pushed: the solver reports those.</summary>
    static bool IsSolved(Collider a, Collider b)
    {
        if (!AreSolid(a, b)) return false;
        var canPush = a.Body is { IsKinematic: false } || b.Body is { IsKinematic: false };
        return canPush && LayerTable.BlockedBy(a.KnownLayer).Has(b.KnownLayer);
    }

    /// <summary>Whether neither of the two is a trigger.</summary>
    public static bool AreSolid(Collider a, Collider b) => !a.IsTrigger && !b.IsTrigger;

    static long KeyOf(Collider a, Collider b) => (long)a.Id << 32 | (uint)b.Id;

    Contact Add(Collider a, Collider b)
    {
        var contact = spare.Count > 0 ? spare.Pop() : new Contact();
        (contact.A, contact.B, contact.EnableCountA, contact.EnableCountB) = (a, b, a.EnableCount, b.EnableCount);
        (contact.IsSolid, contact.IsReported, contact.IsOver) = (AreSolid(a, b), false, false);
        contacts.Add(contact);
        pairs.Add(KeyOf(a, b), contact);
        return contact;
    }

    /// <summary>Ends a contact. It stays on the list until its leave hooks have run.</summary>
    void End(Contact contact)
    {
        if (contact.IsOver) return;
        contact.IsOver = true;
        pairs.Remove(KeyOf(contact.A, contact.B));
    }

    /// <summary>Calls the hooks. What handlers change takes effect with the next step.</summary>
    public void Report()
    {
        foreach (var contact in contacts)
        {
            if (contact.IsOver)
            {
                if (contact.IsReported) Report(contact, Event.Leave);
            }
            else if (contact.IsLive)
            {
                Report(contact, contact.IsReported ? Event.Stay : Event.Enter);
                contact.IsReported = true;
            }
        }
        RemoveEnded();
    }

    void RemoveEnded()
    {
        var kept = 0;
        foreach (var contact in CollectionsMarshal.AsSpan(contacts))
        {
            if (!contact.IsOver)
            {
                contacts[kept++] = contact;
                continue;
            }
            (contact.A, contact.B) = (null!, null!);
            spare.Push(contact);
        }
        contacts.RemoveRange(kept, contacts.Count - kept);
    }

    static void Report(Contact contact, Event what)
    {
        Report(contact.A, contact.B, contact.IsSolid, what);
        Report(contact.B, contact.A, contact.IsSolid, what);
    }

    static void Report(Collider self, Collider other, bool isSolid, Event what)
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
