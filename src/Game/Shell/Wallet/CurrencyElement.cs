using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;
using Game.Core.Registry;
using Game.Shell.Features;

namespace Game.Shell.Wallet;

/// <summary>
/// One balance of the wallet on a screen. It follows every change, shows by how much, and leads to where more can be
/// had.
/// </summary>
public sealed class CurrencyElement : Component, IFrame
{
    const int NoLimit = -1;
    const int Counts = 20;   // smaller changes are shown at once

    public CurrencyType type;
    public Label valueTmp = null!;

    /// <summary>The sign that more can be had; seen as long as that is true.</summary>
    public GameObject? addSign;

    int value, shown, limit = NoLimit;
    CurrencyAddPopUp? change;
    EnergyTimeRestorePopUp? countdown;

    static Currency Balance => DataManager.Instance.currency;

    protected override void OnEnabled()
    {
        if (DataManager.Instance is { isInit: true }) Init();
    }

    public void Init()
    {
        change ??= Object.AllBelow<CurrencyAddPopUp>(includeHidden: true).FirstOrDefault();
        countdown ??= Object.AllBelow<EnergyTimeRestorePopUp>(includeHidden: true).FirstOrDefault();
        StopListening();
        ShowWhetherMoreCanBeHad();
        countdown?.Hide();
        switch (type)
        {
            case CurrencyType.energy:
                CurrencyManager.onEnergyUpdated += OnUpdate;
                CurrencyManager.onEnergyRecharge += OnRecharge;
                ShowLimited(Balance.energy, Balance.limitEnergy);
                break;
            case CurrencyType.towerTicket:
                CurrencyManager.onTicketUpdated += OnUpdate;
                CurrencyManager.onTicketRecharge += OnRecharge;
                ShowLimited(Balance.towerTicket, Balance.limitTowerTicket);
                break;
            case CurrencyType.coin:
                CurrencyManager.onCoinUpdated += OnUpdate;
                OnUpdate(Balance.coin, NoLimit, 0);
                break;
            case CurrencyType.gem:
                CurrencyManager.onGemUpdated += OnUpdate;
                OnUpdate(Balance.gem, NoLimit, 0);
                break;
            case CurrencyType.normalWish:
                CurrencyManager.onNormalWishUpdated += OnUpdate;
                OnUpdate(Balance.normalWish, NoLimit, 0);
                break;
            case CurrencyType.legendWish:
                CurrencyManager.onLegendaryWishUpdated += OnUpdate;
                OnUpdate(Balance.legendWish, NoLimit, 0);
                break;
            case CurrencyType.candy or CurrencyType.xmasCandy or CurrencyType.ticket:
                PurchaseHandler.onPaid += ReadBag;
                RewardHandleController.onRewardClaimed += ReadBag;
                OnUpdate(PurchaseHandler.BalanceOf(type), NoLimit, 0);
                break;
        }
        change?.Deactive();
    }

    void ShowLimited(int value, int limit)
    {
        OnUpdate(value, limit, 0);
        if (value < limit) OnRecharge();
    }

    public void OnUpdate(int value, int maxValue, int changeValue)
    {
        (this.value, limit) = (value, maxValue);
        if (Math.Abs(changeValue) < Counts) shown = value;
        Write();
        if (changeValue != 0) change?.SetUp(changeValue);
        if (maxValue != NoLimit && value >= maxValue) countdown?.Hide();
    }

    /// <summary>Some currencies lie in the bag, which tells nobody about its changes.</summary>
    void ReadBag()
    {
        if (PurchaseHandler.BalanceOf(type) is var now && now != value) OnUpdate(now, NoLimit, now - value);
    }

    void ReadBag(RewardPackage reward, Place place, Place adLocation) => ReadBag();

    /// <summary>Large changes are counted through, faster and faster the more is left.</summary>
    public void Frame()
    {
        if (shown == value) return;
        var left = value - shown;
        shown += left / 8 + Math.Sign(left);
        Write();
    }

    void Write() => valueTmp.Text = limit == NoLimit ? GameUtility.Amount(shown) : $"{GameUtility.Amount(shown)}/{GameUtility.Amount(limit)}";

    public void OnRecharge() => countdown?.SetUp();

    // Taps

    public void OnClickCoin() => OpenShop();
    public void OnClickGem() => OpenShop();
    public void OnClickEnergy() => OpenShop();
    public void OnClickTowerTicket() => FeatureBook.Buy(type);

    static bool IsShopOpen => DataManager.Instance.userSaveData.isFunctionUnlocked[(int)FunctionType.Shop];

    void OpenShop()
    {
        if (IsShopOpen) FeatureBook.Buy(type);
    }

    void ShowWhetherMoreCanBeHad()
    {
        var canBuy = FeatureBook.CanBuy(type) && (type is CurrencyType.towerTicket or CurrencyType.ticket || IsShopOpen);
        addSign?.Shown = canBuy;
        if (Get<Button>() is { } button) button.Clickable = button.Selectable = canBuy;
    }

    protected override void OnDisabled() => StopListening();

    void StopListening()
    {
        CurrencyManager.onEnergyUpdated -= OnUpdate;
        CurrencyManager.onCoinUpdated -= OnUpdate;
        CurrencyManager.onGemUpdated -= OnUpdate;
        CurrencyManager.onNormalWishUpdated -= OnUpdate;
        CurrencyManager.onLegendaryWishUpdated -= OnUpdate;
        CurrencyManager.onTicketUpdated -= OnUpdate;
        CurrencyManager.onEnergyRecharge -= OnRecharge;
        CurrencyManager.onTicketRecharge -= OnRecharge;
        PurchaseHandler.onPaid -= ReadBag;
        RewardHandleController.onRewardClaimed -= ReadBag;
    }
}
