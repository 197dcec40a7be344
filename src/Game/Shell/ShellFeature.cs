using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Settings;

namespace Game.Shell;

/// <summary>Samples of the popups that every feature uses.</summary>
sealed class ShellFeature : Feature
{
    static readonly string[] loot = ["100", "101", "04000000", "01010400", "00000203", "05000003", "05000000", "04000003", "102", "104"];

    protected internal override void Register()
    {
        Sample("Message", static () => MessagePanel.Create(static panel => panel.SetUp("The forest is quiet today.")));
        Sample("Confirm", static () => ConfirmPanel.Create(static panel => panel.SetUp("Buy 3 keys for 30 gems?", null)));
        Sample("Exit", static () => ConfirmExitPanel.Create(static panel => panel.SetUp()));
        Sample("Dialog", static () => DialogBox.Create(static box => box.SetUp(["Tut/Finish1", "zeduz:Tut/Finish2", "rovo:Tut/Finish3"])));
        Sample("Find", static () => DirectPanel.Create(static panel => panel.SetUp(ItemData.Of("04000000"))));
        Sample("Review", static () => ReviewPanel.Create(static panel => panel.SetUp()));
        Sample("Toolkit", static () => ToolkitPage.Create(static panel => panel.SetUp()));
        Sample("Trouble", static () => _ = TroublePanel.AskToRetry("The save file cannot be read.", "the file is too short"));
        Sample("Waiting", static () => WaitingPanel.Show(null, 0.6f));
        Sample("Toast", static () => QuickMessagePopup.Create(static toast => toast.SetUp("Not enough energy")));
        Sample("LockToast", static () => LockMessagePopUp.Create(static toast => toast.SetUp("Unlocks at level 3")));
        Sample("Tip", static () => InforPopup.Create(static tip => tip.SetUpText("Raises the chance of an enhancement.")));
        Sample("Banner", static () => TextBannerPanel.Create(static banner => banner.SetUp()));
        Sample("NotEnough", static () => NotEnoughResourcePanel.Create(static panel => panel.SetUp()));
        Sample("GoTo", static () => GoToPanel.Create(static panel => panel.SetUp("Enhance 3 times", null)));
        Sample("Currencies", static () => CurrencyPanel.Create(static panel => panel.Show()));
        Sample("Settings", static () => SettingPanel.Create(static panel => panel.SetUp()));
        Sample("Reward", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(4))));
        Sample("Rewards", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(10))));
        Sample("NoReward", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(0))));
        Sample("Chest", static () => ChestRewardPanel.Create(static panel => panel.SetUp(Loot(2))));
        Sample("Unlock", static () => RewardUnlockPanel.Create(static panel =>
            panel.SetUp("Common/NewModeUnlock", "HomeController/Tower", "Tower/TowerUnlockDes", null)));
        Sample("LevelUp", static () => LevelUpPanel.Create(static panel => panel.OnLevelUp(DataManager.Instance.userSaveData, 3)));
        Sample("Earn", static () => CurrencyKind.Coin.Add(500, Core.Data.Place.None));
    }

    static List<RewardPackage> Loot(int lines) => [.. loot.Take(lines).Select(static (id, place) => new RewardPackage(ItemData.Of(id), 5 + 20 * place))];
}
