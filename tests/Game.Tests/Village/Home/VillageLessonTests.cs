/*
 * Takes the save through the steps of VillageLesson in two ways. Some tests call the handlers of
 * HomeTutDataSO themselves, as the screens would; others follow the pointer hand of VillageGuide
 * and tap whatever it targets. The current step is kept in Save.userSaveData.Lesson, so a test
 * starts at any step by assigning it, and tests that need the live guide also switch on
 * HomeController.Teaches. The step has to be set before SetUp or the creation of a panel, since
 * these start the lesson from it.
 */
using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Templates;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Start;
using Game.Tests.Shell;
using Game.Village.Blacksmith.Forge;
using Game.Village.DressingRoom;
using Game.Village.DressingRoom.Bag;
using Game.Village.DressingRoom.Details;
using Game.Village.Home;

namespace Game.Tests.Village.Home;

/// <summary>The lessons of the village. The screens report to them what the player does.</summary>
public sealed class VillageLessonTests
{
    static DataManager Save => DataManager.Instance;
    /// <summary>
    /// No stack exists before the first wood is given, so a missing one counts as 0 and the gifts
    /// can be checked as differences.
    /// </summary>
    static int Wood => Save.playerInventory.FindItem(4, 0, 0, 0)?.amount ?? 0;
    static int Stones => Save.playerInventory.FindItem(5, 0, 0, 0)?.amount ?? 0;

    /// <summary>
    /// Each screen is opened twice in a row. The first visit hands out the gift and moves the
    /// lesson on, so the second must find nothing to give.
    /// </summary>
    [Fact]
    public void Gifts_of_lessons_are_given_once_and_the_last_one_opens_the_village()
    {
        using var village = new PlayedGame();
        var lessons = Assets.Data<HomeTutDataSO>(nameof(HomeTutDataSO));
        var (wishes, wood, stones, legends) = (Save.currency.normalWish, Wood, Stones, Save.currency.legendWish);
        Save.userSaveData.Lesson = VillageLesson.FindWishes;

        Continue(FunctionType.Gacha);
        for (var visit = 0; visit < 2; visit++) lessons.OnGachaOpened();
        Assert.Equal((VillageLesson.Wish, wishes + 1), (Save.userSaveData.Lesson, Save.currency.normalWish));

        lessons.OnGachaSuccess();
        Continue(FunctionType.Craft);
        for (var visit = 0; visit < 2; visit++) lessons.OnCraftOpened();
        Assert.Equal((VillageLesson.Craft, wood + 30), (Save.userSaveData.Lesson, Wood));

        // The handler gets no piece here: the lesson moves on because something was crafted,
        // whatever it was.
        lessons.OnCraft(null!);
        Continue(FunctionType.Enhance);
        for (var visit = 0; visit < 2; visit++) lessons.OnEnhanceOpened();
        Assert.Equal((VillageLesson.Enhance, stones + 30), (Save.userSaveData.Lesson, Stones));

        lessons.OnEnhance(null!);
        Continue(FunctionType.Inventory);
        lessons.OnEquip();
        Assert.Equal(VillageLesson.Farewell, Save.userSaveData.Lesson);

        Continue(FunctionType.Gacha);
        Assert.False(Save.userSaveData.isFunctionUnlocked[(int)FunctionType.Shop]);   // the shop opens at its own level
        // The farewell has its own gift, one legend wish, which arrives together with the end of
        // the lessons.
        Assert.Equal((VillageLesson.Over, legends + 1), (Save.userSaveData.Lesson, Save.currency.legendWish));
        Assert.False(PlayedGame.Find("HomeController/Dock/Inventory/Lock").Shown);

        lessons.OnGachaOpened();
        lessons.OnGachaSuccess();   // later wishes do not restart the lessons
        Assert.Equal((VillageLesson.Over, wishes + 1), (Save.userSaveData.Lesson, Save.currency.normalWish));

        // Returns to the village: the lessons continue and unlock one feature.
        void Continue(FunctionType opened)
        {
            // Gives the reward panel time to open. Several rewards can follow one another, so the
            // loop closes them until none is left.
            village.Run(0.1);
            while (RewardPanel.Instance is { } rewards) rewards.Deactive();
            lessons.SetUp();
            // While the dialogue is running everything is locked. The feature opens only after the
            // last page, so the order of these checks matters.
            Assert.DoesNotContain(true, Save.userSaveData.isFunctionUnlocked);
            FinishDialogue(village);
            Assert.True(Save.userSaveData.isFunctionUnlocked[(int)opened]);
        }
    }

