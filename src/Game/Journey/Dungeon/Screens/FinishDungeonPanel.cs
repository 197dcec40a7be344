using Engine.Drawing;
using Engine.Interface;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>Celebrates a cleared dungeon.</summary>
public sealed class FinishDungeonPanel : SinglePanel<FinishDungeonPanel>
{
    /// <summary>The dungeon's picture in the medal.</summary>
    public Image place = null!;

    /// <summary>Opens the panel with the dungeon's picture and a fanfare.</summary>
    /// <param name="dungeon">The dungeon's id.</param>
    /// <param name="onDone">Called once the panel is closed.</param>
    public void SetUp(int dungeon, Action onDone)
    {
        place.Sprite = SpriteLibrary.Get($"icons/dungeons/{dungeon}");
        WhenClosed(onDone);
        Show();
        SoundManager.Play("FinishDungeonPanel.medalSFX");
        SoundManager.Play("FinishDungeonPanel.fanfareSFX");
    }
}
