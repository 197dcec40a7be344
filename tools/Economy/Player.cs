using Game.Core.Data;
using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.DungeonModes;
using static Economy.Bundle;

namespace Economy;

/// <summary>What a player does per day.</summary>
/// <param name="Minutes">Minutes of fights.</param>
/// <param name="Watches">How often the player collects the rewards of the forest watch.</param>
/// <param name="Quests">Finished daily quests of the clan.</param>
/// <param name="Challenges">Finished challenge quests of the clan.</param>
readonly record struct Habits(int Minutes, int Watches, int Quests, int Challenges);

/// <summary>
/// Simulates a player who plays every day: takes all gifts, tries new places first, then the tower, raids and old levels,
/// and spends everything on wishes, skills and equipment. Uses averages, without festivals and bought packs.
/// </summary>
sealed class Player
{
    const double MinutesPerLevel = 3;   // of the campaign
    const double MinutesPerRun = 16;   // of a dungeon
    const double MinutesPerFloor = 1;   // of a tower

    // How much easier or harder a fight is. The first two are fitted to results of tools/Trials.
    const double DungeonHelp = 9;   // divides the danger of a dungeon run, for its fountains, a revive and the cards
    const double LevelHelp = 3;   // divides the danger of a level, for the pauses between its fights, and its terrain
    const double TierFactor = 1.3;   // multiplies the danger of a run in a challenge tier, for its rules
    const double LowestChance = 0.6;   // the player skips fights with a lower chance to win

    const int TopRank = EquipmentDataSO.Ranks;
    const int Pieces = 12;   // of equipment on both hunters together

    static readonly Spreadsheets tables = GameConfigPackage.Read(SheetDataManager.PackageFile);
    static readonly Place[] campaign = Places.Campaign(), tower = Places.Tower();
    static readonly Place[][] dungeons = Places.Dungeons();

    static readonly string[] skillNames = ["skill 1", "skill 2", "ultimate"];   // as in the headings of their prices

    readonly Habits habits;
    readonly Bundle bag = [];   // everything that the player has now
    readonly double[] scrolls = new double[7];   // katana, bow, helmet ... boots; a better scroll counts as the Common ones it is worth
    double passExperience;   // since the last level of the pass
    int passLevels;   // reached so far, in all seasons
    int fundTiers;   // reached so far, in both growth funds

    /// <summary>Rank and level of katana, bow, both helmets, both armours and so on. Rank 0: not crafted yet.</summary>
    readonly (int Rank, int Level)[] gear = [.. Enumerable.Range(0, Pieces).Select(static piece => (piece < 2 ? 1 : 0, 1))];
    readonly int[] skills = [1, 0, 0, 1, 0, 0];   // levels of Zeduz' three skills, then of Rovo's

    public Player(Habits habits)
    {
        this.habits = habits;
        // Gifts of the lessons
        Gain("first time", new() { [Coins] = 21000, [Wood] = 30, [Steel] = 20, [Gold] = 5, [Stones] = 30, [Wishes] = 1, [LegendWishes] = 1 });
    }

    public int Level { get; private set; } = 1;   // of the account

    /// <summary>The hunter rank, from 0.</summary>
    public int Rank { get; private set; }
    public int LevelsWon { get; private set; }   // of the campaign
    public int DungeonsCleared { get; private set; }
    public int TiersCleared { get; private set; }   // of all dungeons
    public int Floor { get; private set; }   // of the tower, in this season
    public int HighestFloor { get; private set; }   // of the tower, in all seasons

    /// <summary>The average level of all skills.</summary>
    public double Skill => skills.Average();

    /// <summary>The median of all equipment.</summary>
    public (int Rank, int Level) MiddlePiece => gear.Order().ElementAt(Pieces / 2);

    /// <summary>How much of an item the player has now.</summary>
    public double this[string item] => bag[item];

    /// <summary>The name of the next campaign level; "won" after the last one.</summary>
    public string NextLevel => LevelsWon < campaign.Length ? campaign[LevelsWon].Name : "won";

    /// <summary>Everything earned and, as negative numbers, spent so far, by source and item.</summary>
    public Dictionary<(string Source, string Item), double> Flow { get; } = [];

    /// <summary>Zeduz' strength with the current equipment.</summary>
    public Strength CurrentStrength() => Strength.Of(Level, [.. gear.Where(static (_, piece) => piece % 2 == 0)], Skill);

    // Chances to win

    /// <summary>The chance to win, from 0 to 1, for a fight with this <see cref="Place.Danger"/>.</summary>
    static double Chance(double danger) => 1 / (1 + Math.Pow(danger / 8, 2));
    public static double ChanceIn(string level, in Strength strength) => ChanceIn(Array.Find(campaign, one => one.Name == level)!, strength);
    static double ChanceIn(Place level, in Strength strength) => Chance(level.Danger(strength) / LevelHelp);
    public static double ChanceOnFloor(int floor, in Strength strength) => Chance(tower[floor - 1].Danger(strength));

