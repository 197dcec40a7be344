using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Rewards;

/// <summary>Something new has opened: a mode, a season, an offer. The player goes there at once or later.</summary>
public sealed class RewardUnlockPanel : SinglePanel<RewardUnlockPanel>, IStacks
{
    public LocalizationTextUI titleText = null!, titleText2 = null!;
    public Label messageText = null!;
    public GameObject closeBtn = null!, actionBtn = null!, goodBtn = null!;

    string message = "", more = "";
    Action<bool>? onAction;

    public override PanelLayer Layer => PanelLayer.Reward;

    /// <summary>Three text keys, and what to do with the answer: true for going there.</summary>
    /// <param name="more">A line below the message, as it is read.</param>
    public void SetUp(string title, string title2, string message, Action<bool>? onAction, string more = "")
    {
        (this.message, this.more, this.onAction) = (message, more, onAction);
        (titleText.textID, titleText2.textID) = (title, title2);
        SoundManager.Play("RewardUnlockPanel.clip");
        Show();
    }

    public override void Refresh() => messageText.Text = $"{LocalizationHandler.GetText(message)}\n{more}".TrimEnd();

    /// <summary>The same for what has ended: there is nowhere to go.</summary>
    public void Tell(string title, string title2, string message, Action then)
    {
        SetUp(title, title2, message, _ => then());
        (closeBtn.Shown, actionBtn.Shown, goodBtn.Shown) = (false, false, true);
    }

    public void Action() => Answer(ref onAction, true);
    public override void Close() => Answer(ref onAction, false);
}
