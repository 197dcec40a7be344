using Game.Shell.Panels;

namespace Game.Village.Home;

/// <summary>Sends the player out into the game, once, when the lessons are over.</summary>
public sealed class ExitTutPanel : SinglePanel<ExitTutPanel>
{
    public void SetUp() => Show();
}
