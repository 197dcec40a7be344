using Engine;
using Game.Core.Data;
using Game.Core.Registry;
using Game.Fight.Hunters.Moves;

namespace Game.Journey.Dungeon.Cards;

/// <summary>
/// Chooses the cards that a run offers, at random by weight. No card appears twice in an offer, and a held card is offered a
/// level higher. Offers get smaller when few cards are left.
/// </summary>
public static class BuffPool
{
    /// <summary>The id of the style that changes nothing. Every choice of styles begins with it.</summary>
    public const int PlainStyle = 100;

    /// <summary>The highest level of a card, counted from 0.</summary>
    public const int MaxLevel = 2;

    static BuffCollection Cards => SheetDataManager.Instance.buffCardCollectionData;

    /// <summary>The card with an id; null if it does not exist any more.</summary>
    public static BuffCardSO? GetByID(int id) => Cards.dict.GetValueOrDefault(id);

    /// <summary>Random cards for the old man, side quests and fountains; fewer if not enough are left.</summary>
    /// <param name="held">The cards held in this run.</param>
    public static List<BuffData> GetAvailableBuffs(int totalBuff, IReadOnlyList<BuffData> held) =>
        [.. Draw(totalBuff, Cards.collection.Where(card => IsOffered(card, held)), WeightFunction(held))
            .Select(card => new BuffData(card, held.NextLevel(card)))];

    /// <summary>
    /// Restores a saved offer, a level above the cards already held. Omits cards that cannot rise or do not exist any more.
    /// </summary>
    public static List<BuffData> Restore(IEnumerable<int> ids, IReadOnlyList<BuffData> held) =>
        [.. ids.Select(GetByID).OfType<BuffCardSO>().Where(card => held.NextLevel(card) <= MaxLevel).Select(card => new BuffData(card, held.NextLevel(card)))];

    /// <summary>Random styles for the start of a run, with the plain one first.</summary>
    /// <param name="totalBuff">The number of styles, including the plain one.</param>
    /// <param name="isForbidden">Returns true for styles that contradict the run's challenge rules.</param>
    public static List<BuffData> GetAvailableStyles(int totalBuff, Predicate<BuffCardSO>? isForbidden = null)
    {
        var others = Cards.collection.Where(card => card.rarelity == CardRarelity.Style && card.id != PlainStyle && isForbidden?.Invoke(card) != true);
        return [.. Draw(totalBuff - 1, others, static card => card.weight).Prepend(Cards.Get(PlainStyle)).Select(static card => new BuffData(card, 0))];
    }

    /// <summary>
    /// Returns the function that gives each card's weight in a draw. With the style CommonPlay, common cards weigh more.
    /// </summary>
    static Func<BuffCardSO, int> WeightFunction(IReadOnlyList<BuffData> held) => held.Any(static one => one.buffCard is CommonPlaySO)
        ? static card => card.weight > 0 && card.rarelity == CardRarelity.Common ? card.weight + CommonPlaySO.ExtraCommonWeight : card.weight
        : static card => card.weight;

    /// <summary>
    /// The card can be offered: its skill is unlocked, the cards that it needs are held, and it can still be taken or rise.
    /// </summary>
    static bool IsOffered(BuffCardSO card, IReadOnlyList<BuffData> held) =>
        card.rarelity != CardRarelity.Style
        && (card.NeededSkill is not { } skill || IsSkillUnlocked(skill))
        && (!card.special || held.Any(static one => one.buffCard.buffType == BuffType.Bomb))
        && (card is not Melt_SO || held.Any(static one => one.buffCard is FireCard))
        && (card.HasLevels ? held.NextLevel(card) <= MaxLevel : !held.Any(one => one.buffCard.id == card.id));

    /// <summary>Rovo's skill with that index is unlocked.</summary>
    static bool IsSkillUnlocked(int skill) =>
        DataManager.Instance.userSaveData.level >= SheetDataManager.Instance.hunterMoves.Of(WeaponName.bow).listSkills[skill].unlockLevel;

    /// <summary>Draws cards at random by weight, none twice. Fewer if not enough are left.</summary>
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
