using Engine.Templates;
using Engine.Time;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Popups;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Place = Game.Core.Data.Place;

namespace Game.Village.Home;

/// <summary>
/// The village's lessons: make a wish, craft a helmet from the scroll, enhance it and put it on. The save stores the current
/// step, so that the lessons continue on the next visit. Each step's gift is given once, when its screen opens.
/// <see cref="VillageGuide"/> reports what the player does.
/// </summary>
public sealed class HomeTutDataSO : DataAsset
{
    static readonly RewardInfo[] wishGift = [new("05000003", 1)];   // what the player needs for the first wish

    /// <summary>What the player needs to craft the helmet.</summary>
    static readonly RewardInfo[] craftingGift = [new("04000000", 30), new("04000001", 20), new("04000002", 5), new("100", 20000)];

    /// <summary>What the player needs to enhance the helmet.</summary>
    static readonly RewardInfo[] enhancingGift = [new("05000000", 30), new("100", 1000)];

    static readonly RewardInfo[] farewellGift = [new("05000004", 1), new("102", 10)];   // after the last lesson

    [NamesText] public List<string> gachaDialogs = [];   // text keys of the dialogue before the lesson for wishes
    [NamesText] public List<string> craftDialogs = [];   // text keys of the dialogue before the crafting lesson
    [NamesText] public List<string> enhanceDialogs = [];   // text keys of the dialogue before the enhancing lesson
    [NamesText] public List<string> equipDialogs = [];   // text keys of the dialogue before the lesson for putting on equipment
    [NamesText] public List<string> finalDialogs = [];   // text keys of the dialogue after the last lesson

    static UserData User => DataManager.Instance.userSaveData;

    /// <summary>Locks all features, and continues at the saved step, which unlocks its own feature.</summary>
    public void SetUp()
    {
        Array.Clear(User.isFunctionUnlocked);
        switch (User.Lesson)
        {
            case VillageLesson.FindWishes or VillageLesson.Wish: ShowGachaTut(); break;
            case VillageLesson.FindCraft or VillageLesson.Craft: ShowCraftTut(); break;
            case VillageLesson.FindEnhance or VillageLesson.Enhance: ShowEnhanceTut(); break;
            case VillageLesson.Equip: ShowEquipTut(); break;
            case VillageLesson.Farewell: FinalizeTut(); break;
        }
    }

    // Each step begins with a dialogue, then unlocks its feature and points at it

    public void ShowGachaTut()
    {
        ReportStep(1);
        BeginStep(gachaDialogs, FunctionType.Gacha);
    }

    /// <summary>Leads to crafting. The lesson's gift follows when crafting is opened.</summary>
    public void ShowCraftTut() => BeginStep(craftDialogs, FunctionType.BlackSmith, FunctionType.Craft);

    /// <summary>Leads to enhancing. The lesson's gift follows when enhancing is opened.</summary>
    public void ShowEnhanceTut() => BeginStep(enhanceDialogs, FunctionType.BlackSmith, FunctionType.Enhance);

    /// <summary>Leads to the inventory.</summary>
    public void ShowEquipTut() => BeginStep(equipDialogs, FunctionType.Inventory);

    /// <summary>Shows a dialogue, then unlocks a feature and points at its button.</summary>
    /// <param name="door">The feature with the button.</param>
    /// <param name="secondFeature">Another feature to unlock, which the player reaches through the first one.</param>
    static void BeginStep(List<string> lines, FunctionType door, FunctionType? secondFeature = null) => ShowDialogue(lines, () =>
    {
        User.isFunctionUnlocked[(int)door] = true;
        if (secondFeature is { } feature) User.isFunctionUnlocked[(int)feature] = true;
        HomeController.Instance?.PointAt(door);
    }).Forget();

    /// <summary>
    /// Shows a dialogue once the player is back in the village or at the smithy. Does nothing if the step is over by then.
    /// </summary>
    static async Task ShowDialogue(List<string> lines, Action onDone)
    {
        await HomeController.UntilVisible();
        var lesson = User.Lesson;
        await Tasks.Until(static () => VillageGuide.CanBeginLesson);
        if (User.Lesson != lesson) return;   // the player has already done this step
        var box = await DialogBox.CreateAsync();
        box.SetUp(lines, onDone);
    }

