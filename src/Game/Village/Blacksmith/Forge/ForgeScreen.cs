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
    void LookAgain();
}

/// <summary>
/// A screen on which the smith does one kind of work: the player chooses the main item, the screen shows costs and result,
/// and a button starts the work. The press changes the items at once; the animation afterwards only blocks further presses.
/// </summary>
public abstract class ForgeScreen<T> : SinglePanel<T>, IForge where T : ForgeScreen<T>
{
    const float WorksFor = 1.1f;   // seconds: one lift and one stroke of the hammer

    public ItemView mainSlot = null!;

    /// <summary>A hint, shown until an item is chosen; then the costs and the button to change the item.</summary>
    public GameObject hintObj = null!, workObj = null!, changeObj = null!;

    public PriceButton workBtn = null!;
    public SkeletonGraphic smith = null!;
    public ParticleEffect sparks = null!;

    /// <summary>The smith's animation is playing. The work itself is already done.</summary>
    public bool isProcessing { get; private set; }

    /// <summary>A lesson waits for this work: the player cannot close the screen before.</summary>
    protected virtual bool IsLesson => false;

    /// <summary>The feature that must be unlocked to use this screen; null if it is always open.</summary>
    protected virtual FunctionType? Function => null;

    /// <summary>The item that the smith works on; null until one is chosen.</summary>
    protected IconInf? Main { get; private set; }

    /// <summary>The main item of the forge screen that was used last. The next one starts with it.</summary>
    static IconInf? left;

    /// <summary>For lessons: what to press next, the slot of the main item or the button that starts the work.</summary>
    public GameObject? Lacks => isProcessing ? null : Main is null ? mainSlot.Object : workBtn.Object;

    /// <summary>Fills the chooser with the items that can be the main item.</summary>
    protected abstract void ChooseFor(RecipePanel chooser);

    /// <summary>Shows costs and result for the main item.</summary>
    protected abstract void Fill();

    /// <summary>Whether the item has reached the highest level or quality that this work allows.</summary>
    protected virtual bool IsDone(IconInf item) => false;

    /// <summary>The message for such an item: its key.</summary>
    protected virtual string DoneText => "";

    /// <param name="item">The main item. Null for the last one; without one, the chooser opens.</param>
    public void SetUp(IconInf? item = null)
    {
        if (Function is { } function && !DataManager.Instance.userSaveData.IsOpen(function))
        {
            LockMessagePopUp.Say(FeatureBook.LockText(function));
            return;
        }
        mainSlot.onClick = _ => ChooseMain();
        Show();
        Put(item ?? (left is { amount: > 0 } && DataManager.Instance.playerInventory.allItems.ContainsValue(left) ? left : null));
        if (Main is null && DataManager.Instance.userSaveData.Lesson == VillageLesson.Over) ChooseMain();
    }

    public void ChooseMain()
    {
        if (!isProcessing) RecipePanel.Create(chooser =>
        {
            if (IsOpen) ChooseFor(chooser);   // the player may have closed this screen meanwhile
        });
    }

    /// <summary>Sets the main item; null clears it. An item that cannot be improved any further is refused with a message.</summary>
    protected void Put(IconInf? item)
    {
        if (item is not null && IsDone(item))
        {
            QuickMessagePopup.Say(LocalizationHandler.GetText(DoneText));
            item = item == Main ? null : Main;
        }
        Main = left = item;
        mainSlot.SetUp(item);
        if (item is null) mainSlot.Look.Icon = SpriteLibrary.Get("ui/sign-plus");
        hintObj.Shown = item is null;
        workObj.Shown = changeObj.Shown = item is not null;
        if (item is not null) Fill();
    }

    public override void Refresh()
    {
        if (Main is not null && !isProcessing) Fill();
    }

    /// <summary>Clears the main item if it was used up elsewhere, else updates the costs.</summary>
    public void LookAgain() => Put(Main is { amount: > 0 } ? Main : null);

    /// <summary>Plays the smith's animation, then runs a callback that shows the result.</summary>
    protected void Strike(string sound, Action then)
    {
        SoundManager.Play("ForgeScreen.purchaseSFX");
        isProcessing = true;
        workBtn.Get<Button>()!.Clickable = false;
        SoundManager.Play(sound);
        smith.Animation.Set("work");
        smith.Animation.Queue("idle", loop: true);
        CallLater(sparks.Play, WorksFor * 0.67f);
        CallLater(() =>
        {
            isProcessing = false;
            workBtn.Get<Button>()!.Clickable = true;
            then();
        }, WorksFor);
    }

    /// <summary>Returns whether the player has all materials. If not, opens a popup that shows where to find the first missing one.</summary>
    protected static bool HasAll(IEnumerable<Need> needs)
    {
        foreach (var need in needs)
            if (!need.IsMet)
            {
                DirectPanel.Create(panel => panel.SetUp(need.Item));
                return false;
            }
        return true;
    }

    protected static void Show(IReadOnlyList<NeedView> views, IEnumerable<Need> all) => views.Fill(all.Where(static need => need.Amount > 0), Show);

    protected static void Show(NeedView view, Need need)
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
        BlacksmithFeature.LookAgain();   // another forge screen may be open below this one
    }
}
