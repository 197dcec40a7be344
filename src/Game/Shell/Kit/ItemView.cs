using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Rewards;

namespace Game.Shell.Kit;

/// <summary>
/// The card of an item of any kind, such as equipment, a reward or a price. A click shows details, the tooltip its name.
/// <see cref="Look"/> holds the card's marks.
/// </summary>
public sealed class ItemView : Component, ICell, IHasTooltip
{
    CardLook? look;

    /// <summary>The card can be clicked even without an item, to choose one.</summary>
    public bool isSlotClickable;

    /// <summary>Shows a tooltip. Off where the name is written beside the card.</summary>
    public bool hasTooltip = true;

    /// <summary>The text key of an empty slot's tooltip.</summary>
    [NamesText] public string emptyKey = "";

    /// <summary>A card with an item can be clicked. Off where its details are visible already.</summary>
    public bool showsDetails = true;

    /// <summary>Called for a click, instead of showing details.</summary>
    public Action<ItemView>? onClick;

    public IconInf? Item { get; private set; }

    /// <summary>The displayed amount; 1 for equipment that the player owns.</summary>
    public int Amount { get; private set; }

    public CardLook Look => look ??= Get<CardLook>()!;

    /// <summary>Shows an item that the player owns: equipment with its level, others with their amount. Null shows an empty slot.</summary>
    public void SetUp(IconInf? item)
    {
        if (item is not Equipment piece) SetUp(item, item?.amount ?? 0);
        else Fill(piece, 1, "", $"+{piece.level}");
    }

    /// <summary>Shows an item with a certain amount, such as a reward or price. Null shows an empty slot.</summary>
    public void SetUp(IconInf? item, int amount) => Fill(item, amount, item == null ? "" : GameUtility.Amount(amount), "");

    void Fill(IconInf? item, int amount, string count, string level)
    {
        (Item, Amount) = (item, amount);
        Look.Quality = item == null ? "" : ((EquipRank)item.GetRankID()).ToString();
        Look.Icon = item?.Picture;
        (Look.Count, Look.Level) = (count, level);
        CheckButton();
    }

    void ICell.Clear()
    {
        SetUp(null);
        (Look.IsNew, Look.Selected, Look.Locked, Look.Claimed, Look.Gain, Look.WornBy) = (false, false, false, false, 0, -1);
    }

    bool ICell.Chosen { set => Look.Selected = value; }

    protected override void OnEnabled() => CheckButton();

    /// <summary>Switches the button off if the card cannot be clicked. Clicks then go through to what is behind it.</summary>
    void CheckButton() => Get<Button>()?.IsOn = showsDetails && Item != null || isSlotClickable;

    /// <summary>Called by a click on the card. Runs <see cref="onClick"/> if it is set, else shows details.</summary>
    public void Open()
    {
        if (onClick != null) onClick(this);
        else if (Item != null) ItemDetails.Of(Item.GetItem())?.Invoke(Item.GetItem(), Amount);
    }

    /// <summary>The item's name, or the text for an empty slot if there is one.</summary>
    string? IHasTooltip.Tooltip
    {
        get
        {
            if (!hasTooltip) return null;
            if (Item != null) return NameOf(Item);
            return emptyKey.Length > 0 ? LocalizationHandler.GetText(emptyKey) : null;
        }
    }

    /// <summary>The name with the set, if the item belongs to one: "Helmet · Inferno".</summary>
    public static string NameOf(IconInf item)
    {
        var name = ItemDetails.NameOf(item.GetItem());
        if (item.GetTypeID() is not (1 or 3) || item is Equipment { setName: SetEffect.none }) return name;
        var set = LocalizationHandler.GetText($"Common/Set/{(SetEffect)(item.GetSetID() + 1)}");
        return string.Format(LocalizationHandler.GetText("Common/NameAndSet", "{0}"), name, set);
    }

    /// <summary>The number of the hunter who wears a piece; -1 if it is not worn.</summary>
    public static int WearerOf(Equipment piece) =>
        piece.uniqueId == null ? -1 : DataManager.Instance.cis.listCharacter.FindIndex(hunter => hunter?.listEquips.Contains(piece.uniqueId) == true);
}
