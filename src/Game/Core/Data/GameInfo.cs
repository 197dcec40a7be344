using Game.Core.Data.Hunters;
using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Core.Data;

/// <summary>
/// Settings for the whole game: hunters, experience, combat, energy, wishes, auto-play. <see cref="Read"/> fills most fields
/// from the tables; the others come from the asset.
/// </summary>
public sealed class GameInfo : TableData
{
    // Hunters: the arrays have one entry per hunter, 0 Zeduz, 1 Rovo

    /// <summary>Each hunter's stat at account level 1, without equipment and ability points.</summary>
    public int[] attackBases = [], hpBases = [], defBases = [];

    public int[] critRateBases = [];   // each hunter's chance of a critical hit, in percent
    public int[] critDmgBases = [];   // each hunter's critical damage in percent: 150 is one and a half times the normal damage

    /// <summary>Each hunter's poise: the damage it takes before it staggers.</summary>
    public int[] knockBackBases = [];

    /// <summary>What each account level above 1 adds to a hunter's stat.</summary>
    public int[] attackIncreasements = [], hpIncreasements = [], defIncreasements = [];

    /// <summary>What each ability point spent on a stat adds to it.</summary>
    public int[] attackIncreasementPerPoints = [], hpIncreasementPerPoints = [], defIncreasementPerPoints = [];

    public int totalCharacter = 2;   // number of hunters

    /// <summary>The text keys of the hunters' names.</summary>
    [NamesText] public List<string> characterNameList = ["Common/Zeduz", "Common/Rovo"];

    /// <summary>Requirements and prices of the skill levels, for each of the three skills.</summary>
    public List<SkillUpgradeInfos> skillUpgradeInfos = [];

    // Experience and poise

    /// <summary>The experience that an account level needs, without growth: see <see cref="Saves.UserData.GetRequireExp"/>.</summary>
    public int expBase = 250;

    /// <summary>The needed experience in percent of that for the level before: 120 is a fifth more each time.</summary>
    public int expIncreasement = 120;

    /// <summary>Subtracted from the account level before growth is applied, see <see cref="Saves.UserData.GetRequireExp"/>.</summary>
    public float secondExpIncreasement = 0.4f;

    /// <summary>Seconds in which a fighter's poise refills from 0.</summary>
    public float totalTimeIncreaseFullKnockbackHp = 1;

    /// <summary>Seconds after a hit until a fighter's poise begins to refill.</summary>
    public float timeDelayIncreasingKnockbackHp = 2.5f;

    // Wishes

    public List<int> gachaRate = [];   // a normal wish's chance of each quality in percent, from Common on
    public List<int> gachaPremiumRate = [];   // the same for a legend wish

    [Cell("wish-prices", "ten legend wishes gems")] public int priceMultiPremiumGacha = 2610;
    [Cell("wish-prices", "legend wish gems")] public int pricePremiumGacha = 300;
    [Cell("wish-prices", "wish gems")] public int priceNormalGacha = 60;
    [Cell("wish-prices", "free wishes a day")] public int totalAdClaimNormalGacha = 2;
    [Cell("wish-prices", "free legend wishes in three days")] public int totalAdClaimPremiumGacha = 1;

    // Combat

    [Cell("combat", "swap s")] public float timeCoolDownChangeCharacter = 10;   // cooldown of swapping the hunters
    [Cell("combat", "dash s")] public float timeCoolDownDash = 2;   // cooldown of the hunters' dash

    /// <summary>If false, hunters are invulnerable during a dash.</summary>
    [Cell("combat", "hit while dashing")] public bool gethitWhileDashing = true;

    /// <summary>Whether hits of the hunter with the bow can stagger enemies.</summary>
    [Cell("combat", "bow staggers")] public bool isRangerCanMakeGetHit = true;

    /// <summary>Seconds that a thrown fighter stays on the ground.</summary>
    [Cell("combat", "rest after knock-back s")] public float timeRestKnockback = 1;

    /// <summary>The game asks for a review after the level with this number, in every episode of the campaign.</summary>
    [Cell("combat", "review after level")] public int rateLevel = 5;

    /// <summary>How many free packs of the shop's daily offer the player can take per day.</summary>
    [Cell("combat", "hot-sale claims a day")] public int totalAdClaimGemShop = 3;

    // Burns that enemies cause: each hit restarts the burn and adds a stack

