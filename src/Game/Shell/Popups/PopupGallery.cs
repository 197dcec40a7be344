/*
 * Builds a wall of buttons, each of which opens one popup or triggers one effect with fixed
 * example data. At start it prepares texts and item tables, then waits for the save and creates a
 * button for each entry of the static sample list. The entries are only stored at that point:
 * their code runs on a click, so items are looked up when a sample opens, not when the list is
 * built.
 */
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Data;
using Game.Data.Localization;
using Game.Data.Remote;
using Game.Data.Saves;
using Game.Data.Wallet;
using Game.Registry;
using Game.Shell.Home;
using Game.Shell.Rewards;
using Game.Shell.Settings;

namespace Game.Shell.Popups;

/// <summary>The developers' wall of buttons, one for every popup, filled with examples. The scene "Popups" shows it.</summary>
public sealed class PopupGallery : Component
{
    /// <summary>
    /// Item ids for the reward samples. Order matters, because a sample takes its lines from the
    /// front: two lines give "100" and "101".
    /// </summary>
    static readonly string[] loot = ["100", "101", "04000000", "01010400", "00000203", "05000003", "05000000", "04000003", "102", "104"];

    /// <summary>
    /// The name becomes both the button's object name and its caption. Most entries pass fixed
    /// arguments and no callback, so answers lead nowhere, but "Earn" really adds 500 coins through
    /// the currency manager, and the holiday entries switch the event.
    /// </summary>
    public static readonly (string Name, Action Open)[] Samples =
    [
        ("Message", static () => MessagePanel.Create(static panel => panel.SetUp("The forest is quiet today."))),
        ("Confirm", static () => ConfirmPanel.Create(static panel => panel.SetUp("Buy 3 keys for 30 gems?", null))),
        ("Exit", static () => ConfirmExitPanel.Create(static panel => panel.SetUp())),
        ("Dialog", static () => DialogBox.Create(static box => box.SetUp(["Tut/Finish1", "zeduz:Tut/Finish2", "rovo:Tut/Finish3"]))),
        ("LessonsEnd", static () => ExitTutPanel.Create(static panel => panel.SetUp())),
        ("Find", static () => DirectPanel.Create(static panel => panel.SetUp(Item("04000000")))),
        ("Trouble", static () => _ = TroublePanel.AskToRetry("The save file cannot be read.", "the file is too short")),
        ("Waiting", static () => WaitingPanel.Show(null, 0.6f)),
        ("Toast", static () => QuickMessagePopup.Create(static toast => toast.SetUp("Not enough energy"))),
        ("LockToast", static () => LockMessagePopUp.Create(static toast => toast.SetUp("Unlocks at level 3"))),
        ("Tip", static () => InforPopup.Create(static tip => tip.SetUpText("Raises the chance of an enhancement."))),
        ("Banner", static () => TextBannerPanel.Create(static banner => banner.SetUp())),
        ("NotEnough", static () => NotEnoughResourcePanel.Create(static panel => panel.SetUp())),
        ("GoTo", static () => GoToPanel.Create(static panel => panel.SetUp(null))),
        ("Currencies", static () => CurrencyPanel.Create(static panel => panel.Show())),
        ("Settings", static () => SettingPanel.Create(static panel => panel.SetUp())),
        ("Reward", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(4)))),
        ("Rewards", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(10)))),
        ("NoReward", static () => RewardPanel.Create(static panel => panel.SetUp(Loot(0)))),
        ("Chest", static () => ChestRewardPanel.Create(static panel => panel.SetUp(Loot(2)))),
        ("Unlock", static () => RewardUnlockPanel.Create(static panel => panel.SetUp("Common/NewModeUnlock", "HomeController/Tower", "Quest/QuestTitle0", null))),
        ("Earn", static () => CurrencyManager.Instance.ChangeCoinValue(500, Data.Place.None)),
        ("Halloween", static () => HolidayEventController.ChangeEvent(HolidayEventType.Halloween, isFirst: true)),
        ("Christmas", static () => HolidayEventController.ChangeEvent(HolidayEventType.Chirstmas, isFirst: true)),
    ];

    /// <summary>Where the buttons go.</summary>
    public GameObject buttons = null!;

    static ItemData Item(string id) => SheetDataManager.Instance.itemDictionaryData.GetById(id);

    /// <summary>
    /// Amounts grow by 20 per line, so that rows can be told apart: four lines give 5, 25, 45 and
    /// 65. Zero gives an empty list, and more than ten still gives ten.
    /// </summary>
    static List<RewardPackage> Loot(int lines) => [.. loot.Take(lines).Select(static (id, place) => new RewardPackage(Item(id), 5 + 20 * place))];

    protected override void OnStart()
    {
        LocalizationHandler.Init();
        // Skips tables that are already loaded. The samples with items read them later.
        if (!SheetDataManager.Instance.isReady) SheetDataManager.Instance.InitData();
        Begin().Forget();
    }

    async Task Begin()
    {
        var save = DataManager.Instance;
        // Buttons are made only after this, so no sample can be clicked before the save is set up.
        await save.SetUpData();
        (save.campaignSaveData.isTutorialFinished, save.userSaveData.functionTutStep) = (true, -1);   // lessons take the back key away
        foreach (var (name, open) in Samples)
        {
            var button = Assets.Copy("SecondButton", buttons);
            button.Name = name;
            // The template needs a label below its root and, for the next step, a button on the
            // root itself.
            button.AllBelow<Label>()[0].Text = name;
            button.Get<Button>()!.Clicked += open;
        }
    }
}
