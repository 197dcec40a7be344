using Game.Core.Data.Hunters;
using Game.Core.Registry;

namespace Game.Core.Data;

/// <summary>
/// The numbers that hold for the whole game: hunters, experience, combat, energy, wishes, auto-play. Fields with a
/// cell come from the tables, the others from the asset.
/// </summary>
public sealed class GameInfo : TableData
{
    // Hunters: one entry per hunter, 0 Zeduz, 1 Rovo

    public int[] attackBases = [], hpBases = [], defBases = [];
    public int[] critRateBases = [], critDmgBases = [];

    /// <summary>Poise: the damage a hunter takes before staggering.</summary>
    public int[] knockBackBases = [];

    /// <summary>Added per account level above 1.</summary>
    public int[] attackIncreasements = [], hpIncreasements = [], defIncreasements = [];

    /// <summary>Added per ability point spent.</summary>
    public int[] attackIncreasementPerPoints = [], hpIncreasementPerPoints = [], defIncreasementPerPoints = [];

    public int totalCharacter = 2;

    /// <summary>What each level of the three skills needs and costs.</summary>
    public List<SkillUpgradeInfos> skillUpgradeInfos = [];

    // Experience and poise

    public int expBase = 250;

    /// <summary>The growth per level in hundredths.</summary>
    public int expIncreasement = 120;

    /// <summary>The level offset of the experience curve.</summary>
    public float secondExpIncreasement = 0.4f;

    public float timeKnockBack = 0.3f;
    public float totalTimeIncreaseFullKnockbackHp = 1;
    public float timeDelayIncreasingKnockbackHp = 2.5f;

    // Wishes

    /// <summary>Chances in percent by rank.</summary>
    public List<int> gachaRate = [], gachaPremiumRate = [];

    [Cell("wishes", 3, 1)] public int priceMultiPremiumGacha = 2610;
    [Cell("wishes", 4, 1)] public int pricePremiumGacha = 300;
    [Cell("wishes", 5, 1)] public int priceNormalGacha = 60;
    [Cell("wishes", 6, 1)] public int totalAdClaimNormalGacha = 2;
    [Cell("wishes", 7, 1)] public int totalAdClaimPremiumGacha = 1;

    // Combat

    [Cell("combat", 1, 0)] public float timeCoolDownChangeCharacter = 10;
    [Cell("combat", 1, 1)] public float timeCoolDownDash = 2;
    [Cell("combat", 1, 2)] public bool gethitWhileDashing = true;

    /// <summary>Hits of the bow hunter stagger. Only 1 sets it.</summary>
    public bool isRangerCanMakeGetHit = true;

    [Cell("combat", 1, 4)] public float timeRestKnockback = 1;

    /// <summary>Winning this campaign level asks for a review.</summary>
    [Cell("combat", 1, 5)] public int rateLevel = 5;

    [Cell("combat", 1, 6)] public int totalAdClaimGemShop = 3;
    [Cell("combat", 1, 7)] public int maxEnemyBurnStack = 2;
    [Cell("combat", 1, 8)] public float timeBetweenEnemyBurn = 1;
    [Cell("combat", 1, 9)] public float enemyBurnDmgPerHit = 1;
    [Cell("combat", 1, 10)] public float enemyBurnTime = 5;
    [Cell("combat", 1, 11)] public float antiAmmorScaler = 1200;
    [Cell("combat", 1, 12)] public int selfBurnDmg = 1;

    public float selfBurnTime = 1;
    public float forceKnockBack = 100;

    /// <summary>Percent of the cooldown charged when a cast is broken off.</summary>
    public int coolDownWhenCancelSkill = 30;

    public float timeArrowAppear = 0.5f;
    public float normalShakeRange = 3;
    public float characterShakeRange = 1;

    // Auto-play

    [Cell("auto-play", 1, 0)] public int HpPercentCheckEachChar = 75;
    [Cell("auto-play", 1, 1)] public int HpPercentCheckBothChar = 60;
    [Cell("auto-play", 1, 2)] public float safeZoneRadius = 1;
    [Cell("auto-play", 1, 3)] public int maxEnemyInSafeZone = 3;
    [Cell("auto-play", 1, 4)] public float minDistanceWithBoundary = 1;
    [Cell("auto-play", 1, 5)] public float characterBoundaryRadius = 3;
    [Cell("auto-play", 1, 6)] public int maxNumOfHitZeduz = 4;
    [Cell("auto-play", 1, 7)] public int maxNumOfHitRovo = 4;

    // Energy: seconds per point, caps and prices

    [Cell("energy", 1, 0)] public int energyRecoverTime = 864;
    [Cell("energy", 1, 1)] public int energyMax = 100;
    /// <summary>Percent of what a level's tries have cost that its first win gives back.</summary>
    [Cell("energy", 1, 2, MayBeBlank = true)] public int energyFirstWinBack = 100;

