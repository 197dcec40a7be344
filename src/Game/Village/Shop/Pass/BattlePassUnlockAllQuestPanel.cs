/*
 * Hands the price button the free pass's quest product with this panel as purchase receiver; a
 * completed purchase is granted through PassProducts, reported to the caller's callback, and its
 * honour shown in a reward panel.
 */
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Services;

namespace Game.Village.Shop.Pass;

/// <summary>Sells the unlocking of all quests of the free pass.</summary>
public sealed class BattlePassUnlockAllQuestPanel : SinglePanel<BattlePassUnlockAllQuestPanel>, IOnPurchased
{
    public PriceButton buy = null!;

    Action? onDone;   // called after a purchase

    /// <param name="onDone">Called after a purchase.</param>
    public void SetUp(Action onDone)
    {
        this.onDone = onDone;
        Show();
    }

    public override void Refresh() => buy.SetUp(PassProducts.FreePassQuests, this);

    void IOnPurchased.OnPurchaseCompleted(string productId)
    {
        // An unknown product id yields null, so nothing is announced and the panel stays open.
        if (PassProducts.Grant(productId) is not { } honour) return;
        QuickMessagePopup.Say(LocalizationHandler.GetText("Purchase/BattlePassUnlockAllQuest"));
        onDone?.Invoke();
        if (IsOpen) Close();
        RewardPanel.Create(panel => panel.SetUp(honour));
    }
}