    [Fact]
    public void Lesson_clicks_once_when_its_screen_opens()
    {
        // Created before the village so that it also hears the first sounds, and disposed after
        // it, since usings end in reverse order.
        using var speakers = new SoundRecorder();
        using var village = new PlayedGame();
        Save.userSaveData.Lesson = VillageLesson.FindWishes;

        // The handler is called again and again while the screen is open, but only the first call
        // may click.
        for (var check = 0; check < 5; check++)
        {
            Assets.Data<HomeTutDataSO>(nameof(HomeTutDataSO)).OnGachaOpened();
            village.Run(0.1);
        }

        Assert.Single(speakers.Played, static clip => clip.Contains("lesson_click"));
    }

    [Fact]
    public void Feature_of_a_lesson_is_unlocked_again_at_every_step()
    {
        using var village = new PlayedGame();
        // One door for each step, starting at FindWishes: step 0 leads to Gacha, steps 2 to 5 to
        // the smithy and step 6 to the dressing room. A new step in the enum has to be added here
        // at the same place.
        string[] doors = ["Gacha", "Gacha", "BlackSmith", "BlackSmith", "BlackSmith", "BlackSmith", "Inventory"];
        foreach (var (step, door) in doors.Index())
        {
            Save.userSaveData.Lesson = VillageLesson.FindWishes + step;
            Assets.Data<HomeTutDataSO>(nameof(HomeTutDataSO)).SetUp();
            FinishDialogue(village);
            // Changing the language refreshes texts in the village, which must not bring the lock
            // back.
            LocalizationHandler.ChangeLanguage(LanguageKey.Spanish);   // changed during the lesson
            Assert.False(PlayedGame.Find($"HomeController/Dock/{door}/Lock").Shown);
            village.Tap($"HomeController/Dock/{door}");
            village.Run(0.3);
            Assert.Null(LockMessagePopUp.Instance);
            // Closes what the door has opened, so that the next step starts in the village again.
            PanelManager.Instance!.CloseAnythingBut(HomeController.Instance);
            village.Run(0.5);
        }
    }

    /// <summary>
    /// Plays all lessons once by touch and three times with Enter alone. The shorter pauses press
    /// while panels are still moving, which must not leave the player stuck.
    /// </summary>
    [Theory]
    [InlineData(false, 0.4)]
    [InlineData(true, 0.4)]
    [InlineData(true, 0.26)]   // without any pause
    [InlineData(true, 0.22)]
    public void Pointer_hand_leads_through_all_lessons(bool hasOnlyKeys, double pause)
    {
        using var village = new PlayedGame();
        Save.playerInventory.GetOrAddStack(3, 1, 2, 0).amount = 1;   // a better helmet than the lesson has materials for
        (Save.userSaveData.Lesson, HomeController.Teaches) = (VillageLesson.FindWishes, true);
        HomeController.Instance!.SetUp();
        var guide = PanelManager.Instance!.Object.AllBelow<VillageGuide>()[0];
        var (isCurious, isThanked) = (true, false);
        // The limit makes a lost guide fail the test instead of looping forever. After the thanks
        // the loop goes on until the last reward is closed.
        for (var turn = 0; turn < 300 && (!isThanked || RewardPanel.Instance is { IsOpen: true }); turn++)
        {
            village.Run(pause);
            // Remembered once seen, because the reward panel is open only for a while.
            isThanked |= Save.userSaveData.Lesson == VillageLesson.Over && RewardPanel.Instance is { IsOpen: true };
            if (isCurious && Inventory.Instance is { IsOpen: true } room)
            {
                // Strays from the path one time, and the hand has to lead back from the wrong
                // page.
                isCurious = false;
                room.Open(InventoryTab.Point);   // a red dot leads there
            }
            else if (DialogBox.Instance != null || hasOnlyKeys) village.Tap(Key.Enter);
            else if (RewardPanel.Instance is { IsOpen: true } rewards) rewards.Close();
            else if (guide.Target is { } button) village.Tap(PlayedGame.PixelOf(button));
        }
        Assert.True(isThanked);
        // A worn helmet above level 1 proves that the lessons' work was really done: it was made,
        // enhanced and put on.
        Assert.Contains(Save.cis.listCharacter, static hunter => hunter.GetEquipment((int)EquipName.helmet) is { level: > 1 });
        Assert.IsType<HomeController>(PanelManager.Instance.Top);
    }

    [Fact]
    public void Play_button_is_selected_once_the_loading_screen_has_gone()
    {
        using var village = new PlayedGame();
        (Save.userSaveData.Lesson, HomeController.Teaches) = (VillageLesson.FirstRun, true);
        village.Tap(Key.Enter);
        village.Run(2);
        LevelLoading.Instance.Active(SceneKey.MENU);
        // Nothing may be selected behind the opaque screen, or a key pressed too early would start
        // something unseen.
        Assert.True(village.RunUntil(static () => LevelLoading.Instance.IsOpaque && Selection.Current is null, 1));
        Assert.True(village.RunUntil(static () => Selection.Current is not null, 5));
        Assert.Equal(("Play", false), (Selection.Current!.Name, LevelLoading.Instance.IsShown));
    }

