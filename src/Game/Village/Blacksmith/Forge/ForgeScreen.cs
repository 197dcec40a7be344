using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Blacksmith.Forge;

/// <summary>Any forge screen, whatever its type.</summary>
public interface IForge
{
    /// <summary>Updates the screen after the player's items have changed elsewhere.</summary>
    void UpdateMainItem();
}

/// <summary>
/// A screen on which the smith does one kind of work: the player chooses the main item, the screen shows costs and result,
/// and a button starts the work. The press changes the items at once; the animation afterwards only blocks further presses.
/// </summary>
public abstract class ForgeScreen<T> : SinglePanel<T>, IForge where T : ForgeScreen<T>
{
    const float WorkSeconds = 1.1f;   // one lift and one stroke of the hammer
    const float OpeningSeconds = 0.05f;   // until the popup with the result covers the button: a press before would pay again

    /// <summary>The slot of the main item. A click on it opens the chooser.</summary>
    public ItemView mainSlot = null!;

    /// <summary>Explains the work. Shown until a main item is chosen.</summary>
    public GameObject hintObj = null!;

    /// <summary>The costs, the result and the button that starts the work. Hidden until a main item is chosen.</summary>
    public GameObject workObj = null!;

    /// <summary>The button to choose another main item. Hidden until one is chosen.</summary>
    public GameObject changeObj = null!;

    /// <summary>Starts the work, and shows its price in coins.</summary>
    public PriceButton workBtn = null!;
    public SkeletonGraphic smith = null!;
    public ParticleEffect sparks = null!;   // fly when the hammer strikes

    /// <summary>The smith's animation is playing. The work itself is already done.</summary>
    public bool isProcessing { get; private set; }

    /// <summary>A lesson waits for this work: the player cannot close the screen before.</summary>
    protected virtual bool IsLesson => false;

    /// <summary>The feature that must be unlocked to use this screen; null if it is always open.</summary>
    protected virtual FunctionType? Function => null;

    /// <summary>The item that the smith works on; null until one is chosen.</summary>
    protected IconInf? MainItem { get; private set; }

    /// <summary>The last main item of this type of screen. The screen starts with it when it opens again.</summary>
    static IconInf? lastMainItem;

    /// <summary>
    /// For lessons: what to press next, the slot of the main item or the button that starts the work. Null during the smith's
    /// animation.
    /// </summary>
    public virtual GameObject? NextButton => isProcessing ? null : MainItem is null ? mainSlot.Object : workBtn.Object;

    /// <summary>Fills the chooser with the items that can be the main item.</summary>
    protected abstract void SetUpChooser(RecipePanel chooser);

    /// <summary>Shows costs and result for the main item.</summary>
    protected abstract void ShowMainItem();

    /// <summary>Whether the item has reached the highest level or quality that this work allows.</summary>
    protected virtual bool IsAtMaximum(IconInf item) => false;

    /// <summary>The key of the message for an item that has reached its maximum.</summary>
    protected virtual string AtMaximumTextKey => "";

    /// <summary>Opens the screen. If its feature is locked, only shows a message.</summary>
    /// <param name="item">The main item. Null for the last one of this screen; if there is none, the chooser opens.</param>
    public void SetUp(IconInf? item = null)
    {
        if (Function is { } function && !DataManager.Instance.userSaveData.IsOpen(function))
        {
            LockMessagePopUp.Say(FeatureRegistry.LockText(function));
            return;
        }
        mainSlot.onClick = _ => ChooseMainItem();
        Show();
        var isLastOwned = lastMainItem is { amount: > 0 } && DataManager.Instance.playerInventory.allItems.ContainsValue(lastMainItem);
        SetMainItem(item ?? (isLastOwned ? lastMainItem : null));
        if (MainItem is null && DataManager.Instance.userSaveData.Lesson == VillageLesson.Over) ChooseMainItem();
    }

    /// <summary>Lets the player choose the main item.</summary>
    public void ChooseMainItem() => OpenChooser(SetUpChooser);

    /// <summary>Opens the chooser. Does nothing during the smith's animation.</summary>
    protected void OpenChooser(Action<RecipePanel> setUp)
    {
        if (!isProcessing) RecipePanel.Create(setUp);
    }

    /// <summary>
    /// Sets the main item; null clears it. An item at its maximum is refused with a message. The main item itself is cleared
    /// once it has reached its maximum.
    /// </summary>
    protected void SetMainItem(IconInf? item)
    {
        if (item is not null && IsAtMaximum(item))
        {
            QuickMessagePopup.Say(LocalizationHandler.GetText(AtMaximumTextKey));
            item = item == MainItem ? null : MainItem;
        }
        MainItem = lastMainItem = item;
        mainSlot.SetUp(item);
        if (item is null) mainSlot.Look.Icon = SpriteLibrary.Get("ui/sign-plus");
        hintObj.Shown = item is null;
        workObj.Shown = changeObj.Shown = item is not null;
        if (item is not null) ShowMainItem();
    }

    public override void Refresh()
    {
        if (MainItem is not null && !isProcessing) ShowMainItem();
    }

    /// <summary>Clears the main item if it was used up elsewhere, else updates the costs.</summary>
    public void UpdateMainItem() => SetMainItem(MainItem is { amount: > 0 } ? MainItem : null);

    /// <summary>Plays the smith's animation, then runs a callback that shows the result.</summary>
    protected void PlayWork(string sound, Action then)
    {
        SoundManager.Play("ForgeScreen.purchaseSFX");
        isProcessing = true;
        workBtn.Get<Button>()!.Clickable = false;
        SoundManager.Play(sound);
        smith.Animation.Set("work");
        smith.Animation.Queue("idle", loop: true);
        CallLater(sparks.Play, WorkSeconds * 0.67f);
        CallLater(() =>
        {
            isProcessing = false;
            then();
        }, WorkSeconds);
        CallLater(() => workBtn.Get<Button>()!.Clickable = true, WorkSeconds + OpeningSeconds);
    }

    /// <summary>
    /// Returns whether the player has all materials. If not, opens a popup that shows where to find the first missing one.
    /// </summary>
    protected static bool HasMaterials(IEnumerable<MaterialNeed> needs)
    {
        foreach (var need in needs)
            if (!need.IsMet)
            {
                DirectPanel.Create(panel => panel.SetUp(need.Item));
                return false;
            }
        return true;
    }

    /// <summary>Shows the needed materials. Leaves out those with an amount of 0.</summary>
    protected static void Show(IReadOnlyList<NeedView> views, IEnumerable<MaterialNeed> all) => views.Fill(all.Where(static need => need.Amount > 0), Show);

    /// <summary>Shows a needed material. A click on it opens its details.</summary>
    protected static void Show(NeedView view, MaterialNeed need)
    {
        view.SetUp(need.Item, need.Amount, need.Owned);
        view.card.onClick = _ => ResourceDetailPanel.Create(panel => panel.SetUp(need.Item, need.Owned, need.Amount, (EquipRank)need.Item.GetRankID()));
    }

    /// <summary>Does nothing during the smith's animation, and while a lesson waits for this work.</summary>
    public override void Close()
    {
        if (isProcessing || IsLesson) return;
        RecipePanel.Instance?.Close();   // it may have opened in the same moment
        base.Close();
        BlacksmithFeature.UpdateForges();   // another forge screen may be open below this one
    }
}
