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

/// <summary>The anvil of any work, for whoever comes back with what was missing.</summary>
public interface IForge
{
    void LookAgain();
}

/// <summary>
/// One of the smithy's works: an item lies on the anvil, the sheet says what the work takes and gives, one button does it.
/// Everything is done at the press; what follows is only the show, during which nothing else can begin.
/// </summary>
public abstract class ForgeScreen<T> : SinglePanel<T>, IForge where T : ForgeScreen<T>
{
    const float WorksFor = 1.1f;   // one lift and one blow

    public ItemView mainSlot = null!;

    /// <summary>Seen until something lies on the anvil, and from then on.</summary>
    public GameObject hintObj = null!, workObj = null!, changeObj = null!;

    public PriceButton workBtn = null!;
    public SkeletonGraphic smith = null!;
    public ParticleEffect sparks = null!;

    /// <summary>The show of a work that is already done.</summary>
    public bool isProcessing { get; private set; }

    /// <summary>A lesson waits for this work, so the screen stays open until it is done.</summary>
    protected virtual bool IsLesson => false;

    /// <summary>What opens with an account level; null for works that are always open.</summary>
    protected virtual FunctionType? Function => null;

    protected IconInf? Main { get; private set; }

    /// <summary>What lay on the anvil at the last visit.</summary>
    static IconInf? left;

    /// <summary>What has to be pressed next, for lessons: the anvil, then the work.</summary>
    public GameObject? Lacks => isProcessing ? null : Main is null ? mainSlot.Object : workBtn.Object;

    /// <summary>What may be put on the anvil.</summary>
    protected abstract void ChooseFor(RecipePanel chooser);

    /// <summary>Writes down what the work takes and gives for what lies on the anvil.</summary>
    protected abstract void Fill();

    /// <summary>The work can do no more for it.</summary>
    protected virtual bool IsDone(IconInf item) => false;

    /// <summary>The key of what the smith says then.</summary>
    protected virtual string DoneText => "";

    /// <param name="item">Brought along; null for what still lies there, and if there is nothing the choice opens.</param>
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
            if (IsOpen) ChooseFor(chooser);   // the player may have turned back before it came
        });
    }

    /// <summary>Lays another item on the anvil; null clears it. Beside one that is done, what lies there stays.</summary>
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

    /// <summary>What lay here may have been used up elsewhere.</summary>
    public void LookAgain() => Put(Main is { amount: > 0 } ? Main : null);

    /// <summary>Shows the blow, then goes on. The work itself has been done before.</summary>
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

    /// <summary>Says what is missing and leads to where it can be had.</summary>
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

    /// <summary>The result is safe already, but the show should be seen to its end.</summary>
    public override void Close()
    {
        if (isProcessing || IsLesson) return;
        RecipePanel.Instance?.Close();   // it may have come while the arrow was pressed
        base.Close();
        BlacksmithFeature.LookAgain();   // a fresh piece is worked on over the anvil that it was made on
    }
}