    /// <param name="tier">The challenge tier, 0 to 2, or -1 for the normal dungeon.</param>
    public static double ChanceOfRun(int dungeon, Strength strength, int tier = -1)
    {
        var more = tier < 0 ? 0 : SheetDataManager.Instance.challengeDungeonDataSO.GetMonsterIncreaseLevel(dungeon, tier);
        return Chance((tier < 0 ? 1 : TierFactor) / DungeonHelp * dungeons[dungeon].Sum(stage => stage.Danger(strength, more)));
    }

    // Income and expenses

    /// <summary>The value of a scroll in Common ones, which have rank 1.</summary>
    static double ScrollValue(int rank) => Math.Pow(3, rank - 1);   // three scrolls make one of the next rank

    /// <summary>The average value of a wish, in Common scrolls.</summary>
    static double WishValue(string wish) =>
        tables.Rows("dataGameConfig/wishes").First(row => row["wish"] == wish) is var rates
            ? Enumerable.Range(1, 4).Sum(rank => rates.IsBlank(rank) ? 0 : rates.Int(rank) / 100.0 * ScrollValue(rank)) : 0;

    /// <summary>Adds an income, or a negative expense, to <see cref="Flow"/>.</summary>
    void Record(string source, string item, double amount) => Flow[(source, item)] = Flow.GetValueOrDefault((source, item)) + amount;

    /// <summary>Adds scrolls worth this many Common ones: of one kind, or of all kinds, as often as wishes draw them.</summary>
    /// <param name="kind">The index in <see cref="scrolls"/>; -1 for all kinds.</param>
    void AddScrolls(string source, double value, int kind = -1)
    {
        for (var i = 0; i < scrolls.Length; i++)
            scrolls[i] += value * (kind == i ? 1 : kind >= 0 ? 0 : i < 2 ? 1 / 12.0 : 1 / 6.0);   // one of six wishes draws a weapon
        Record(source, "scrolls", value);
    }

    /// <summary>Adds rewards. Wishes and equipment count as scrolls, and enough experience raises the level.</summary>
    void Gain(string source, Bundle rewards, double factor = 1)
    {
        foreach (var (item, one) in rewards)
        {
            var extra = item == Experience && source is "dungeons" or "raids" ? Row("dataGameConfig/bonus-exp", Rank).Int("extra experience %") : 0;
            var amount = one * factor * (1 + extra / 100.0);
            bag[item] += amount;
            Record(source, item, amount);
            if (item == Wishes) AddScrolls(source, WishValue("wish") * amount);
            else if (item.Length < 8) continue;
            else if (item.StartsWith("08")) AddScrolls(source, ScrollValue(4) * amount);
            else if (item.StartsWith("03")) AddScrolls(source, ScrollValue(int.Parse(item[4..6]) + 1) * amount, int.Parse(item[6..]) + 2);
            else if (item.StartsWith("02")) AddScrolls(source, ScrollValue(int.Parse(item[4..6]) + 1) * amount, int.Parse(item[6..]) / 3);
        }
        while (Level < UserData.HighestLevel && UserData.GetRequireExp(Level) is var need && bag[Experience] >= need)
        {
            bag[Experience] -= need;
            Level++;
        }
    }

    /// <summary>Returns false, and takes nothing, if the player cannot afford the price.</summary>
    bool Pay(string sink, Bundle price)
    {
        if (price.Any(one => bag[one.Key] < one.Value)) return false;
        foreach (var (item, amount) in price)
        {
            bag[item] -= amount;
            Record(sink, item, -amount);
        }
        return true;
    }

    /// <param name="row">Counted from 0, without the headings.</param>
    static RowData Row(string tab, int row) => tables.Tab(tab)[row + 1];

    // A day

    public void PlayDay(int day)
    {
        TakeGifts(day);
        Fight(day);
        Spend();
    }

