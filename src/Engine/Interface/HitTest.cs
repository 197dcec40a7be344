using System.Numerics;
using Engine.Drawing;
using Engine.Motion;
using Engine.Objects;

namespace Engine.Interface;

/// <summary>Finds the frontmost element of the interface at a window pixel.</summary>
static class HitTest
{
    /// <summary>What is searched, and the frontmost match so far.</summary>
    struct Search
    {
        public Vector2 Pixel;
        public Func<GameObject, bool> Wanted;
        public GameObject? Best;
        public int BestOrder;
    }

    /// <summary>Returns the element that a press there would meet; null where nothing can be pressed.</summary>
    public static GameObject? At(Vector2 pixel) => At(pixel, static candidate => candidate.Get<IPointerTarget>() is not null);

    /// <summary>
    /// Returns the frontmost wanted element; null if an <see cref="InputDisabled"/> is in front of it, or a panel that is still
    /// invisible.
    /// </summary>
    public static GameObject? At(Vector2 pixel, Func<GameObject, bool> wanted)
    {
        var search = new Search { Pixel = pixel, Wanted = wanted };
        var roots = World.Current.RootList;
        for (var i = 0; i < roots.Count; i++) SearchIn(roots[i], default, null, 0, ref search);
        return search.Best;
    }

    /// <summary>Whether the pixel is inside the element's rectangle, even if something else is in front.</summary>
    public static bool Covers(GameObject element, Vector2 pixel) =>
        element.Placement is Rect rect && element.Owner<Canvas>() is { } canvas && Contains(rect, canvas.FromWindow(pixel));

    /// <summary>Looks for a match further in front in an object and everything below it.</summary>
    /// <param name="point">The pixel as a world position on the canvas.</param>
    /// <param name="canvas">The canvas that holds the object; null outside of any.</param>
    /// <param name="order">The order of the object's parent, see <see cref="Order"/>.</param>
    static void SearchIn(GameObject from, Vector2 point, Canvas? canvas, int order, ref Search search)
    {
        if (!from.IsActive) return;

        order = OrderOf(from, order);
        var components = from.ComponentList;
        for (var i = 0; i < components.Count; i++)
        {
            if (!components[i].IsOn) continue;
            switch (components[i])
            {
                case Canvas found: (canvas, point) = (found, found.FromWindow(search.Pixel)); break;
                case FadeGroup { ignoresPresses: true }: return;
                case var one when IgnoresInput(one):
                    if (IsHit(from, point, canvas, order, search)) (search.Best, search.BestOrder) = (null, order);
                    return;
                case ClipWindow when !Contains((Rect)from.Placement!, point): return;
            }
        }
        if (IsHit(from, point, canvas, order, search) && search.Wanted(from)) (search.Best, search.BestOrder) = (from, order);

        var children = from.ChildList;
        for (var i = 0; i < children.Count; i++) SearchIn(children[i], point, canvas, order, ref search);
    }

    /// <summary>Whether the point is inside an object that is not behind the best match so far.</summary>
    static bool IsHit(GameObject from, Vector2 point, Canvas? canvas, int order, in Search search) =>
        canvas is not null && order >= search.BestOrder && from.Placement is Rect rect && Contains(rect, point);

    /// <summary>Layer and order as one number; higher is further in front.</summary>
    public static int Order(SortingLayer layer, int order) => ((int)layer << 20) + order + (1 << 19);

    /// <summary>
    /// The order of an object and all its components. Must be known before its components are examined one by one: a popup
    /// gets its <see cref="OwnOrder"/> after the <see cref="InputBlocker"/> that uses it.
    /// </summary>
    public static int OrderOf(GameObject element, int inherited)
    {
        var components = element.ComponentList;
        for (var i = 0; i < components.Count; i++)
            switch (components[i])
            {
                case Canvas { IsOn: true } canvas: inherited = Order(canvas.layer, canvas.order); break;
                case OwnOrder { IsOn: true } own: inherited = Order(own.layer, own.order); break;
            }
        return inherited;
    }

    /// <summary>Whether the component keeps presses and keys away from its object, everything below it and everything behind it.</summary>
    public static bool IgnoresInput(Component one) => one is InputDisabled or AnimationController { IsWaiting: true };

    /// <summary>Whether a world position is inside the rectangle.</summary>
    static bool Contains(Rect rect, Vector2 point) =>
        Matrix3x2.Invert(rect.Object.WorldMatrix, out var back) && rect.Contains(Vector2.Transform(point, back));
}
