using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Kit;

namespace Game.Journey.Campaign.Screens;

/// <summary>
/// The energy price of a level. It is paid before the level opens, and given back if that fails. Its label is red while the
/// player cannot pay.
/// </summary>
sealed class LevelPrice : Component, IFrame
{
    int price;

    /// <summary>The price of a level in energy.</summary>
    public static int Of(CampaignLevel.LevelInfo level) =>
        level.IsSubLevel() ? SheetDataManager.Instance.gameInfo.energyChallengeRequire : SheetDataManager.Instance.gameInfo.energyCampaignRequire;

    /// <summary>Energy that the first win gives back for all tries, so that players of new levels do not run out of it.</summary>
    public static int RefundFor(CampaignLevel.LevelInfo level, CampaignLevelData record) =>
        record.isFinished ? 0 : Of(level) * (1 + record.totalRetry) * SheetDataManager.Instance.gameInfo.energyFirstWinBack / 100;

    /// <summary>Shows the price on the label of a button.</summary>
    public static void Show(CampaignLevel.LevelInfo level, Label label)
    {
        label.Owner<Button>()?.Costs = true;
        label.Text = Of(level).ToString();
        (label.Get<LevelPrice>() ?? label.Object.Add<LevelPrice>()).price = Of(level);
    }

    /// <summary>Runs once per frame: colours the label red while the player cannot pay.</summary>
    public void Frame() => Get<Label>()!.color = CurrencyManager.Instance.currency.energy < price ? Palette.TooDear : Palette.Light;

    /// <summary>Pays the price, which is refunded if the level does not open. Returns false if the player cannot pay.</summary>
    public static bool TryPay(CampaignLevel.LevelInfo level)
    {
        if (!PurchaseHandler.Purchase(Of(level), CurrencyType.energy, Place.Adventure)) return false;
        CurrencyManager.Instance.HoldRefund(CurrencyKind.Energy, Of(level), Place.Adventure);
        return true;
    }

    /// <summary>Pays the price, or offers energy and returns false.</summary>
    public static bool Pay(CampaignLevel.LevelInfo level)
    {
        if (TryPay(level)) return true;
        PriceButton.OfferMore(CurrencyType.energy, Of(level));
        return false;
    }
}
