using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes.Select;
using Game.Shell.Kit;
using Game.Shell.Popups;
using Game.Shell.Sound;

namespace Game.Village.Shop.Holidays;

/// <summary>Starts one of the dungeons of Halloween or Christmas. Continuing a run costs nothing.</summary>
public sealed class HalloweenDungeonButton : Component
{
    public Image icon = null!;
    public Label titleText = null!;

    /// <summary>The stage of a run that can be continued. Hidden if there is none.</summary>
    public Label stageText = null!;

    /// <summary>The price in energy.</summary>
    public Label costText = null!;

    /// <summary>Holds the price. Hidden if the dungeon is locked, or continuing is free.</summary>
    public GameObject costObj = null!;
    public GameObject lockObj = null!;

    public bool IsUnlocked { get; private set; }

    int id;   // the dungeon's id
    int price;   // in energy; 0 to continue a run
    Place place;   // under which the energy is logged
    bool hasRaids;   // a press first asks whether to play the dungeon or to send the hunters on a raid
    Func<bool> tryStart = static () => true;   // returns false if another dungeon is already starting

    /// <param name="number">The dungeon's index among the three.</param>
    /// <param name="tryStart">Returns false if another dungeon is already starting.</param>
    public void SetUp(Holiday holiday, int number, Func<bool> tryStart)
    {
        (id, place, this.tryStart) = (holiday.FirstDungeon + number, holiday.Place, tryStart);
        var record = DataManager.Instance.dungeonSave.GetSave(id);
        hasRaids = holiday.HasRaids;
        IsUnlocked = record is { isUnlocked: true };
        price = record is { IsRunning: true } ? 0 : SheetDataManager.Instance.gameInfo.energyEventDungeonRequire;
        Get<Button>()!.Costs = price > 0;
        icon.Sprite = SpriteLibrary.Get($"icons/dungeons/{id}");
        titleText.Text = DungeonModeDataSO.NameOf(id);
        stageText.Object.Shown = record is { IsRunning: true };
        stageText.Text = DungeonProgress.Of(id).Text;
        costObj.Shown = IsUnlocked && price > 0;
        costText.Text = price.ToString();
        stageText.color = costText.color = Palette.On(Get<TagLook>()!.Kind);
        lockObj.Shown = !IsUnlocked;
    }

    /// <summary>
    /// Called when the button is pressed: starts the dungeon, asks whether to play or raid, or tells what is missing.
    /// </summary>
    public void OnSelect()
    {
        if (!IsUnlocked)
        {
            QuickMessagePopup.Say(LocalizationHandler.GetText("Dungeon/OpensAfter"));
            return;
        }
        if (hasRaids)
        {
            ConfirmPlayDungeonPanel.Create(panel => panel.SetUp(id));
            return;
        }
        if (price > 0 && PurchaseHandler.BalanceOf(CurrencyType.energy) < price)
        {
            PriceButton.OfferMore(CurrencyType.energy, price);
            return;
        }
        if (!tryStart() || price > 0 && !PurchaseHandler.Purchase(price, CurrencyType.energy, place)) return;
        SoundManager.Instance?.PauseMusic();
        SoundManager.Play("DungeonModeSelectPanel.startSFX");
        CurrencyManager.Instance.HoldRefund(CurrencyKind.Energy, price, place);
        BattleDungeonController.StartDungeon(id);
    }
}
