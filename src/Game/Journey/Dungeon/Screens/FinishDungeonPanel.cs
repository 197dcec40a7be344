using Engine.Drawing;
using Engine.Interface;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The whole dungeon is cleared.</summary>
public sealed class FinishDungeonPanel : SinglePanel<FinishDungeonPanel>
{
    /// <summary>In the medal's middle.</summary>
    public Image place = null!;

    /// <param name="dungeon">Its number.</param>
    public void SetUp(int dungeon, Action onDone)
    {
        place.Sprite = SpriteLibrary.Get($"icons/dungeons/{dungeon}");
        WhenClosed(onDone);
        Show();
        SoundManager.Play("FinishDungeonPanel.medalSFX");
        SoundManager.Play("FinishDungeonPanel.fanfareSFX");
    }
}