    /// <summary>A hasty press after the lesson's work opens the scrolls again, although none is left.</summary>
    [Fact]
    public void Pointer_hand_leads_out_of_an_empty_list_of_scrolls()
    {
        using var village = new PlayedGame();
        (Save.userSaveData.Lesson, HomeController.Teaches) = (VillageLesson.Craft, true);
        CraftPanel.Create(static panel => panel.SetUp());
        village.Run(1);
        // Opens the list of scrolls although the save has none to offer. One tap where the hand
        // points must close it.
        CraftPanel.Instance!.ChooseMainItem();
        village.Run(1);
        village.Tap(PanelManager.Instance!.Object.AllBelow<VillageGuide>()[0].Target!);
        village.Run(1);
        Assert.Null(RecipePanel.Instance);
    }

    [Fact]
    public void Pointer_hand_leads_back_from_a_scroll_whose_materials_are_missing()
    {
        using var village = new PlayedGame();
        // The panel starts with this scroll, whose materials are missing. The second stack is the
        // one that the lesson's gift is enough for, so the hand has to lead from one to the other.
        var dear = Save.playerInventory.GetOrAddStack(3, 1, 2, 0);
        (dear.amount, Save.playerInventory.GetOrAddStack(3, 0, 0, 0).amount) = (1, 1);
        (Save.userSaveData.Lesson, HomeController.Teaches) = (VillageLesson.FindCraft, true);
        CraftPanel.Create(panel => panel.SetUp(dear));
        var guide = PanelManager.Instance!.Object.AllBelow<VillageGuide>()[0];
        // Twelve turns are plenty for the way back and the crafting; a hand that goes round in
        // circles fails the check below.
        for (var turn = 0; turn < 12 && Save.userSaveData.Lesson != VillageLesson.FindEnhance; turn++)
        {
            village.Run(1);
            if (RewardPanel.Instance is { IsOpen: true } gift) gift.Close();
            else village.Tap(guide.Target!);
        }
        Assert.Equal(VillageLesson.FindEnhance, Save.userSaveData.Lesson);
    }

    /// <summary>Back, tapped right after the helmet, closes the dressing room below the popup that is just opening.</summary>
    [Fact]
    public void Helmet_put_on_after_leaving_the_dressing_room_ends_the_last_lesson()
    {
        using var village = new PlayedGame();
        var helmet = new Equipment(EquipName.helmet, WeaponName.none, SetEffect.Moonlight, EquipRank.Common);
        Save.playerInventory.equips.AddEquipment(helmet);
        (Save.userSaveData.Lesson, HomeController.Teaches) = (VillageLesson.Equip, true);
        Inventory.Create(static room => room.SetUp());
        village.Run(1);
        Inventory.Instance!.iBoard.tabs.Open((int)ItemTab.Equipments);
        village.Run(0.5);
        village.Tap(PanelManager.Instance!.Object.AllBelow<VillageGuide>()[0].Target!);
        // No time passes between the tap and this call, so the popup for the helmet is still
        // opening when its room closes.
        Inventory.Instance.Close();
        village.Run(1);
        // The room is gone by now, so the popup itself has to see to it that the lesson is told.
        village.Tap(SingleEquipPanel.Instance!, "Sheet/Piece/Equip");
        Assert.Equal(VillageLesson.Farewell, Save.userSaveData.Lesson);
    }

    /// <summary>The smithy's buttons are close together, and the hand covers the one above.</summary>
    [Fact]
    public void Pointer_hand_touches_its_button_with_the_fingertip()
    {
        using var village = new PlayedGame();
        (Save.userSaveData.Lesson, HomeController.Teaches) = (VillageLesson.FindEnhance, true);
        HomeController.Instance!.SetUp();
        FinishDialogue(village);
        village.Tap("HomeController/Dock/BlackSmith");
        village.Run(1);

        var guide = PanelManager.Instance!.Object.AllBelow<VillageGuide>()[0];
        // Goes from the drawing of the hand to world coordinates, and below from there into the
        // button's own, because the two have different parents.
        var finger = guide.hand.sign.ToWorld(new Vector2(-6.5f, 33.5f));   // the fingertip in the drawing
        Assert.Equal("Enhance", guide.Target!.Name);
        Assert.True(guide.Target.Placement is Rect button && button.Contains(guide.Target.ToLocal(finger)));
    }

    /// <summary>
    /// Pages through a dialogue until it ends, at most 30 pages. If none has opened after the short
    /// wait it simply returns, so callers have to check the result of the dialogue themselves.
    /// </summary>
    static void FinishDialogue(PlayedGame village)
    {
        village.Run(0.2);
        for (var page = 0; page < 30 && DialogBox.Instance != null; page++)
        {
            village.Tap(Key.Enter);
            // Gives each page time to react before the next press.
            village.Run(0.7);
        }
        Assert.Null(DialogBox.Instance);
    }
}
