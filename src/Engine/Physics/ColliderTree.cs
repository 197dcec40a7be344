using System.Numerics;
using nkast.Aether.Physics2D.Collision;

namespace Engine.Physics;

/// <summary>Finds the colliders near a place. Has one tree per layer, so that a query searches only the layers it asks for.</summary>
sealed class ColliderTree
{
    static readonly Comparison<Collider> byAge = static (a, b) => a.Id.CompareTo(b.Id);

    readonly DynamicTree<Collider>?[] trees = new DynamicTree<Collider>?[32];
    readonly List<Collider> near = [];
    readonly BroadPhaseQueryCallback collect;
    DynamicTree<Collider> asked = null!;
    Bounds area;

    public ColliderTree() => collect = leaf =>
    {
        var collider = asked.GetUserData(leaf);
        if (area.Meets(collider.Shape.Bounds)) near.Add(collider);
        return true;
    };

    /// <summary>Updates the collider's place and layer in the tree.</summary>
    public void Place(Collider collider)
    {
        if (collider.Leaf >= 0 && collider.KnownLayer != collider.Object.Layer) Remove(collider);

        var box = Convert(collider.Shape.Bounds);
        if (collider.Leaf >= 0)
        {
            trees[collider.KnownLayer]!.MoveProxy(collider.Leaf, ref box, Solver.Convert(collider.Body?.LastMove ?? default));
            return;
        }
        collider.KnownLayer = collider.Object.Layer;
        var tree = trees[collider.KnownLayer] ??= new DynamicTree<Collider>();
        collider.Leaf = tree.AddProxy(ref box);
        tree.SetUserData(collider.Leaf, collider);
    }

    public void Remove(Collider collider)
    {
        if (collider.Leaf < 0) return;
        near.Remove(collider);
        var tree = trees[collider.KnownLayer]!;
        tree.SetUserData(collider.Leaf, null!);   // the tree keeps the leaf for the next collider
        tree.RemoveProxy(collider.Leaf);
        collider.Leaf = -1;
    }

    /// <summary>Returns the colliders on some layers whose bounds overlap the box, oldest first. The next call reuses the list.</summary>
    public List<Collider> Near(in Bounds box, LayerMask layers)
    {
        near.Clear();
        area = box;
        var limits = Convert(box);
        for (var bits = (uint)layers.Bits; bits != 0; bits &= bits - 1)
        {
            if (trees[BitOperations.TrailingZeroCount(bits)] is not { } tree) continue;
            asked = tree;
            tree.Query(collect, ref limits);
        }
        if (near.Count > 1) near.Sort(byAge);
        return near;
    }

    static AABB Convert(in Bounds box) => new(Solver.Convert(box.Min), Solver.Convert(box.Max));
}
