using Engine.Interface;
using Engine.Skeletons;
using Game.Core;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Shop.Pass;

/// <summary>
/// Sells the premium pass, alone or with all quests unlocked. To owners of the pass, sells only the unlocking of all quests.
/// </summary>
[Template("BattlePassIAPUnlockAllQuestPanel")]
public sealed class BattlePassUnlockPanel : SinglePanel<BattlePassUnlockPanel>, IOnPurchased
{
    /// <summary>Sells the pass alone. Hidden from owners of the pass.</summary>
    public PriceButton pass = null!;

    /// <summary>Sells the pass with all quests unlocked. To owners of the pass, sells only the unlocking.</summary>
    public PriceButton passAndQuests = null!;

    /// <summary>The honour that comes with the pass alone, and with the larger offer.</summary>
    public Label passHonour = null!, passAndQuestsHonour = null!;

    /// <summary>Says what <see cref="passAndQuests"/> sells.</summary>
    public LocalizationTextUI questsName = null!;
    public SkeletonGraphic zeduz = null!, rovo = null!;

    Action? onDone;   // called after a purchase

    /// <param name="onDone">Called after a purchase.</param>
    public void SetUp(SeasonLook look, Action onDone)
    {
        this.onDone = onDone;
        look.Dress(zeduz, rovo);
        Show();
    }

    public override void Refresh()
    {
        var isOwner = DataManager.Instance.BPSaveData[(int)BattlePassType.Premium].isBattlePassUnlocked;
        var quests = isOwner ? PassProducts.PremiumPassQuests : PassProducts.PremiumAndQuests;
        pass.Object.Parent!.Shown = !isOwner;
        passHonour.Text = GameUtility.Amount(PassProducts.HonourOf(PassProducts.Premium));
        passAndQuestsHonour.Text = GameUtility.Amount(PassProducts.HonourOf(quests));
        questsName.textID = isOwner ? "BattlePassUnlockAllQuestPanel/Title" : "BattlePassIAPUnlockAllQuestPanel/Large";
        pass.SetUp(PassProducts.Premium, this);
        passAndQuests.SetUp(quests, this);
    }

    void IOnPurchased.OnPurchaseCompleted(string productId)
    {
        if (PassProducts.Grant(productId) is not { } honour) return;
        SoundManager.Play("BattlePassUnlockPanel.stampSFX");
        onDone?.Invoke();
        if (IsOpen) Close();
        RewardPanel.Create(panel => panel.SetUp(honour));
    }
}
