using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>
/// Describes a scroll. For one from the inventory, buttons lead to crafting and combining; for others, such as rewards, a row
/// leads to where they are found.
/// </summary>
public sealed class RecipeDetailPanel : SinglePanel<RecipeDetailPanel>
{
    const string OpenClip = "open_2", OpenIdleClip = "end";   // clips of the scroll: it unrolls, then stays open

    public GachaRecipeInfo recipeInfo = null!;
    public SkeletonGraphic recipeAnim = null!;
    public GameObject craftBtn = null!, combineBtn = null!;

    /// <summary>Where the scroll can be found. Hidden for a scroll from the inventory.</summary>
    public DetailRow source = null!;

    /// <summary>The popup's background. It is higher for armour, to show the set bonuses.</summary>
    public Rect sheet = null!;
    public float lowSheetHeight = 306, highSheetHeight = 402;   // of the background in canvas units, for weapons and for armour

    ScrollBlueprint recipe = null!;
    int owned;   // how many of these scrolls the player has

    /// <summary>Shows a scroll from the inventory.</summary>
    public void SetUp(ScrollBlueprint blueprint) => Show(blueprint, blueprint.amount, isFromInventory: true);

    /// <summary>Shows a scroll that the player may not own, such as a reward.</summary>
    public void Preview(ItemData item) => Show(ScrollBlueprint.Preview(item), item.GetRemainingValue(), isFromInventory: false);

    void Show(ScrollBlueprint blueprint, int owned, bool isFromInventory)
    {
        (recipe, this.owned) = (blueprint, owned);
        var areLessonsOver = DataManager.Instance.userSaveData.Lesson == VillageLesson.Over;
        craftBtn.Shown = combineBtn.Shown = isFromInventory && areLessonsOver;
        if (isFromInventory) source.Object.Hide();
        else source.SetUp(Place.Gacha, canClick: areLessonsOver && GachaPanel.Instance is null);
        sheet.Height = blueprint.setEffect == SetEffect.none ? lowSheetHeight : highSheetHeight;
        Show();
        SoundManager.Play("RecipeDetailPanel.openSFX");
        var kind = blueprint.equipName == EquipName.weapon ? (int)blueprint.weaponName : (int)blueprint.setEffect;
        (recipeAnim.figure, recipeAnim.skin) = ($"recipe{(int)blueprint.rank}", $"{(int)blueprint.equipName}_{kind}");
        recipeAnim.Rebuild();
        recipeAnim.Animation.Set(OpenClip);
        recipeAnim.Animation.Queue(OpenIdleClip, loop: true);
    }

    public override void Refresh() => recipeInfo.SetUp(recipe, owned);

    /// <summary>Opens the crafting screen with this scroll.</summary>
    public void Craft() => OpenForge(BlacksmithFeature.Craft);

    /// <summary>Opens the combining screen with this scroll.</summary>
    public void Combine() => OpenForge(BlacksmithFeature.Combine);

    /// <summary>Closes the popup and opens a forge screen with this scroll. If it is locked, only shows a message.</summary>
    void OpenForge(Door work)
    {
        if (work.IsUnlocked) Close();   // a locked one only shows a message
        work.Open(recipe);
    }
}
