/*
 * Registers named samples, each a lambda that opens one popup with fixed arguments. Since the work
 * sits inside the lambdas, panels are created and items looked up only when a sample is run, not
 * while registering. Samples with rewards build their lists through Loot, which pairs the fixed
 * item ids with rising amounts.
 */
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
    /// <summary>Ids of items for the samples.</summary>
    static readonly string[] loot = ["100", "101", "04000000", "01010400", "00000203", "05000003", "05000000", "04000003", "102", "104"];

    /// <summary>
    /// The lambdas are static and capture nothing, so a sample depends only on its constants and on
    /// the game's shared data at the time it runs.
    /// </summary>
    protected internal override void Register()
    {
        AddSample("Message", static () => MessagePanel.Create(static panel => panel.SetUp("The forest is quiet today.")));
        // The lambda passes null as the second argument and buys nothing itself.
        AddSample("Confirm", static () => ConfirmPanel.Create(static panel => panel.SetUp("Buy 3 keys for 30 gems?", null)));
        AddSample("Exit", static () => ConfirmExitPanel.Create(static panel => panel.SetUp()));
        // Covers lines with and without a prefix before the colon.
        AddSample("Dialog", static () => DialogBox.Create(static box => box.SetUp(["Tut/Finish1", "zeduz:Tut/Finish2", "rovo:Tut/Finish3"])));
        AddSample("Find", static () => DirectPanel.Create(static panel => panel.SetUp(ItemData.Of("04000000"))));
        AddSample("Review", static () => ReviewPanel.Create(static panel => panel.SetUp()));
        AddSample("Toolkit", static () => ToolkitPage.Create(static panel => panel.SetUp()));
        // The result is discarded, so the sample reads no file again, whatever the answer.
        AddSample("Trouble", static () => _ = TroublePanel.AskToRetry("The save file cannot be read.", "the file is too short"));
        // AdController passes a callback whose work ends by hiding the panel. With null no such
        // work starts, and nothing in this sample hides it.
        AddSample("Waiting", static () => WaitingPanel.Show(null, 0.6f));
        AddSample("Toast", static () => QuickMessagePopup.Create(static toast => toast.SetUp("Not enough energy")));
        AddSample("LockToast", static () => LockMessagePopUp.Create(static toast => toast.SetUp("Unlocks at level 3")));
        AddSample("Tip", static () => InforPopup.Create(static tip => tip.SetUpText("Raises the chance of an enhancement.")));
        AddSample("Banner", static () => TextBannerPanel.Create(static banner => banner.SetUp()));
        AddSample("NotEnough", static () => NotEnoughResourcePanel.Create(static panel => panel.SetUp()));
        AddSample("GoTo", static () => GoToPanel.Create(static panel => panel.SetUp("Enhance 3 times", null)));
        AddSample("Currencies", static () => CurrencyPanel.Create(static panel => panel.Show()));
        AddSample("Settings", static () => SettingPanel.Create(static panel => panel.SetUp()));
        // Amounts are 5 + 20 * place, so these four are 5, 25, 45 and 65.
        AddSample("Reward", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(4))));
        // Uses all ten ids, up to an amount of 185. A larger number would give no more rewards,
        // because Take stops at the end of the array.
        AddSample("Rewards", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(10))));
        // Passes an empty list, not null.
        AddSample("NoReward", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(0))));
        AddSample("Chest", static () => ChestRewardPanel.Create(static panel => panel.SetUp(Loot(2))));
        AddSample("Unlock", static () => RewardUnlockPanel.Create(static panel =>
            panel.SetUp("Common/NewModeUnlock", "HomeController/Tower", "Tower/TowerUnlockDes", null)));
        // Hands over the player's current save data, not sample data.
        AddSample("LevelUp", static () => LevelUpPanel.Create(static panel => panel.OnLevelUp(DataManager.Instance.userSaveData, 3)));
        // Creates no panel itself: it adds 500 coins through the currency's own method.
        AddSample("Earn", static () => CurrencyKind.Coin.Add(500, Core.Data.Place.None));
    }

    /// <summary>Sample rewards: as many as given, with different amounts.</summary>
    static List<RewardPackage> Loot(int lines) => [.. loot.Take(lines).Select(static (id, place) => new RewardPackage(ItemData.Of(id), 5 + 20 * place))];
}