    /// <summary>Raises the hunter rank, refills energy, and collects everything that needs no fight.</summary>
    void TakeGifts(int day)
    {
        while (Rank + 1 < tables.Tab("dataDiduzaClan/ranks").Count - 1 && Row("dataDiduzaClan/ranks", Rank + 1) is var next
            && bag[Honour] >= next.Int("honour") && Level >= next.Int("level"))
            Rank++;
        bag[Energy] = Math.Max(100, bag[Energy]);   // energy refills overnight
        Gain("clan", new(Row("dataDiduzaClan/ranks", Rank).Rewards("item 1")));
        var quests = tables.Rows("dataDiduzaClan/daily-rewards").Take(habits.Quests);
        foreach (var row in quests.Concat(tables.Rows("dataDiduzaClan/challenge-rewards").Take(habits.Challenges)))
            Gain("clan", new(row.Rewards("item 1")));

        var today = (day - 1) % 30;
        if (today < 28) Gain("gifts", new([Row("dataDailyGift/days", today).Reward("item")]));
        if (today is 6 or 13 or 20 or 27) Gain("gifts", new([Row("dataDailyGift/streaks", today / 7).Reward("item")]));
        Gain("gifts", new(Row("dataShop/hot-daily", 0).Rewards("item 1")), 3);
        var wishes = Row("dataGameConfig/wish-prices", 0);
        Gain("gifts", new()
        {
            [Wishes] = wishes.Int("free wishes a day"), [LegendWishes] = wishes.Int("free legend wishes in three days") / 3.0,
            [ReforgingStones] = 1 / 7.0,
        });
        foreach (var field in tables.Rows("dataChallengeDungeon/wheel"))
            Gain("gifts", new([field.Reward("item")]), field.Int("chance %") / 100.0 / Row("dataChallengeDungeon/wheel", 0).Int("days between free spins"));
        foreach (var option in ((string[])["gems", "enhancement stones"]).Take(habits.Watches))
            Gain("watch", new() { [option == "gems" ? Gems : Stones] = 2 * Row("dataGameConfig/idle-amounts", Rank).Int(option) });

        passExperience += 36 * habits.Quests;
        for (; passLevels < 90 && Row("dataBattlePass/free-rewards", passLevels % 30) is var level && passExperience >= level.Int("experience"); passLevels++)
        {
            var column = level.Column($"season {passLevels / 30 + 1}");
            passExperience -= level.Int("experience");
            Gain("pass", new(level[column].Split(',').Zip(level[column + 1].Split(','), static (item, amount) => new RewardInfo(item, int.Parse(amount)))));
        }
        var funds = tables.Rows("dataShop/fund-1").Concat(tables.Rows("dataShop/fund-2")).ToList();
        for (; fundTiers < funds.Count && Level >= funds[fundTiers].Int("account level"); fundTiers++)
            Gain("first time", new([funds[fundTiers].Reward("free item")]));
    }

    /// <summary>Plays new places first, then the tower, then raids, and old levels in the remaining time.</summary>
    void Fight(int day)
    {
        double left = habits.Minutes;
        while (LevelsWon < campaign.Length && ChanceIn(campaign[LevelsWon], CurrentStrength()) is > LowestChance and var wins
            && left >= MinutesPerLevel / wins && Pay("energy", new() { [Energy] = 5 / wins }))
        {
            Gain("first time", campaign[LevelsWon].Pay);
            Gain("first time", campaign[LevelsWon].First);
            (LevelsWon, left) = (LevelsWon + 1, left - MinutesPerLevel / wins);
        }
        while (DungeonsCleared < dungeons.Length && ChanceOfRun(DungeonsCleared, CurrentStrength()) is > LowestChance and var wins
            && left >= MinutesPerRun && Pay("energy", new() { [Energy] = 20 / wins }))
        {
            foreach (var stage in dungeons[DungeonsCleared])
            {
                Gain("dungeons", stage.Pay);
                Gain("first time", stage.First);
            }
            foreach (var goal in tables.Rows("dataConquest/conquests").Skip(3 * DungeonsCleared).Take(3)) Gain("first time", new(goal.Rewards("item 1")));
            (DungeonsCleared, left) = (DungeonsCleared + 1, left - MinutesPerRun / wins);
        }
        while (Level >= 12 && TiersCleared < 3 * DungeonsCleared && left >= MinutesPerRun
            && ChanceOfRun(TiersCleared / 3, CurrentStrength(), TiersCleared % 3) > LowestChance)
        {
            Gain("first time", new(Row("dataChallengeDungeon/tier-rewards", TiersCleared).Rewards("item 1")));
            (TiersCleared, left) = (TiersCleared + 1, left - MinutesPerRun);
        }
        if (day % 14 == 1) Floor = 0;
        while (Level >= 15 && Floor < tower.Length && left >= MinutesPerFloor && Chance(tower[Floor].Danger(CurrentStrength())) > LowestChance)
        {
            Gain("tower", tower[Floor].Pay);
            Gain("tower", tower[Floor].First);
            (Floor, left) = (Floor + 1, left - MinutesPerFloor);
        }
        HighestFloor = Math.Max(HighestFloor, Floor);
        var raids = DungeonsCleared > 0 ? Row("dataGameConfig/auto-limit", Rank).Int("auto-plays a day") : 0;
        for (var raid = 0; raid < raids && Pay("energy", new() { [Energy] = 20 }); raid++)
            // the last four dungeons in turn, for their scrolls
            foreach (var stage in dungeons[Math.Max(0, DungeonsCleared - 1 - raid % 4)]) Gain("raids", stage.Pay);
        for (; LevelsWon > 0 && left >= MinutesPerLevel && Pay("energy", new() { [Energy] = 5 }); left -= MinutesPerLevel)
            Gain("old levels", campaign[LevelsWon - 1].Pay);
    }

