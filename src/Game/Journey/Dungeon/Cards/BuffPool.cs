using Engine;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Moves;

namespace Game.Journey.Dungeon.Cards;

/// <summary>
/// Draws what a run offers, by the cards' weights. No card comes twice in one offer; a held one comes a level higher.
/// Offers are smaller when fewer cards are left.
/// </summary>
public static class BuffPool
{
    /// <summary>The style that changes nothing; every choice of styles begins with it.</summary>
    public const int PlainStyle = 100;

    public const int MostLevel = 2;

    static BuffCollection Cards => SheetDataManager.Instance.buffCardCollectionData;

    /// <summary>Null for a card that does not exist any more.</summary>
    public static BuffCardSO? GetByID(int id) => Cards.dict.GetValueOrDefault(id);

    /// <summary>Cards for the old man, the side quests and the fountain.</summary>
    /// <param name="held">What the run holds.</param>
    public static List<BuffData> GetAvailableBuffs(int totalBuff, IReadOnlyList<BuffData> held) =>
        [.. Draw(totalBuff, Cards.collection.Where(card => IsOffered(card, held)), Weight(held)).Select(card => new BuffData(card, held.NextLevel(card)))];

    /// <summary>Cards that were offered before, as they would come now.</summary>
    public static List<BuffData> Again(IEnumerable<int> ids, IReadOnlyList<BuffData> held) =>
        [.. ids.Select(GetByID).OfType<BuffCardSO>().Where(card => held.NextLevel(card) <= MostLevel).Select(card => new BuffData(card, held.NextLevel(card)))];

    /// <summary>The plain style and others, for the beginning of a run.</summary>
    /// <param name="isForbidden">What the rules of the run leave out.</param>
    public static List<BuffData> GetAvailableStyles(int totalBuff, Predicate<BuffCardSO>? isForbidden = null)
    {
        var others = Cards.collection.Where(card => card.rarelity == CardRarelity.Style && card.id != PlainStyle && isForbidden?.Invoke(card) != true);
        return [.. Draw(totalBuff - 1, others, static card => card.weight).Prepend(Cards.Get(PlainStyle)).Select(static card => new BuffData(card, 0))];
    }

    /// <summary>Simple tools come more often to simple hands.</summary>
    static Func<BuffCardSO, int> Weight(IReadOnlyList<BuffData> held) => held.Any(static one => one.buffCard is CommonPlaySO)
        ? static card => card.weight > 0 && card.rarelity == CardRarelity.Common ? card.weight + CommonPlaySO.FurtherWeight : card.weight
        : static card => card.weight;

    static bool IsOffered(BuffCardSO card, IReadOnlyList<BuffData> held) =>
        card.rarelity != CardRarelity.Style
        && (card.NeededSkill is not { } skill || IsOpen(skill))
        && (!card.special || held.Any(static one => one.buffCard.buffType == BuffType.Bomb))
        && (card is not Melt_SO || held.Any(static one => one.buffCard is FireCard))
        && (card.HasLevels ? held.NextLevel(card) <= MostLevel : !held.Any(one => one.buffCard.id == card.id));

    static bool IsOpen(int skill) =>
        DataManager.Instance.userSaveData.level >= SheetDataManager.Instance.hunterMoves.Of(WeaponName.bow).listSkills[skill].unlockLevel;

    static IEnumerable<BuffCardSO> Draw(int count, IEnumerable<BuffCardSO> from, Func<BuffCardSO, int> weight)
    {
        var left = from.ToList();
        for (; count > 0 && left.Sum(weight) is > 0 and var sum; count--)
        {
            var place = Dice.Range(0, sum);
            var drawn = left.First(card => (place -= weight(card)) < 0);
            left.Remove(drawn);
            yield return drawn;
        }
    }
}
