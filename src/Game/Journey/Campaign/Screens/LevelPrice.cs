using Engine.Interface;
using Engine.Objects;
using Game.Core.Data;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Kit;

namespace Game.Journey.Campaign.Screens;

/// <summary>What a level costs: paid before it opens, given back if it does not. On its label it is red as long as the player cannot pay it.</summary>
sealed class LevelPrice : Component, IFrame
{
    int price;

    public static int Of(CampaignLevel.LevelInfo level) =>
        level.IsSubLevel() ? SheetDataManager.Instance.gameInfo.energyChallengeRequire : SheetDataManager.Instance.gameInfo.energyCampaignRequire;

    /// <summary>What the first win of a level gives back: whoever plays new levels does not run dry, however many tries they take.</summary>
    public static int BackFor(CampaignLevel.LevelInfo level, CampaignLevelData record) =>
        record.isFinished ? 0 : Of(level) * (1 + record.totalRetry) * SheetDataManager.Instance.gameInfo.energyFirstWinBack / 100;

    /// <summary>Writes it down on its button.</summary>
    public static void Show(CampaignLevel.LevelInfo level, Label label)
    {
        label.Owner<Button>()?.Costs = true;
        label.Text = Of(level).ToString();
        (label.Get<LevelPrice>() ?? label.Object.Add<LevelPrice>()).price = Of(level);
    }

    public void Frame() => Get<Label>()!.color = CurrencyManager.Instance.currency.energy < price ? Palette.TooDear : Palette.Light;

    /// <summary>False if the player cannot; then nothing is taken.</summary>
    public static bool TryPay(CampaignLevel.LevelInfo level)
    {
        if (!PurchaseHandler.Purchase(Of(level), CurrencyType.energy, Place.Adventure)) return false;
        CurrencyManager.Instance.HoldRefund(CurrencyKind.Energy, Of(level), Place.Adventure);
        return true;
    }

    /// <summary>The same, and offers energy.</summary>
    public static bool Pay(CampaignLevel.LevelInfo level)
    {
        if (TryPay(level)) return true;
        PriceButton.OfferMore(CurrencyType.energy, Of(level));
        return false;
    }
}
