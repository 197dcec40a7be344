using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Popups;

namespace Game.Shell.Wallet;

/// <summary>Shows the amount of a currency and its changes. A click opens the place where the player can get more.</summary>
public sealed class CurrencyElement : Component, IFrame
{
    const int LeastAnimated = 20;   // changes from this size on are animated

    public CurrencyType type;
    public Label valueTmp = null!;
    public Image sign = null!;

    /// <summary>Visible as long as the player can get more.</summary>
    public GameObject? addSign;

    int value;   // the amount that the player has
    int shown;   // the number on the label, which follows the value
    int limit = CurrencyManager.NoLimit;   // the amount up to which the currency refills by itself
    CurrencyAddPopUp? change;   // shows a change beside the amount
    EnergyTimeRestorePopUp? countdown;   // shows the time until the next point

    CurrencyKind Kind => CurrencyKind.Of(type)!;

    protected override void OnCreated() => sign.Sprite = SpriteLibrary.Get(Kind.Picture!);

    protected override void OnEnabled()
    {
        if (DataManager.Instance is { isInit: true }) Init();
    }

    /// <summary>Shows the current amount and starts to follow its changes.</summary>
    public void Init()
    {
        change ??= Object.AllBelow<CurrencyAddPopUp>(includeHidden: true).FirstOrDefault();
        countdown ??= Object.AllBelow<EnergyTimeRestorePopUp>(includeHidden: true).FirstOrDefault();
        StopListening();
        CheckIfMoreIsAvailable();
        countdown?.Hide();
        CurrencyManager.onUpdated += OnUpdated;
        CurrencyManager.onRecharge += OnRecharge;
        PurchaseHandler.onPaid += UpdateFromInventory;
        RewardHandleController.onRewardClaimed += UpdateFromInventory;
        LocalizationHandler.onLanguageChanged += Write;
        DataManager.Instance.userSaveData.onUpdated += OnProfileUpdated;
        OnUpdate(Kind.Amount, CurrencyManager.Instance.LimitOf(Kind), 0);
        if (limit != CurrencyManager.NoLimit && value < limit) OnRecharge(Kind);
        change?.Deactive();
    }

    void OnUpdated(CurrencyKind currency, int value, int maxValue, int changeValue)
    {
        if (currency == Kind) OnUpdate(value, maxValue, changeValue);
    }

    /// <summary>Shows an amount, and beside it the change if there is one.</summary>
    public void OnUpdate(int value, int maxValue, int changeValue)
    {
        (this.value, limit) = (value, maxValue);
        if (Math.Abs(changeValue) < LeastAnimated) shown = value;
        Write();
        if (changeValue != 0) change?.SetUp(changeValue);
        if (maxValue != CurrencyManager.NoLimit && value >= maxValue) countdown?.Hide();
    }

    /// <summary>Updates currencies that are items of the inventory, which has no event for changes.</summary>
    void UpdateFromInventory()
    {
        if (Kind.Balance is null && Kind.Amount is var now && now != value) OnUpdate(now, CurrencyManager.NoLimit, now - value);
    }

    void UpdateFromInventory(RewardPackage reward, Place place, Place adLocation) => UpdateFromInventory();

    /// <summary>Animates large changes. The speed depends on the remaining difference.</summary>
    public void Frame()
    {
        if (shown == value) return;
        var left = value - shown;
        shown += left / 8 + Math.Sign(left);
        Write();
    }

    void Write() => valueTmp.Text = limit == CurrencyManager.NoLimit ? GameUtility.Amount(shown) : $"{GameUtility.Amount(shown)}/{GameUtility.Amount(limit)}";

    /// <summary>Languages differ in their separators.</summary>
    void Write(LanguageKey language) => Write();

    /// <summary>Shows the countdown to the next point. Called when it begins.</summary>
    void OnRecharge(CurrencyKind currency)
    {
        if (currency == Kind) countdown?.SetUp();
    }

    // Clicks

    public void OnClickCoin() => OpenShop();
    public void OnClickGem() => OpenShop();
    public void OnClickEnergy() => OpenShop();

    /// <summary>Opens the place where the player can get more tickets, even while the shop is locked.</summary>
    public void OnClickTowerTicket() => FeatureRegistry.Buy(type);

    static bool IsShopOpen => DataManager.Instance.userSaveData.IsOpen(FunctionType.Shop);

    /// <summary>Opens the place where the player can get more. Does nothing while the shop is locked.</summary>
    void OpenShop()
    {
        if (IsShopOpen) FeatureRegistry.Buy(type);
    }

    /// <summary>Called by a click while the player cannot get more here: shows where the currency is found, unless the locked shop sells it.</summary>
    public void ShowPlaces()
    {
        if (!FeatureRegistry.CanBuy(type)) DirectPanel.Create(panel => panel.SetUp(ItemData.Of(Kind.Id)));
    }

    /// <summary>The shop can be unlocked while the counter is visible.</summary>
    void OnProfileUpdated(UserData user) => CheckIfMoreIsAvailable();

    /// <summary>Shows the plus sign and accepts clicks only if the player can get more.</summary>
    void CheckIfMoreIsAvailable()
    {
        var canBuy = FeatureRegistry.CanBuy(type) && (type is CurrencyType.towerTicket or CurrencyType.ticket || IsShopOpen);
        addSign?.Shown = canBuy;
        if (Get<Button>() is { } button) button.Clickable = button.Selectable = canBuy;
    }

    protected override void OnDisabled() => StopListening();

    void StopListening()
    {
        CurrencyManager.onUpdated -= OnUpdated;
        CurrencyManager.onRecharge -= OnRecharge;
        PurchaseHandler.onPaid -= UpdateFromInventory;
        RewardHandleController.onRewardClaimed -= UpdateFromInventory;
        LocalizationHandler.onLanguageChanged -= Write;
        if (DataManager.Instance is { isInit: true } data) data.userSaveData.onUpdated -= OnProfileUpdated;
    }
}
