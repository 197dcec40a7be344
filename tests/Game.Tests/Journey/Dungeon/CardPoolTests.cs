/*
 * Tests which cards and styles a run may offer, how rerolls are paid for and how held cards
 * survive saving. The rules of the pool are checked by calling BuffPool directly, with an Arena to
 * provide the game's data. The reroll tests open the real panels in a PlayedGame and tap their
 * buttons, with the gifts taken and the gems set beforehand. CheckRerolls runs one such sequence
 * for both the card panel and the style panel.
 */
using Engine.Objects;
using Engine.Time;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Panels;
using Game.Tests.Fight;

namespace Game.Tests.Journey.Dungeon;

/// <summary>The cards that a dungeon run offers, drawn from the game's own cards.</summary>
public sealed class CardPoolTests
{
    const int AllSkills = 8;   // the account level that unlocks all skills

    static BuffData Card(int id, int level = 0) => new(BuffPool.GetByID(id)!, level);

    [Fact]
    public void Offers_have_no_duplicates_raise_held_cards_and_end_when_all_are_complete()
    {
        using var arena = new Arena();
        // Cards for locked skills are not offered, so a lower level would make the count of held
        // cards fall short at the end.
        DataManager.Instance.userSaveData.level = AllSkills;
        List<BuffData> held = [];
        var offers = 0;

        // Takes the first card of each offer until none is left, which walks through the whole
        // pool.
        while (BuffPool.GetAvailableBuffs(4, held) is { Count: > 0 } offer)
        {
            Assert.Equal(offer.Count, offer.Select(static one => one.buffCard.id).Distinct().Count());
            // A card held at level 1 must come at level 2. For an unknown card Find gives null,
            // null + 1 stays null, and the expected level is 0.
            Assert.All(offer, one => Assert.Equal(held.Find(known => known.buffCard.id == one.buffCard.id)?.buffLevel + 1 ?? 0, one.buffLevel));
            Assert.All(offer, static one => Assert.NotEqual(CardRarelity.Style, one.buffCard.rarelity));
            held.Take(offer[0]);
            offers++;
        }

        var cards = SheetDataManager.Instance.buffCardCollectionData.collection;
        Assert.Equal(cards.Count(static card => card is { weight: > 0, rarelity: not CardRarelity.Style }), held.Count);
        // Levels start at 0, so a card at level 2 has used up three offers.
        Assert.Equal(held.Sum(static one => one.buffLevel + 1), offers);
        // A bonus of 0 at the first level marks a card without levels, which is complete as soon
        // as it is held.
        Assert.All(held, static one => Assert.Equal(one.buffCard.GetBonus(0) == 0 ? 0 : BuffPool.MaxLevel, one.buffLevel));
    }

    [Fact]
    public void Bomb_box_is_offered_only_with_another_bomb_card()
    {
        using var arena = new Arena();
        // Relies on 40 being enough to cover the allowed cards; with a smaller request the draw
        // would decide whether one is present.
        bool Comes(int id, params BuffData[] held) => BuffPool.GetAvailableBuffs(40, held).Exists(one => one.buffCard.id == id);

        Assert.False(Comes(28));
        Assert.True(Comes(28, Card(8)));
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(4, true)]
    public void Card_for_a_skill_is_offered_once_the_skill_is_unlocked(int level, bool comes)
    {
        using var arena = new Arena();
        DataManager.Instance.userSaveData.level = level;
        Assert.Equal(comes, BuffPool.GetAvailableBuffs(40, []).Exists(static one => one.buffCard.id == 19));
    }

    [Fact]
    public void First_offered_style_is_the_plain_one()
    {
        using var arena = new Arena();

        var styles = BuffPool.GetAvailableStyles(4);

        Assert.Equal(BuffPool.PlainStyle, styles[0].buffCard.id);
        Assert.Equal(4, styles.Select(static one => one.buffCard.id).Distinct().Count());
        Assert.All(styles, static one => Assert.Equal(CardRarelity.Style, one.buffCard.rarelity));
    }

    [Fact]
    public void Card_rerolls_are_free_at_first_and_quick_taps_spend_no_gems() => CheckRerolls<BuffSelectPanel>();

    [Fact]
    public void Style_rerolls_are_free_at_first_and_quick_taps_spend_no_gems() => CheckRerolls<StyleSelectPanel>();

