using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Game.Core.Data;

namespace Game.Shell.Kit;

/// <summary>Shows rewards as a row of small cards.</summary>
public sealed class RewardStripView : Component
{
    readonly List<ItemView> cards = [];

    /// <param name="isClaimed">Makes the cards pale.</param>
    public void SetUp(IReadOnlyList<RewardPackage> lines, bool isClaimed = false)
    {
        while (cards.Count < lines.Count)
        {
            var card = Assets.CopyHidden(Assets.Template("ItemCard"), Object);
            ((Rect)card.Placement!).Size = new System.Numerics.Vector2(((Rect)Object.Placement!).Height);
            cards.Add(card.Get<ItemView>()!);
        }
        for (var i = 0; i < cards.Count; i++)
        {
            if (i < lines.Count) cards[i].SetUp(lines[i].item, lines[i].amount);
            cards[i].Object.Shown = i < lines.Count;
        }
        (Get<FadeGroup>() ?? Object.Add<FadeGroup>()).alpha = isClaimed ? 0.5f : 1;
    }

    /// <summary>Lets the rewards fly to their counters. Only an animation: it grants nothing.</summary>
    public void FlyToCounters()
    {
        foreach (var card in cards)
            if (card is { Object.IsActive: true, Item: ItemData item }) FlyingPictures.Send(new RewardPackage(item, card.Amount), card.Object);
    }
}
