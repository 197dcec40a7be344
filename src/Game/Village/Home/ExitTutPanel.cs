using Game.Shell.Panels;

namespace Game.Village.Home;

/// <summary>The farewell after the last lesson. Shown once.</summary>
public sealed class ExitTutPanel : SinglePanel<ExitTutPanel>
{
    public void SetUp() => Show();
}