    /// <summary>
    /// Three free rerolls exist. With one taken, the taps use the other two and then pay nothing;
    /// with three taken, the first tap pays 10 gems and the other nine pay nothing.
    /// </summary>
    [Theory]
    [InlineData(1, 100)]   // two free ones are left
    [InlineData(3, 90)]
    public void Calm_taps_use_all_free_rerolls_but_pay_gems_only_once(int taken, int gems)
    {
        using var village = new PlayedGame();
        var (gifts, wallet) = (DataManager.Instance.userProgressSaveData.giftsTaken, DataManager.Instance.fullSavePackage.currency);
        (gifts["DungeonReroll"], wallet.gem) = (taken, 100);
        BuffSelectPanel.Create(static panel => panel.SetUp(1, 4, static _ => { }));
        village.Run(1);
        // The pixel is found once, and the taps on it also use up gifts, because the free button
        // appears in the same place.
        var button = PlayedGame.PixelOf(BuffSelectPanel.Instance!.rerollGem.Object);
        for (var tap = 0; tap < 10; tap++)
        {
            village.Tap(button);
            village.Run(0.4);
        }
        Assert.Equal((3, gems), (gifts["DungeonReroll"], wallet.gem));
    }

    static void CheckRerolls<T>() where T : CardOffer<T>
    {
        using var village = new PlayedGame();
        var wallet = DataManager.Instance.fullSavePackage.currency;
        wallet.gem = 100;
        DataManager.Instance.userProgressSaveData.giftsTaken["DungeonReroll"] = 1;   // two are left
        SinglePanel<T>.Create(static panel => panel.SetUp(1, 4, static _ => { }));
        village.Run(1);
        var table = SinglePanel<T>.Instance!;
        Assert.Equal((true, false, "2 left"), (table.rerollGift.Object.Shown, table.rerollGem.Object.Shown, table.rerollsLeft.Text));

        // Five taps 0.2 seconds apart count as one reroll. A second of rest is needed before the
        // next is accepted.
        TapQuickly(table.rerollGift);
        Assert.Equal((true, "1 left"), (table.rerollGift.Object.Shown, table.rerollsLeft.Text));   // many quick taps use one
        village.Run(1);
        TapQuickly(table.rerollGift);
        TapQuickly(table.rerollGem);
        // Five taps take two seconds in all and still pay nothing, so it is the rest between taps
        // that matters and not the time since the last free reroll.
        TapRepeatedly(table.rerollGem, pause: 0.4);   // also if the player taps calmly
        Assert.Equal((false, true, "1 left", 100), (table.rerollGift.Object.Shown, table.rerollGem.Object.Shown, table.rerollsLeft.Text, wallet.gem));

        village.Run(1);
        // After a full second without taps the same button does charge its 10 gems.
        village.Tap(table.rerollGem.Object);
        Assert.Equal((false, 90), (table.rerollsLeft.Object.Shown, wallet.gem));

        void TapQuickly(Component button) => TapRepeatedly(button, pause: 0.2);

        void TapRepeatedly(Component button, double pause)
        {
            for (var tap = 0; tap < 5; tap++)
            {
                // The place is looked up anew for each tap.
                village.Tap(PlayedGame.PixelOf(button.Object));
                village.Run(pause);
            }
        }
    }

    [Fact]
    public void Free_rerolls_return_at_seven_while_cards_are_offered()
    {
        using var village = new PlayedGame();
        DataManager.Instance.userProgressSaveData.giftsTaken["DungeonReroll"] = 3;
        BuffSelectPanel.Create(static panel => panel.SetUp(1, 4, static _ => { }));
        village.Run(1);
        var table = BuffSelectPanel.Instance!;
        Assert.Equal((false, true), (table.rerollGift.Object.Shown, table.rerollGem.Object.Shown));

        var seven = Clock.Today.Date.AddDays(1).AddHours(7);
        // The calendar jumps to seven the next morning while the panel is open, so the panel
        // itself has to notice that the gifts are back.
        Clock.Calendar = () => seven;
        village.Run(1);
        Assert.Equal((true, false), (table.rerollGift.Object.Shown, table.rerollGem.Object.Shown));
    }

    [Fact]
    public void Saved_cards_are_restored_without_those_that_no_longer_exist()
    {
        using var arena = new Arena();
        List<BuffData> held = [Card(3, 2), Card(110)];
        // The two cards differ in level and in this flag, so a value lost or mixed up on the way
        // through the save would show.
        held[1].isUsed = true;

        var saved = held.ToSave();
        // No card has the id 999. It is put first to show that dropping it leaves the order of the
        // others intact.
        var back = HeldCards.FromSave([new(999, 0, false), .. saved]);

        Assert.Equal([(3, 2, false), (110, 0, true)], back.Select(static one => (one.buffCard.id, one.buffLevel, one.isUsed)));
    }
}
