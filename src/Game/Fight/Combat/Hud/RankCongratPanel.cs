using Engine.Interface;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Hud;

/// <summary>A banner with a title, such as that of a stage or quest. It closes by itself.</summary>
public sealed class RankCongratPanel : SinglePanel<RankCongratPanel>
{
    public Label rankText = null!;   // the title, not only of ranks

    public override PanelLayer Layer => PanelLayer.Banner;

    /// <summary>Shows the banner and plays its sound.</summary>
    /// <param name="rankTitle">The title in the player's language.</param>
    public void SetUp(string rankTitle)
    {
        SoundManager.Play("RankCongratPanel.sfx");
        rankText.Text = rankTitle;
        Show();
    }
}
