using System.Reflection;
using Engine.Objects;

namespace Engine.Physics;

/// <summary>
/// All bodies and colliders of a world. Colliders report when they have changed; all others are skipped, so resting
/// ones cost nothing. Game code uses the queries in <see cref="Physics"/>.
/// </summary>
public sealed class PhysicsWorld
{
    readonly List<Body> bodies = [];
    readonly List<Collider> moved = [];
    readonly List<Collider> changed = [];
    readonly List<Collider> below = [];
    readonly List<IContactHook> hooks = [];
    readonly ContactBook contacts;
    readonly Brake brake;
    int ownersVersion;

    internal PhysicsWorld()
    {
        contacts = new ContactBook(Tree);
        brake = new Brake(Tree);
        Solver = new Solver(contacts.Seen);
    }

    /// <summary>The physics library, for programs that compile it ahead of its first use.</summary>
    public static Assembly Library => typeof(nkast.Aether.Physics2D.Dynamics.World).Assembly;

    internal Solver Solver { get; }
    internal ColliderTree Tree { get; } = new();

    /// <summary>Moves the bodies, then calls the contact hooks.</summary>
    public void Step(float seconds)
    {
        Settle();
        contacts.BeginStep();
        var longestKinematicMove = 0f;
        foreach (var body in bodies)
        {
            body.BeforeStep(seconds);
            longestKinematicMove = Math.Max(longestKinematicMove, body.KinematicMove.Length());
        }
        brake.LongestKinematicMove = longestKinematicMove;
        Solver.Step(seconds);
        foreach (var body in bodies) body.AfterStep(brake);

        Settle();
        contacts.Update(changed);
        foreach (var collider in changed) collider.IsChanged = false;
        changed.Clear();
        contacts.Report();
    }

    /// <summary>Sets where moving bodies are drawn between their last two steps: 0 = at the earlier one, 1 = at the later.</summary>
    internal void Blend(float part)
    {
        foreach (var body in bodies) body.Blend(part);
    }

    /// <summary>Updates all colliders that have changed since the last call.</summary>
    internal void Settle()
    {
        if (moved.Count == 0) return;
        foreach (var collider in moved)
        {
            collider.IsMoved = false;
            if (!collider.IsShown) continue;

            if (collider.OwnersVersion != ownersVersion) FindOwners(collider);
            collider.Shape.Place(collider.Form, collider.Object.WorldMatrix);
            Tree.Place(collider);
            collider.Solid.Update(Solver);
            if (collider.IsChanged) continue;
            collider.IsChanged = true;
            changed.Add(collider);
        }
        moved.Clear();
    }

    internal void Moved(Collider collider)
    {
        if (collider.IsMoved) return;
        collider.IsMoved = true;
        moved.Add(collider);
    }

    internal void Join(Collider collider) => Moved(collider);

    internal void Leave(Collider collider)
    {
        Tree.Remove(collider);
        collider.Solid.Disable();
    }

    internal void Join(Body body)
    {
        bodies.Add(body);
        OwnersChanged(body.Object);
    }

    internal void Leave(Body body)
    {
        bodies.Remove(body);
        OwnersChanged(body.Object);
    }

    /// <summary>Call it when colliders from here down may have got another body or other contact hooks.</summary>
    internal void OwnersChanged(GameObject from)
    {
        ownersVersion++;
        from.AllBelow(below);
        foreach (var collider in below)
            if (collider.IsShown) Moved(collider);
        below.Clear();
    }

    void FindOwners(Collider collider)
    {
        collider.OwnersVersion = ownersVersion;
        var body = BodyOf(collider.Object);
        if (!ReferenceEquals(body, collider.Body))
        {
            collider.Body?.Colliders.Remove(collider);
            collider.Body = body;
            body?.Colliders.Add(collider);
        }
        FindHooks(collider);
    }

    static Body? BodyOf(GameObject from)
    {
        for (var at = from; at is not null; at = at.Parent)
            foreach (var component in at.ComponentList)
                if (component is Body { IsActive: true } body) return body;
        return null;
    }

    /// <summary>Updates a collider's contact hooks. Never changes the old array, which a running handler may be iterating.</summary>
    void FindHooks(Collider collider)
    {
        hooks.Clear();
        AddHooks(collider.Object);
        if (collider.Body is { } body && !ReferenceEquals(body.Object, collider.Object)) AddHooks(body.Object);
        if (!hooks.SequenceEqual(collider.Hooks)) collider.Hooks = [.. hooks];
    }

    void AddHooks(GameObject from)
    {
        foreach (var component in from.ComponentList)
            if (component is IContactHook hook) hooks.Add(hook);
    }
}
