using Engine.Interface;
using Engine.Skeletons;
using Game.Core;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Shop.Pass;

/// <summary>Two tickets: the premium pass, alone or with all its quests open.</summary>
[Template("BattlePassIAPUnlockAllQuestPanel")]
public sealed class BattlePassUnlockPanel : SinglePanel<BattlePassUnlockPanel>, IOnPurchased
{
    public PriceButton pass = null!, passAndQuests = null!;
    public Label passHonour = null!, passAndQuestsHonour = null!;
    public SkeletonGraphic zeduz = null!, rovo = null!;

    Action? onDone;

    /// <param name="onDone">After a purchase.</param>
    public void SetUp(SeasonLook look, Action onDone)
    {
        this.onDone = onDone;
        look.Dress(zeduz, rovo);
        passHonour.Text = GameUtility.Amount(PassGoods.HonourOf(PassGoods.Premium));
        passAndQuestsHonour.Text = GameUtility.Amount(PassGoods.HonourOf(PassGoods.PremiumAndQuests));
        pass.SetUp(PassGoods.Premium, this);
        passAndQuests.SetUp(PassGoods.PremiumAndQuests, this);
        Show();
    }

    void IOnPurchased.OnPurchaseCompleted(string productId)
    {
        if (PassGoods.Give(productId) is not { } honour) return;
        SoundManager.Play("BattlePassUnlockPanel.stampSFX");
        onDone?.Invoke();
        if (IsOpen) Close();
        RewardPanel.Create(panel => panel.SetUp(honour));
    }
}
