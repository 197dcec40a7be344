using nkast.Aether.Physics2D.Collision;

namespace Engine.Physics;

/// <summary>Finds the colliders near a place.</summary>
sealed class ColliderTree
{
    static readonly Comparison<Collider> byAge = static (a, b) => a.Id.CompareTo(b.Id);

    readonly DynamicTree<Collider> tree = new();
    readonly List<Collider> near = [];
    readonly BroadPhaseQueryCallback collect;

    public ColliderTree() => collect = leaf =>
    {
        near.Add(tree.GetUserData(leaf));
        return true;
    };

    public void Place(Collider collider)
    {
        var box = Convert(collider.Shape.Bounds);
        if (collider.Leaf >= 0)
        {
            tree.MoveProxy(collider.Leaf, ref box, default);
            return;
        }
        collider.Leaf = tree.AddProxy(ref box);
        tree.SetUserData(collider.Leaf, collider);
    }

    public void Remove(Collider collider)
    {
        if (collider.Leaf < 0) return;
        tree.RemoveProxy(collider.Leaf);
        collider.Leaf = -1;
    }

    /// <summary>Those whose bounds may meet the box, oldest first. The list is good until the next call.</summary>
    public List<Collider> Near(in Bounds box)
    {
        near.Clear();
        var area = Convert(box);
        tree.Query(collect, ref area);
        if (near.Count > 1) near.Sort(byAge);
        return near;
    }

    static AABB Convert(in Bounds box) => new(Solver.Convert(box.Min), Solver.Convert(box.Max));
}