    [Cell("combat", "enemy burn stacks")] public int maxEnemyBurnStack = 2;
    [Cell("combat", "enemy burn tick s", Minimum = 0.1f)] public float timeBetweenEnemyBurn = 1;   // from one damage to the next
    [Cell("combat", "enemy burn % per stack")] public float enemyBurnDmgPerHit = 1;   // of the burning fighter's maximum health
    [Cell("combat", "enemy burn s")] public float enemyBurnTime = 5;   // after the last hit

    /// <summary>What each damage by its own fire takes from a burning mutant, in percent of its maximum health.</summary>
    [Cell("combat", "self-burn %")] public int selfBurnDmg = 1;

    /// <summary>Seconds from one damage that a burning mutant takes from its own fire to the next.</summary>
    public float selfBurnTime = 1;

    /// <summary>The impulse that pushes a killed fighter back. Heavy ones get a fifth of it.</summary>
    public float forceKnockBack = 100;

    /// <summary>The cooldown of a skill that is cancelled before it hits, in percent of the full one.</summary>
    public int coolDownWhenCancelSkill = 30;

    /// <summary>Seconds that a hunter's arrow flies before it disappears.</summary>
    public float timeArrowAppear = 0.5f;

    /// <summary>How far enemies shake when hit, in fiftieths of a world unit.</summary>
    public float normalShakeRange = 3;

    /// <summary>How far hunters shake when hit, in fiftieths of a world unit.</summary>
    public float characterShakeRange = 1;

    // Auto-play: distances in world units

    /// <summary>The hunters heal if one of them has less health than this, in percent.</summary>
    [Cell("auto-play", "low health %: one hunter")] public int HpPercentCheckEachChar = 75;

    /// <summary>The hunters also heal if both have less health than this, in percent.</summary>
    [Cell("auto-play", "low health %: both")] public int HpPercentCheckBothChar = 60;

    /// <summary>Enemies within this radius can surround the hunter.</summary>
    [Cell("auto-play", "safe radius")] public float safeZoneRadius = 1;

    /// <summary>The hunter is surrounded if more enemies than this are in the safe radius.</summary>
    [Cell("auto-play", "enemies in it")] public int maxEnemyInSafeZone = 3;

    /// <summary>A hunter that is closer to a wall than this counts as standing at it.</summary>
    [Cell("auto-play", "distance from walls")] public float minDistanceWithBoundary = 1;

    /// <summary>Projectiles and bombers with a lit fuse are a danger to the hunter within this radius.</summary>
    [Cell("auto-play", "danger radius")] public float characterBoundaryRadius = 3;

    /// <summary>Zeduz evades if more attacks and projectiles than this are about to hit.</summary>
    [Cell("auto-play", "hits before Zeduz dodges")] public int maxNumOfHitZeduz = 4;

    /// <summary>Rovo evades if more attacks and projectiles than this are about to hit.</summary>
    [Cell("auto-play", "hits before Rovo dodges")] public int maxNumOfHitRovo = 4;

    // Energy: seconds per point, limits and prices

    [Cell("energy", "s per energy", Minimum = 1)] public int energyRecoverTime = 864;
    [Cell("energy", "most energy", Minimum = 1)] public int energyMax = 100;   // energy refills up to this, in new profiles

    /// <summary>How much of the energy spent on a level its first win refunds, in percent.</summary>
    [Cell("energy", "% back at first win", MayBeBlank = true)] public int energyFirstWinBack = 100;

    [Cell("energy", "campaign")] public int energyCampaignRequire = 5;   // price of a level
    [Cell("energy", "sub-level")] public int energyChallengeRequire = 5;   // price of a hidden level of the campaign
    [Cell("energy", "dungeon")] public int energyDungeonRequire = 20;   // price of a dungeon run
    [Cell("energy", "event dungeon")] public int energyEventDungeonRequire = 20;   // price of a run in a holiday's dungeon
    [Cell("energy", "most tower tickets", Minimum = 1)] public int towerTicketMax = 10;   // tickets refill up to this
    [Cell("energy", "s per ticket", Minimum = 1)] public int ticketRecoverTime = 3600;   // for the tower

    /// <summary>The equipment level shown next to each sub-stat. Only a label: changing it unlocks nothing.</summary>
    public List<int> listLevelUnlockSubStats = [];

