using Engine.Drawing;
using Engine.Objects;

namespace Game.Journey.DungeonModes;

/// <summary>All that is drawn on its object is of one colour: a shadow on paper.</summary>
public sealed class Silhouette : Component
{
    protected override void OnCreated()
    {
        foreach (var drawn in AllBelow<Renderer>(includeHidden: true)) drawn.Look = drawn.Look with { Flash = 1 };
    }
}
