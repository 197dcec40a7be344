using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The whole dungeon is cleared.</summary>
public sealed class FinishDungeonPanel : SinglePanel<FinishDungeonPanel>
{
    public void SetUp(Action onDone)
    {
        WhenClosed(onDone);
        Show();
        SoundManager.Play("FinishDungeonPanel.medalSFX");
        SoundManager.Play("FinishDungeonPanel.fanfareSFX");
    }
}