    // By hunter rank

    /// <summary>How many raids and auto-plays, together, each hunter rank allows per day.</summary>
    public int[] autoLimit = [2, 3, 4, 5, 6, 7, 8, 9, 10];

    /// <summary>Extra experience that each hunter rank gives, in percent.</summary>
    public int[] bonusEXPRates = [];

    // Weapons in use

    /// <summary>The skills' pictures: three per weapon, in the order of <see cref="WeaponName"/> from the katana on.</summary>
    public string[] listIconSkill = [.. Enumerable.Range(0, 12).Select(static skill => $"icons/skills/{skill}")];

    /// <summary>Weapons in use: the last two digits of their item ids.</summary>
    public List<string> listWeaponActivedId = ["00", "03"];

    /// <summary>Weapons in use, by kind.</summary>
    public List<WeaponName> listWeaponActivedName = [WeaponName.katana, WeaponName.bow];

    /// <summary>The weapons that each hunter can wear.</summary>
    public WeaponCanbeEquipPerChar[] weaponCanEquipPerChars = [new([WeaponName.katana]), new([WeaponName.bow])];

    /// <summary>The weapons that one hunter can wear.</summary>
    public sealed record WeaponCanbeEquipPerChar(List<WeaponName> listWeaponCanbeEquip)
    {
        public WeaponCanbeEquipPerChar() : this([]) { }
    }

    protected internal override void Read(Spreadsheets sheets)
    {
        ReadHunters(sheets.Tab("dataPlayerConfig/hunters"));
        ReadSkillUpgrades(sheets.Rows("dataPlayerConfig/skill-upgrades"));

        GSheetData Tab(string name) => sheets.Tab("dataGameConfig/" + name);

        gachaRate = Chances(Tab("wishes")[1]);
        gachaPremiumRate = Chances(Tab("wishes")[2]);
        CellFields.Fill(this, Tab("wish-prices"), Tab("combat"), Tab("energy"), Tab("auto-play"));
        listLevelUnlockSubStats = [.. Tab("sub-stat-levels").Rows.Select(static row => row.Int("item level"))];
        autoLimit = [.. Tab("auto-limit").Rows.Select(static row => row.Int("auto-plays a day"))];
        bonusEXPRates = [.. Tab("bonus-exp").Rows.Select(static row => row.Int("extra experience %"))];
    }

    /// <summary>Reads the hunters' stats, and from the first row also the settings of experience and poise.</summary>
    void ReadHunters(GSheetData tab)
    {
        int[] PerHunter(string heading) => [.. tab.Rows.Take(totalCharacter).Select(row => row.Int(heading))];

        attackBases = PerHunter("attack");
        hpBases = PerHunter("health");
        defBases = PerHunter("defence");
        critRateBases = PerHunter("crit chance %");
        critDmgBases = PerHunter("crit damage %");
        knockBackBases = PerHunter("poise");
        attackIncreasements = PerHunter("attack per level");
        hpIncreasements = PerHunter("health per level");
        defIncreasements = PerHunter("defence per level");
        attackIncreasementPerPoints = PerHunter("attack per point");
        hpIncreasementPerPoints = PerHunter("health per point");
        defIncreasementPerPoints = PerHunter("defence per point");

        var common = tab[1];
        expBase = common.Int("exp base");
        expIncreasement = (int)(common.Dec("exp growth") * 100);
        totalTimeIncreaseFullKnockbackHp = common.Dec("poise refill s");
        timeDelayIncreasingKnockbackHp = common.Dec("poise delay s");
        secondExpIncreasement = common.Dec("exp offset");
    }

    void ReadSkillUpgrades(IEnumerable<RowData> rows) => skillUpgradeInfos =
    [
        .. new[] { "skill 1", "skill 2", "ultimate" }.Select(skill => new SkillUpgradeInfos
        {
            list = [.. rows.Select(row => new SkillUpgradeInfo(row.Int("level"), row.Int(skill + " from account level"), row.Int(skill + " coins")))],
        }),
    ];

    /// <summary>The chances by quality, up to the first quality whose cell is blank or missing.</summary>
    static List<int> Chances(RowData row) =>
        [.. Enum.GetNames<EquipRank>().TakeWhile(rank => row.Has(rank) && !row.IsBlank(rank)).Select(rank => row.Int(rank))];
}
