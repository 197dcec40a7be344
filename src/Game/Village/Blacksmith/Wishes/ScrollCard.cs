using Engine.Drawing;
using Engine.Interface;
using Engine.Motion;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Rewards;
using Game.Shell.Sound;
using Game.Village.Blacksmith.Forge;

namespace Game.Village.Blacksmith.Wishes;

/// <summary>A scroll that a wish has brought: rolled up until the player opens it.</summary>
public sealed class ScrollCard : Component, IHasTooltip
{
    const string ClosedState = "Closed", OpeningState = "Open";

    /// <summary>The paper of the scroll, which depends on the quality.</summary>
    public Image sheet = null!;

    /// <summary>The piece that the smith makes from the scroll.</summary>
    public Image icon = null!;

    /// <summary>A light behind Rare and better scrolls, in the colour of the quality.</summary>
    public Image glow = null!;

    /// <summary>The name of the piece that the smith makes from the scroll.</summary>
    public Label nameText = null!;

    /// <summary>The quality of a weapon, or the set of an armour piece.</summary>
    public Label noteText = null!;

    /// <summary>Shown if the player had no scroll of this kind.</summary>
    public GameObject newSeal = null!;

    /// <summary>Plays when an Epic scroll opens.</summary>
    public ParticleEffect sparks = null!;

    Wish wish;
    Action? onOpened;
    int place;   // index among the shown scrolls

    public bool IsOpened { get; private set; }

    /// <param name="place">Index among ten scrolls. Each has its own sound.</param>
    /// <param name="onOpened">Called when the scroll opens. Null for a single scroll.</param>
    public void SetUp(Wish wish, int place = 0, Action? onOpened = null)
    {
        (this.wish, this.place, this.onOpened, IsOpened) = (wish, place, onOpened, false);
        var (scroll, rank) = (wish.Scroll, wish.Scroll.rank);
        sheet.Sprite = SpriteLibrary.Get($"smithy/scroll-{(rank > EquipRank.Epic ? EquipRank.Epic : rank).ToString().ToLowerInvariant()}");
        var piece = Forging.CraftResult(scroll);
        icon.Sprite = piece.Picture;
        glow.color = Palette.Of(rank).WithAlpha(rank >= EquipRank.Rare ? 0.6f : 0);
        nameText.Text = ItemDetails.NameOf(piece);
        noteText.Text = scroll.equipName == EquipName.weapon ? Qualities.NameOf(rank) : LocalizationHandler.GetText($"Common/Set/{scroll.setEffect}");
        newSeal.Shown = wish.IsNew;
        Object.Show();
        Get<AnimationController>()!.Play(ClosedState);
    }

    /// <summary>Opens the scroll. If it is already open, shows its details.</summary>
    public void Open()
    {
        if (IsOpened)
        {
            RecipeDetailPanel.Create(panel => panel.Preview(wish.Scroll.GetItem()));
            return;
        }
        IsOpened = true;
        PressFilter.MeaningChanged();
        Get<AnimationController>()!.Play(OpeningState);
        var isEpic = wish.Scroll.rank >= EquipRank.Epic;
        if (isEpic)
        {
            SoundManager.Instance?.PlaySFX(SFX.gachaPhase2EpicSFX, 0.7f);
            SoundManager.Play("GachaCutSceneComponent.epicSFX");
            sparks.Play();
        }
        else if (onOpened != null) SoundManager.Play("GachaCutSceneComponent.smallScrollSFX", place);
        else SoundManager.Instance?.PlaySFX(SFX.gachaScrollShow, 0.7f);
        onOpened?.Invoke();
    }

    string? IHasTooltip.Tooltip => IsOpened ? ItemView.NameOf(wish.Scroll) : null;
}
