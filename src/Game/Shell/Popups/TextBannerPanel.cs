using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Popups;

/// <summary>
/// Shows a large text across the screen, with a sound. It disappears by itself. The text is always the one in its template.
/// </summary>
public sealed class TextBannerPanel : SinglePanel<TextBannerPanel>
{
    public override PanelLayer Layer => PanelLayer.Toast;

    public void SetUp()
    {
        SoundManager.Play("TextBannerPanel.sfx");
        Show();
    }
}
