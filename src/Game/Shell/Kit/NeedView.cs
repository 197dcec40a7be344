using Engine.Interface;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Items;

namespace Game.Shell.Kit;

/// <summary>Shows how much of an item the player has and how much is needed; red if it is too little.</summary>
public sealed class NeedView : Component
{
    public ItemView card = null!;
    public Label ownedText = null!, needText = null!;

    public void SetUp(IconInf item, int needed, int owned)
    {
        card.SetUp(item, needed);
        card.Look.Count = "";
        ownedText.Text = GameUtility.Amount(owned);
        ownedText.color = owned < needed ? Palette.Missing : Palette.Ink;
        needText.Text = $"/ {GameUtility.Amount(needed)}";
    }
}
