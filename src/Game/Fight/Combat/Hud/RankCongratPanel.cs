using Engine.Interface;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Hud;

/// <summary>The banner that announces a stage's or a quest's title. It goes by itself.</summary>
public sealed class RankCongratPanel : SinglePanel<RankCongratPanel>
{
    public Label rankText = null!;

    public override PanelLayer Layer => PanelLayer.Banner;

    /// <param name="rankTitle">In the player's language.</param>
    public void SetUp(string rankTitle)
    {
        SoundManager.Play("RankCongratPanel.sfx");
        rankText.Text = rankTitle;
        Show();
    }
}
