using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Popups;

/// <summary>Shows a large text across the screen and plays a sound. The text is always the one in its template.</summary>
public sealed class TextBannerPanel : SinglePanel<TextBannerPanel>
{
    public override PanelLayer Layer => PanelLayer.Toast;

    public void SetUp()
    {
        SoundManager.Play("TextBannerPanel.sfx");
        Show();
    }
}