    /// <summary>Draws wishes, upgrades skills, then crafts, evolves and enhances equipment, as far as the bag allows.</summary>
    void Spend()
    {
        var price = Row("dataGameConfig/wish-prices", 0).Int("ten legend wishes gems");
        while (Pay("wishes", new() { [LegendWishes] = 10 }) || Pay("wishes", new() { [Gems] = price }))
            AddScrolls("wishes", 9 * WishValue("legend wish") + ScrollValue(4));
        for (var skill = 0; skill < skills.Length; skill++)
            while (skills[skill] < 10 && Row("dataPlayerConfig/skill-upgrades", skills[skill]) is var step && skillNames[skill % 3] is var name
                && Level >= step.Int(name + " from account level") && Pay("skills", new() { [Coins] = step.Int(name + " coins") })) skills[skill]++;
        for (var round = 0; round < 3; round++)
            foreach (var piece in Enumerable.Range(0, Pieces).OrderBy(piece => gear[piece].Rank).ToList()) Improve(piece);
        Enhance(Cost("evolve", Math.Max(0, gear.Min(static piece => piece.Rank) - 1)));   // saves the coins for the next evolution
    }

    /// <summary>The smith's price in coins.</summary>
    /// <param name="work">"evolve" or "combine".</param>
    /// <param name="rank">The rank before the work; 0 is Common.</param>
    static int Cost(string work, int rank) => Row("dataCraftingRecipe/" + work, rank).Int("coins");

    /// <summary>Crafts a piece of equipment, or raises it to the next rank, if the player can afford it.</summary>
    void Improve(int piece)
    {
        var (rank, kind) = (gear[piece].Rank, piece < 2 ? piece : piece / 2 + 1);
        if (rank == TopRank || rank > 0 && Level < 10) return;
        var recipe = Row("dataCraftingRecipe/recipes", (piece < 2 ? 0 : 8) + Math.Max(0, rank - 1));
        var needs = rank > 0 ? 2 * ScrollValue(rank) : 1;
        var coins = rank == 0 ? recipe.Int("coins") : Cost("evolve", rank - 1) + (rank > 1 ? 2 * Cost("combine", rank - 2) : 0);
        if (scrolls[kind] < needs || !Pay("gear", Materials(recipe, coins))) return;
        scrolls[kind] -= needs;
        gear[piece].Rank++;
    }

    /// <summary>The price in materials and coins. Three pieces of the next lower material replace a missing one.</summary>
    Bundle Materials(RowData recipe, int coins)
    {
        var price = new Bundle
        {
            [Coins] = coins, [Steel] = recipe.Int("steel"), [Wood] = recipe.Int("wood"),
            [Gold] = recipe.Int("gold bars"), [Diamonds] = recipe.Int("diamonds"),
        };
        foreach (var (high, low) in new[] { (Diamonds, Gold), (Gold, Steel), (Steel, Wood) })
        {
            var missing = Math.Max(0, Math.Ceiling(price[high] - bag[high]));
            price[high] -= missing;
            price[low] += 3 * missing;
        }
        return price;
    }

    /// <summary>Enhances the piece with the lowest level again and again. Good equipment is also reforged.</summary>
    /// <param name="saved">Coins that must be left.</param>
    void Enhance(int saved)
    {
        while (true)
        {
            var piece = Enumerable.Range(0, Pieces).Where(piece => gear[piece].Rank > 0).MinBy(piece => gear[piece].Level);
            if (gear[piece].Level > 14) break;
            var step = Row("dataCraftingRecipe/enhance", gear[piece].Level - 1 + (piece < 2 ? 0 : 15));
            var tries = 100.0 / Math.Min(100, step.Int("chance %") + 1);
            var coins = step.Int("coins") * tries;
            if (bag[Coins] < saved + coins || !Pay("enhancing", new() { [Stones] = step.Int("stones") * tries, [Coins] = coins })) break;
            gear[piece].Level++;
        }
        while (Level >= 20 && gear.Min(static piece => piece.Level) >= 12 && bag[Coins] > 2 * saved
            && Pay("reforging", new() { [Stones] = 3, [Coins] = Cost("reforge", 0) })) { }
    }
}
