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
/// An item on its card, whatever it is: a piece of equipment, a reward, a material, a price. A click tells more about it,
/// the pointer names it. What else is known of it goes to <see cref="Look"/>.
/// </summary>
public sealed class ItemView : Component, ICell, INamed
{
    CardLook? look;

    /// <summary>A place that waits for an item: it can be pressed while it is empty.</summary>
    public bool asks;

    /// <summary>The pointer names it; off where its name can be read anyway.</summary>
    public bool named = true;

    /// <summary>The key of what the pointer says of an empty place.</summary>
    [NamesText] public string emptyKey = "";

    /// <summary>Off where everything about it is on show already.</summary>
    public bool opens = true;

    /// <summary>What a click does in place of telling more.</summary>
    public Action<ItemView>? onClick;

    public IconInf? Item { get; private set; }
    public int Amount { get; private set; }

    public CardLook Look => look ??= Get<CardLook>()!;

    /// <summary>An item that the player owns: equipment shows its level, all others how many there are. None leaves an empty slot.</summary>
    public void SetUp(IconInf? item)
    {
        if (item is not Equipment piece) SetUp(item, item?.amount ?? 0);
        else Fill(piece, 1, "", $"+{piece.level}");
    }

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

    /// <summary>Without an item there is nothing to press, and what lies behind the card gets the tap.</summary>
    void CheckButton() => Get<Button>()?.IsOn = opens && Item != null || asks;

    /// <summary>The click.</summary>
    public void Open()
    {
        if (onClick != null) onClick(this);
        else if (Item != null) ItemDetails.Of(Item.GetItem())?.Invoke(Item.GetItem(), Amount);
    }

    string? INamed.Name => !named ? null : Item != null ? NameOf(Item) : emptyKey.Length > 0 ? LocalizationHandler.GetText(emptyKey) : null;

    /// <summary>With its quality and set, as far as it has them: "Helmet · Inferno".</summary>
    public static string NameOf(IconInf item)
    {
        var name = ItemDetails.NameOf(item.GetItem());
        if (item.GetTypeID() is not (1 or 3) || item is Equipment { setName: SetEffect.none }) return name;
        var set = LocalizationHandler.GetText($"Common/Set/{(SetEffect)(item.GetSetID() + 1)}");
        return string.Format(LocalizationHandler.GetText("Common/NameAndSet", "{0}"), name, set);
    }

    /// <summary>The number of the hunter who wears a piece, for <see cref="CardLook.WornBy"/>; -1 if nobody does.</summary>
    public static int WearerOf(Equipment piece) =>
        piece.uniqueId == null ? -1 : DataManager.Instance.cis.listCharacter.FindIndex(hunter => hunter?.listEquips.Contains(piece.uniqueId) == true);
}