    [Cell("energy", 2, 3)] public int energyCampaignRequire = 5;
    [Cell("energy", 2, 5)] public int energyChallengeRequire = 5;
    [Cell("energy", 2, 7)] public int energyDungeonRequire = 20;
    [Cell("energy", 2, 9)] public int energyEventDungeonRequire = 20;
    [Cell("energy", 1, 10)] public int towerTicketMax = 10;
    [Cell("energy", 1, 11)] public int ticketRecoverTime = 3600;

    /// <summary>The equipment level shown beside each sub-stat; a label only.</summary>
    public List<int> listLevelUnlockSubStats = [];

    // By hunter rank

    /// <summary>Raids and auto-plays a day.</summary>
    public int[] autoLimit = [2, 3, 4, 5, 6, 7, 8, 9, 10];

    /// <summary>Extra experience in percent.</summary>
    public int[] bonusEXPRates = [];

    // Weapons in play

    /// <summary>Names of the skills' pictures: three for each weapon from the katana on.</summary>
    public string[] listIconSkill = [.. Enumerable.Range(0, 12).Select(static skill => $"icons/skills/{skill}")];

    public List<string> listWeaponActivedId = ["00", "03"];
    public List<WeaponName> listWeaponActivedName = [WeaponName.katana, WeaponName.bow];
    public WeaponCanbeEquipPerChar[] weaponCanEquipPerChars = [new([WeaponName.katana]), new([WeaponName.bow])];
    public List<string> characterNameList = ["Zeduz", "Rovo"];

    public sealed record WeaponCanbeEquipPerChar(List<WeaponName> listWeaponCanbeEquip)
    {
        public WeaponCanbeEquipPerChar() : this([]) { }
    }

    protected internal override void Read(Spreadsheets sheets)
    {
        ReadHunters(sheets.Tab("dataPlayerConfig/hunters"));
        ReadSkillUpgrades(sheets.Tab("dataPlayerConfig/skill-upgrades"));

        GSheetData Tab(string name) => sheets.Tab("dataGameConfig/" + name);

        gachaRate = LeadingNumbers(Tab("wishes")[1]);
        gachaPremiumRate = LeadingNumbers(Tab("wishes")[2]);
        Cells.Fill(this, Tab("wishes"), Tab("combat"), Tab("energy"), Tab("auto-play"));
        isRangerCanMakeGetHit = Tab("combat")[1].Int(3) == 1;
        listLevelUnlockSubStats = [.. Tab("sub-stat-levels").Rows.TakeWhile(static row => !row.IsBlank(0)).Select(static row => row.Int(0))];
        autoLimit = ByRank(Tab("auto-limit"));
        bonusEXPRates = ByRank(Tab("bonus-exp"));
    }

    void ReadHunters(GSheetData rows)
    {
        int[] PerHunter(int column) => [.. rows.Rows.Take(totalCharacter).Select(row => row.Int(column))];

        attackBases = PerHunter(1);
        hpBases = PerHunter(2);
        defBases = PerHunter(3);
        critRateBases = PerHunter(4);
        critDmgBases = PerHunter(5);
        knockBackBases = PerHunter(6);
        attackIncreasements = PerHunter(7);
        hpIncreasements = PerHunter(8);
        defIncreasements = PerHunter(9);
        attackIncreasementPerPoints = PerHunter(16);
        hpIncreasementPerPoints = PerHunter(17);
        defIncreasementPerPoints = PerHunter(18);

        var common = rows[1];
        expBase = common.Int(10);
        expIncreasement = (int)(common.Dec(11) * 100);
        timeKnockBack = common.Dec(12);
        totalTimeIncreaseFullKnockbackHp = common.Dec(13);
        timeDelayIncreasingKnockbackHp = common.Dec(14);
        secondExpIncreasement = common.Dec(15);
    }

    void ReadSkillUpgrades(GSheetData rows)
    {
        skillUpgradeInfos = [];
        for (var column = 0; column < 9; column += 3)
            skillUpgradeInfos.Add(new SkillUpgradeInfos
            {
                list = [.. rows.Rows.Skip(1).Select(row => new SkillUpgradeInfo(row.Int(column), row.Int(column + 1), row.Int(column + 2)))],
            });
    }

    /// <summary>The numbers after a row's label, up to the first cell that is none.</summary>
    static List<int> LeadingNumbers(RowData row)
    {
        var numbers = new List<int>();
        for (var column = 1; column < row.Count && int.TryParse(row[column], out var number); column++) numbers.Add(number);
        return numbers;
    }

    static int[] ByRank(GSheetData rows) => [.. rows.Rows.Select(static row => row.Int(1))];
}
