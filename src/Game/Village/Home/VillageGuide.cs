using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Campaign.Lessons;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Village.Blacksmith.Forge;
using Game.Village.Blacksmith.Wishes;
using Game.Village.DressingRoom;
using Game.Village.DressingRoom.Bag;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Home;

/// <summary>
/// Guides the player through the village's lessons: points at the next button to press, on any screen, and reports to
/// <see cref="HomeTutDataSO"/> which screens are open and what the player has done there.
/// </summary>
public sealed class VillageGuide : Component, IFrame
{
    const int FramesBetweenChecks = 6;
    const int MaxSelectionTries = 20;   // a new button may not be selectable yet, so the next checks select it again

    public HandTut hand = null!;

    /// <summary>The button that the hand points at; null while it is hidden.</summary>
    public GameObject? Target { get; private set; }

    int triesLeft;   // how many more checks may select the target

    /// <summary>The player is back in the village or at the smithy, so the next lesson's dialogue can begin.</summary>
    public static bool CanBeginLesson => PanelManager.Instance?.Top is HomeController { isLoadingGame: false } or BlackSmithPanel;

    static VillageLesson Lesson => DataManager.Instance.userSaveData.Lesson;
    static HomeTutDataSO Lessons => Assets.Data<HomeTutDataSO>(nameof(HomeTutDataSO));

    protected override void OnEnabled()
    {
        Wishing.onGacha += OnGacha;
        CraftPanel.onCraft += OnCraft;
        EnhancePanel.onEnhance += OnEnhance;
        Inventory.onEquip += OnEquip;
    }

    protected override void OnDisabled()
    {
        Wishing.onGacha -= OnGacha;
        CraftPanel.onCraft -= OnCraft;
        EnhancePanel.onEnhance -= OnEnhance;
        Inventory.onEquip -= OnEquip;
        Target = Selection.Suggested = null;
    }

    static void OnGacha() => Lessons.OnGachaSuccess();
    static void OnCraft(IconInf item) => Lessons.OnCraft(item);
    static void OnEnhance(IconInf item) => Lessons.OnEnhance(item);
    static void OnEquip(Equipment? before) => Lessons.OnEquip();

    /// <summary>Every few frames: moves the hand to the button to press next, or hides it if there is none.</summary>
    public void Frame()
    {
        if (Clock.Frames % FramesBetweenChecks != 0) return;
        var isWanted = DialogBox.Instance is null
            && DataManager.Instance is { campaignSaveData.isTutorialFinished: true, userSaveData.Lesson: > VillageLesson.FirstRun };
        var next = isWanted ? Next(PanelManager.Instance?.Top) : null;
        if (next is { IsActive: false }) next = null;
        if (next == Target)
        {
            SelectTarget();
            return;
        }
        (Target, Selection.Suggested, triesLeft) = (next, next, MaxSelectionTries);
        if (next is null) hand.Deactive();
        else hand.SetUp(next);
    }

    /// <summary>For players who use keys: selects the target once. Tries again later if it cannot be selected yet.</summary>
    void SelectTarget()
    {
        if (Target is null || triesLeft == 0 || Selection.Current is null) return;
        triesLeft = Selection.Current == Target ? 0 : triesLeft - 1;
        if (triesLeft > 0) Selection.Select(Target);
    }

    /// <summary>
    /// Tells the lessons which panel is open. Returns the button to press next on it; null if the player needs no help there.
    /// </summary>
    static GameObject? Next(Panel? top)
    {
        ReportOpenScreen(top);
        return (top, Lesson) switch
        {
            (HomeController { isLoadingGame: false } home, _) => home.TaughtDoor,
            (GachaPanel { gachaCutScene.IsShowing: true } wishes, _) => wishes.gachaCutScene.singleView.Find("Sheet/Buttons/Good"),
            (GachaPanel wishes, VillageLesson.FindWishes or VillageLesson.Wish) => wishes.normalBtn.Object,
            (BlackSmithPanel smithy, VillageLesson.FindCraft or VillageLesson.Craft) => smithy.boards[0].Object,
            (BlackSmithPanel smithy, VillageLesson.FindEnhance or VillageLesson.Enhance) => smithy.boards[1].Object,
            (CraftPanel craft, VillageLesson.FindCraft or VillageLesson.Craft) => craft.NextButton,
            (EnhancePanel enhance, VillageLesson.FindEnhance or VillageLesson.Enhance) => enhance.NextButton,
            (RecipePanel { emptyText.Object.Shown: true }, < VillageLesson.Equip) => top.Object.Find("Sheet/CloseSign"),
            (RecipePanel chooser, < VillageLesson.Equip) => chooser.list.content.Children.FirstOrDefault(),
            (Inventory { iBoard.Object.Shown: false } room, VillageLesson.Equip) => room.tabs.Object.Children[(int)InventoryTab.Bag],
            (Inventory { iBoard: { currentItemTab: not ItemTab.Equipments } bag }, VillageLesson.Equip) => bag.tabs.Object.Children[(int)ItemTab.Equipments],
            (Inventory room, VillageLesson.Equip) => room.iBoard.list.content.Children.FirstOrDefault(),
            (SingleEquipPanel piece, VillageLesson.Equip) => piece.inventoryEquip.equipBtnObj,
            (CompareEquipPanel pieces, VillageLesson.Equip) => pieces.inventoryEquip.equipBtnObj,
            (CraftPanel { isProcessing: true } or EnhancePanel { isProcessing: true }, _) => null,
            (NewItemPanel, _) => top.Object.Find("Sheet/Good"),
            (SingleEquipPanel, _) => top.Object.Find("Sheet/Close"),
            (GachaPanel or CraftPanel or EnhancePanel or BlackSmithPanel or Inventory, _) => top.Object.Find("Bar/Back"),
            _ => null,
        };
    }

    /// <summary>Tells the lessons that one of their screens is open.</summary>
    static void ReportOpenScreen(Panel? top)
    {
        switch (top)
        {
            case GachaPanel: Lessons.OnGachaOpened(); break;
            case CraftPanel: Lessons.OnCraftOpened(); break;
            case EnhancePanel: Lessons.OnEnhanceOpened(); break;
        }
    }
}