    // What the player does. Only what the current step waits for counts

    /// <summary>Called several times a second while the wishes are open. Gives the lesson's gift the first time.</summary>
    public void OnGachaOpened() => GiveOnce(VillageLesson.FindWishes, wishGift);

    /// <summary>Ends the lesson for wishes, if the player is in it.</summary>
    public void OnGachaSuccess() => FinishStep(2, VillageLesson.FindCraft, ShowCraftTut, FunctionType.Gacha);

    /// <summary>Called several times a second while crafting is open. Gives the lesson's gift the first time.</summary>
    public void OnCraftOpened() => GiveOnce(VillageLesson.FindCraft, craftingGift);

    /// <summary>Ends the crafting lesson, if the player is in it. Any item counts.</summary>
    public void OnCraft(IconInf newItem) => FinishStep(7, VillageLesson.FindEnhance, ShowEnhanceTut, FunctionType.Craft);

    /// <summary>Called several times a second while enhancing is open. Gives the lesson's gift the first time.</summary>
    public void OnEnhanceOpened() => GiveOnce(VillageLesson.FindEnhance, enhancingGift);

    /// <summary>Ends the enhancing lesson, if the player is in it. Any item counts, and so does a failed try.</summary>
    public void OnEnhance(IconInf item) => FinishStep(11, VillageLesson.Equip, ShowEquipTut, FunctionType.Enhance);

    /// <summary>Ends the last lesson, if the player is in it. The farewell follows.</summary>
    public void OnEquip() => FinishStep(15, VillageLesson.Farewell, FinalizeTut);

    /// <summary>If the player is in this lesson: gives its gift, shows it, and moves on to the next step.</summary>
    void GiveOnce(VillageLesson lesson, RewardInfo[] gift)
    {
        if (User.Lesson != lesson) return;
        SoundManager.Play("HomeTutDataSO.clickSFX");
        var lines = RewardPackage.Of(gift);
        foreach (var line in lines) RewardHandleController.Instance.ClaimReward(line, Place.Tut, Place.None, productId: null);
        User.Lesson++;
        User.Update();
        RewardPanel.Create(panel => panel.SetUp(lines));
    }

    /// <summary>Continues with the next lesson, if the player is in the one before it.</summary>
    /// <param name="stepNumber">The step's number for the analytics.</param>
    /// <param name="nextLesson">The next lesson.</param>
    /// <param name="next">Begins that lesson.</param>
    /// <param name="featureToLock">A feature to lock again.</param>
    static void FinishStep(int stepNumber, VillageLesson nextLesson, Action next, FunctionType? featureToLock = null)
    {
        if (User.Lesson != nextLesson - 1) return;
        ReportStep(stepNumber);
        User.Lesson = nextLesson;
        if (featureToLock is { } feature) User.isFunctionUnlocked[(int)feature] = false;
        User.Update();
        next();
    }

    // The end

    /// <summary>
    /// Ends the lessons after a last dialogue: gives a last gift and unlocks all features of the player's level. Both are saved
    /// together, so that a player who quits now has both or neither.
    /// </summary>
    public void FinalizeTut() => ShowDialogue(finalDialogs, () =>
    {
        var lines = User.Lesson == VillageLesson.Farewell ? RewardPackage.Of(farewellGift) : [];
        User.Lesson = VillageLesson.Over;
        User.UnlockFunctions();
        HomeController.Instance?.CheckLockIcon();
        User.Update();
        RewardHandleController.Instance.ApplyReward(lines, Place.Tut);
        if (lines.Count > 0)
        {
            AnalyticsController.LogEvent("tutorial_finished.");
            RewardPanel.Create(panel =>
            {
                panel.SetUp(lines, () => SoundManager.Play("HomeTutDataSO.finishSFX"));
                panel.WhenClosed(static () => HomeController.Instance?.WakeUp());
            });
        }
        ReportStep(16);
    }).Forget();

    /// <summary>Reports a step to the analytics.</summary>
    static void ReportStep(int step) => AnalyticsController.LogEvent($"Tut_2_Step_{step:00}");
}
