using Engine.Motion;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Journey.DungeonModes.Select;

/// <summary>The kinds of runs that <see cref="DungeonSelectPanel"/> offers.</summary>
public enum DungeonType { Dungeon, Challenge }

/// <summary>Offers a card for each kind of run. The player selects and pays one, and the caller is told which.</summary>
public sealed class DungeonSelectPanel : SinglePanel<DungeonSelectPanel>
{
    public List<DungeonCard> cards = [];
    public LocalizationTextUI titleText = null!;

    Action<DungeonType>? onSelect;

    /// <param name="onSelect">Called with the kind that the player has paid.</param>
    public void SetUp(Action<DungeonType> onSelect)
    {
        this.onSelect = onSelect;
        titleText.textID = "Dungeon/DungeonNormalText";
        Show();
        foreach (var card in cards) card.SetUp(this);
    }

    /// <summary>Marks the clicked card, whose button then confirms it.</summary>
    internal void OnSelect(DungeonCard chosen)
    {
        foreach (var card in cards) card.Select(card == chosen);
    }

    /// <summary>Closes and passes on the chosen kind, whose price has been paid.</summary>
    internal void OnConfirm(DungeonType type) => Answer(ref onSelect, type);
}

/// <summary>The card of one kind of run.</summary>
public sealed class DungeonCard : Component
{
    public DungeonType type;
    public PriceButton confirmBtn = null!;
    public GameObject selectedMark = null!, lockObj = null!;

    DungeonSelectPanel? panel;

    public void SetUp(DungeonSelectPanel panel)
    {
        this.panel = panel;
        lockObj.Shown = type == DungeonType.Challenge && !DataManager.Instance.dungeonSave.dungeonSaveData[0].isFinished;
        confirmBtn.SetUp(SheetDataManager.Instance.gameInfo.energyDungeonRequire, CurrencyType.energy, Place.Dungeon, () => panel.OnConfirm(type));
        Select(false);
        Get<AnimationController>()!.Play("Deal");
    }

    /// <summary>Shows or hides the card's mark and its button.</summary>
    public void Select(bool isChosen) => selectedMark.Shown = confirmBtn.Object.Shown = isChosen;

    /// <summary>Called by a click on the card: selects it, or says why it is locked.</summary>
    public void OnSelect()
    {
        if (lockObj.Shown)
        {
            QuickMessagePopup.Say(LocalizationHandler.GetText("Dungeon/ChallengeLock"));
            return;
        }
        SoundManager.Instance?.PlaySFX(SFX.gachaCardMove, 1, 0);
        panel?.OnSelect(this);
    }
}
