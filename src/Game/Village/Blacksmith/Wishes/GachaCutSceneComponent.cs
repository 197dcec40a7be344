using Engine.Drawing;
using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Shell.Kit;
using Game.Shell.Sound;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>
/// The animation after a wish: a lantern rises, then a single scroll opens by itself, or the player opens ten scrolls one by
/// one. They are already in the inventory, so the player can leave at any moment.
/// </summary>
public sealed class GachaCutSceneComponent : Component
{
    const float SecondsBetweenCards = 0.07f;   // when all remaining scrolls are opened
    const string FlyingState = "Fly", LandedState = "Landed";   // of the lantern's animation

    /// <summary>The page with the lanterns to choose from, and the animation that replaces it.</summary>
    public GameObject selectContent = null!, gachaContent = null!;

    /// <summary>The views for a single scroll and for ten.</summary>
    public GameObject singleView = null!, multiView = null!;

    /// <summary>The single scroll.</summary>
    public ScrollCard card = null!;

    /// <summary>Describes the single scroll.</summary>
    public GachaRecipeInfo gachaRecipeInfo = null!;

    /// <summary>The ten scrolls.</summary>
    public List<ScrollCard> listCards = [];

    /// <summary>The rising lantern: blue for normal wishes, golden for legend wishes.</summary>
    public Image lantern = null!;

    /// <summary>The rays behind a single scroll, in the colour of its quality.</summary>
    public Image rays = null!;

    /// <summary>The button that opens all remaining scrolls of ten.</summary>
    public GameObject openAllGachaObj = null!;

    /// <summary>The button that closes the view, shown once all ten scrolls are open.</summary>
    public GameObject closeGachaContentTmpObj = null!;

    /// <summary>The button that makes the same kind of wish again.</summary>
    public PriceButton againBtn = null!;

    Action? onDone;   // called when the player has returned to the lanterns
    Routine opening;   // opens the remaining scrolls one after the other

    /// <summary>The animation or its scrolls are shown instead of the lanterns to choose from.</summary>
    public bool IsShowing => gachaContent.Shown;

    int ClosedCards => listCards.Count(static card => !card.IsOpened);

    /// <summary>Shows the scrolls of wishes that were already made.</summary>
    /// <param name="onDone">Called when the player has returned to the lanterns.</param>
    public void Gacha(GachaType type, IReadOnlyList<Wish> wishes, Action? onDone = null)
    {
        this.onDone = onDone;
        selectContent.Hide();
        gachaContent.Show();
        (singleView.Shown, multiView.Shown) = (wishes.Count == 1, wishes.Count > 1);
        SoundManager.Play("GachaCutSceneComponent.lanternSFX");
        lantern.Sprite = SpriteLibrary.Get(type == GachaType.Normal ? "smithy/wish-lantern" : "smithy/legend-lantern");
        opening.Stop();
        if (singleView.Shown) ShowOne(wishes[0]);
        else ShowTen(wishes);
    }

    void ShowOne(Wish wish)
    {
        card.SetUp(wish);
        gachaRecipeInfo.SetUp(wish.Scroll, wish.Scroll.amount);
        rays.color = Palette.Of(wish.Scroll.rank).WithAlpha(wish.Scroll.rank >= EquipRank.Rare ? 0.75f : 0.3f);
        singleView.Get<AnimationController>()!.Play(FlyingState);
    }

    /// <summary>Opens the single scroll. The animation calls this when the scroll has arrived.</summary>
    public void OpenSingle()
    {
        if (card.IsOpened) return;
        SoundManager.Instance?.PlaySFX(SFX.gachaPhase1SFX, 1);
        card.Open();
    }

    void ShowTen(IReadOnlyList<Wish> wishes)
    {
        for (var i = 0; i < listCards.Count; i++) listCards[i].SetUp(wishes[i], i, UpdateButtons);
        multiView.Get<AnimationController>()!.Play(FlyingState);
        SoundManager.Instance?.PlaySFX(SFX.gachaCardMove, 1);
        UpdateButtons();
    }

    /// <summary>Shows the button that opens all scrolls, or the one that closes the view once they are open.</summary>
    void UpdateButtons()
    {
        (openAllGachaObj.Shown, closeGachaContentTmpObj.Shown) = (ClosedCards > 0, ClosedCards == 0);
        if (ClosedCards == 0 && Selection.Current != null) Selection.Select(closeGachaContentTmpObj);   // for players who use keys
    }

    /// <summary>Opens the remaining scrolls one after the other.</summary>
    public void OnOpenAll()
    {
        openAllGachaObj.Hide();
        opening.Stop();
        opening = StartRoutine(OpenAll());
    }

    IEnumerator<Wait> OpenAll()
    {
        foreach (var card in listCards)
        {
            if (card.IsOpened) continue;
            card.Open();
            openAllGachaObj.Hide();
            yield return Wait.RealSeconds(SecondsBetweenCards);
        }
    }

    /// <summary>
    /// Called by the back key and by a click beside the scrolls. The first press opens all scrolls, the next closes the view.
    /// </summary>
    public void CloseGachaContent()
    {
        if (singleView.Shown && singleView.Get<AnimationController>() is { StateName: not LandedState } show)
        {
            show.Play(LandedState);
            OpenSingle();
        }
        else if (multiView.Shown && ClosedCards > 0) OnOpenAll();
        else ReturnToLanterns();
    }

    /// <summary>Returns to the page with the lanterns.</summary>
    void ReturnToLanterns()
    {
        opening.Stop();
        gachaContent.Hide();
        selectContent.Show();
        var call = onDone;
        onDone = null;
        call?.Invoke();
    }
}
