using Engine.Objects;

namespace Game.Shell.Overlays;

/// <summary>Brings the curtain into the game; it stands hidden among its children.</summary>
public sealed class LoadingTransitionScene : Component
{
    protected override void OnCreated()
    {
        foreach (var curtain in AllBelow<LevelLoading>(includeHidden: true)) curtain.Init();
    }
}
