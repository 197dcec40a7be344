/*
 * Walks the object tree once per picture, then paints the renderers it found in the order of their
 * keys. Collect hands an index into states down the tree; draw offsets and scopes add a state and
 * pass on its index, so siblings of that object keep their parent's. Add records each renderer
 * with its state and a key. Only the keys are sorted, and their lower half leads back to the
 * entry.
 */
using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>Finds all visible renderers, sorts them and lets them add their quads to the picture.</summary>
sealed class Painter
{
    const int OrderBias = 1 << 15;

    readonly record struct Entry(Renderer Renderer, int State);

    readonly List<PaintState> states = [];
    Entry[] entries = new Entry[1024];
    ulong[] keys = new ulong[1024];
    int count;

    /// <param name="paintRing">Draws the selection ring: after the interface, before <see cref="SortingLayer.OverRing"/>.</param>
    public void Paint(IReadOnlyList<GameObject> roots, DrawList list, Action<DrawList> paintRing)
    {
        count = 0;
        states.Clear();
        states.Add(new PaintState
        {
            ToWindow = Camera.Main?.ToWindow(list.Width, list.Height) ?? Matrix3x2.CreateScale(1, -1),
            Tint = Color.White,
        });
        for (var i = 0; i < roots.Count; i++) Collect(roots[i], 0);

        Array.Sort(keys, 0, count);
        var isRingPainted = false;
        for (var i = 0; i < count; i++)
        {
            // The ring comes before the first key of OverRing or a higher layer. If there is none,
            // it is painted after the loop.
            if (!isRingPainted && keys[i] >> 56 >= (ulong)SortingLayer.OverRing)
            {
                paintRing(list);
                isRingPainted = true;
            }
            var entry = entries[keys[i] & 0xFFFFFFFF];
            var state = states[entry.State];
            state.Tint *= list.Tone;
            list.Clip = state.Clip;
            list.Mask = entry.Renderer.mask;
            list.BeginThing(entry.Renderer.Id, Vector2.Transform(entry.Renderer.Object.Position, state.ToWindow));
            try { entry.Renderer.Paint(list, state); }
            catch (Exception error) { Log.Error(error, $"painting {entry.Renderer}"); }
        }
        // Drops the references, so that the array does not keep removed renderers alive.
        Array.Clear(entries, 0, count);
        if (!isRingPainted) paintRing(list);
    }

    void Collect(GameObject from, int state)
    {
        if (!from.IsActive) return;

        var components = from.ComponentList;
        if (from.DrawOffset != Vector2.Zero)
            state = Enter(states[state] with { ToWindow = Matrix3x2.CreateTranslation(from.DrawOffset) * states[state].ToWindow });
        // All scopes are entered before any renderer is added, so a renderer listed ahead of a
        // scope on the same object is still affected by it.
        for (var i = 0; i < components.Count; i++)
            if (components[i] is IPaintScope scope && components[i].IsOn)
            {
                var inner = states[state];
                scope.Enter(ref inner);
                state = Enter(inner);
            }
        // Tested after the scopes, which may change the tint. Returning here skips the children
        // too.
        if (states[state] is { Tint.A: <= 0, IsAwaited: false }) return;   // faded out as a whole

        for (var i = 0; i < components.Count; i++)
            if (components[i] is Renderer { IsOn: true } renderer) Add(renderer, state);

        var children = from.ChildList;
        for (var i = 0; i < children.Count; i++) Collect(children[i], state);
    }

    int Enter(PaintState state)
    {
        states.Add(state);
        return states.Count - 1;
    }

    void Add(Renderer renderer, int state)
    {
        if (count == entries.Length)
        {
            Array.Resize(ref entries, count * 2);
            Array.Resize(ref keys, count * 2);
        }
        var (layer, order) = renderer.SortsWithCanvas ? (states[state].Layer, states[state].Order) : (renderer.layer, renderer.order);
        // From the top: layer, order, running number. The number keeps renderers of equal layer
        // and order in tree order, which Array.Sort alone does not promise. The bias makes
        // negative orders sort first: -3 becomes 32765. Orders outside -32768..32767 are clamped.
        keys[count] = (ulong)layer << 56 | (ulong)Math.Clamp(order + OrderBias, 0, 2 * OrderBias - 1) << 32 | (uint)count;
        entries[count++] = new Entry(renderer, state);
    }
}
