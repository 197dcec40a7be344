using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Rewards;

/// <summary>Announces something new: a mode, a season or an offer. The player can open it now or later.</summary>
public sealed class RewardUnlockPanel : SinglePanel<RewardUnlockPanel>, IStacks
{
    public LocalizationTextUI titleText = null!;   // on the ribbon
    public LocalizationTextUI titleText2 = null!;   // the name of what is new
    public Label messageText = null!;
    public GameObject closeBtn = null!;   // the player does not want to open it now
    public GameObject actionBtn = null!;   // opens it now
    public GameObject goodBtn = null!;   // the only button if there is nothing to open

    string message = "";   // a text key
    string more = "";   // the text of another line below the message
    Action<bool>? onAction;

    public override PanelLayer Layer => PanelLayer.Reward;

    /// <summary>Calls back with whether the player wants to open it now. The first three arguments are text keys.</summary>
    /// <param name="title">The text on the ribbon.</param>
    /// <param name="title2">The name of what is new.</param>
    /// <param name="more">A text for another line below the message.</param>
    public void SetUp(string title, string title2, string message, Action<bool>? onAction, string more = "")
    {
        (this.message, this.more, this.onAction) = (message, more, onAction);
        (titleText.textID, titleText2.textID) = (title, title2);
        SoundManager.Play("RewardUnlockPanel.clip");
        Show();
    }

    public override void Refresh() => messageText.Text = $"{LocalizationHandler.GetText(message)}\n{more}".TrimEnd();

    /// <summary>Announces that something has ended, with one button. Calls back when the player has closed the panel.</summary>
    public void AnnounceEnd(string title, string title2, string message, Action then)
    {
        SetUp(title, title2, message, _ => then());
        (closeBtn.Shown, actionBtn.Shown, goodBtn.Shown) = (false, false, true);
    }

    /// <summary>Called by the button that opens the new thing now.</summary>
    public void Action() => Answer(ref onAction, true);

    /// <summary>Closes the panel. The player does not want to open it now.</summary>
    public override void Close() => Answer(ref onAction, false);
}
