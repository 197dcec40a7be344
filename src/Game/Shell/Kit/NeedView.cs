using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Items;
using Game.Core.Data.Localization;

namespace Game.Shell.Kit;

/// <summary>What some work needs of an item, and how much of it the player has; red if that is too little.</summary>
public sealed class NeedView : Component
{
    static readonly Engine.Drawing.Color Missing = Engine.Drawing.Color.Parse("#b3202f");

    public ItemView card = null!;
    public Label needText = null!, ownedText = null!;

    public void SetUp(IconInf item, int needed, int owned)
    {
        card.SetUp(item, needed);
        card.Look.Count = "";
        needText.Text = GameUtility.Amount(needed);
        ownedText.Text = string.Format(LocalizationHandler.GetText("Common/CountOf", "/{1}"), "", GameUtility.Amount(owned)).Trim();
        (needText.color, ownedText.color) = owned < needed ? (Missing, Missing) : (Palette.Ink, Palette.Ink2);
    }
}
