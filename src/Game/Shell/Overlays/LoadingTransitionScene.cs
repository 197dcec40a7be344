using Engine.Objects;

namespace Game.Shell.Overlays;

/// <summary>Initializes the loading screen, which is hidden among its children.</summary>
public sealed class LoadingTransitionScene : Component
{
    protected override void OnCreated()
    {
        foreach (var loadingScreen in AllBelow<LevelLoading>(includeHidden: true)) loadingScreen.Init();
    }
}
