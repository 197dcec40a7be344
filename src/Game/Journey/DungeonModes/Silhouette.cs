using Engine.Drawing;
using Engine.Objects;

namespace Game.Journey.DungeonModes;

/// <summary>Draws everything on its object in one flat colour, like a shadow.</summary>
public sealed class Silhouette : Component
{
    protected override void OnCreated()
    {
        foreach (var drawn in AllBelow<Renderer>(includeHidden: true)) drawn.Look = drawn.Look with { Flash = 1 };
    }
}
