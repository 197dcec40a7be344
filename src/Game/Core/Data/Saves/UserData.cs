using System.Text.Json.Serialization;
using Engine;
using Engine.Time;
using Game.Core.Registry;

namespace Game.Core.Data.Saves;

/// <summary>
/// The player's account: name, level, honour and hunter rank, unlocked features, time stamps and offers. Fields marked as
/// old are no longer used, but stay in the file.
/// </summary>
public sealed partial class UserData : ISavePart
{
    public const int HighestLevel = 70;   // of the account
    public const int LongestName = 16;   // characters

    /// <summary>Ability points that each hunter gets per account level.</summary>
    public const int StatPointsPerLevel = 3;

    const int Functions = 10;   // features in isFunctionUnlocked

    public LoginData? loginData;
    public double utcOffset;   // old
    public string? userName;
    public string? adId;   // old

    /// <summary>Experience towards the next level.</summary>
    public int exp;

    public int honorPoint;
    public int level = 1;   // the account level
    public int battlePointFree, battlePointPremium, levelTier;   // old
    public int avatarId;   // old

    /// <summary>The hunter rank: an index into the table of ranks.</summary>
    public int rankInfo;

    public PlayerInfo pi = new();   // old
    public UserTransactionData transactionData = new();

    /// <summary>When the game last checked for a new day, in ticks. A reset is due at the first 07:00 after it.</summary>
    public long lastDayOnline;

    /// <summary>The first start of the current game day, in ticks.</summary>
    public long lastLoggedIn;

    /// <summary>
    /// Unlocked features by <see cref="FunctionType"/>. Tower and challenges are not in it, see <see cref="IsOpen"/>.
    /// </summary>
    public bool[] isFunctionUnlocked = new bool[Functions];

    /// <summary>The current lesson in the village, as the number of <see cref="Lesson"/>.</summary>
    public int functionTutStep;

    /// <summary>The experience before the last gain.</summary>
    public int lastExp;

    /// <summary>How often the game was started again on this game day, after the first start.</summary>
    public int loginCountOfDay;

    /// <summary><see cref="CheckRank"/> has run for this profile.</summary>
    public bool isRankValidated;

    /// <summary>For how many seconds the game has run with this profile, in all.</summary>
    public float timePlay;

    public long startDailyRewardDayByTick;   // old
    public long firstTimeLoginByTick;   // firstTimeLogin, as it is saved
    public long timeGetNormalGachaByTick;   // timeGetNormalGacha, as it is saved
    public long timeGetPremiumGachaByTick;   // timeGetPremiumGacha, as it is saved

    /// <summary>The same time as <see cref="timeGetPremiumGacha"/>, in ticks. The game decides by this field.</summary>
    public long timeGetPremiumGachaByTicks;

    /// <summary>When the wheel was last spun for free, in ticks.</summary>
    public long timeGetSpinByTick;

    /// <summary>Packs of coins: 1 if the next purchase gives double the amount, else 0.</summary>
    public int[] coinDoubleList = [1, 1, 1, 1, 1];

    /// <summary>Packs of gems: 1 if the next purchase gives double the amount, else 0.</summary>
    public int[] gemDoubleList = [1, 1, 1, 1, 1];

    /// <summary>Daily offers: 1 if still available, else 0.</summary>
    public int[] dailySaleList = [1, 1, 1, 1];

    /// <summary>Weekly offers: 1 if still available, else 0.</summary>
    public int[] weeklySaleList = [1, 1, 1, 1];

    public int[] array = new int[28];   // old
    public int[] arrayTotalCheckIn = new int[4];   // old
    public int premiumGachaCount;   // single legend wishes since the last guaranteed epic scroll
    public bool isOpenGacha;   // the pool of legend wishes has been filled once

    /// <summary>The current lesson in the village.</summary>
    [JsonIgnore] public VillageLesson Lesson { get => (VillageLesson)functionTutStep; set => functionTutStep = (int)value; }

    [JsonIgnore] public DateTime startDailyRewardDay;   // old
    [JsonIgnore] public DateTime firstTimeLogin;   // the first start with this profile
    [JsonIgnore] public DateTime timeGetNormalGacha;   // when the free wishes were last renewed, not when one was taken
    /// <summary>
    /// When the free legend wishes were last renewed. The game decides by <see cref="timeGetPremiumGachaByTicks"/> instead.
    /// </summary>
    [JsonIgnore] public DateTime timeGetPremiumGacha;

    /// <summary>Raised by <see cref="Update"/>: something in the account has changed.</summary>
    public event Action<UserData>? onUpdated;

    /// <summary>Raised with the new account level.</summary>
    public event Action<UserData, int>? onLevelUp;

    double playTimeUpdated;   // Clock.RealNow when timePlay was last raised

    /// <summary>An account at level 1, with the features of that level if the tables are loaded.</summary>
    public UserData()
    {
        if (SheetDataManager.Instance != null) UnlockFunctions();
    }

    void ISavePart.SetStartValues()
    {
        userName = "Diduza" + Dice.Range(1, 100000);
        loginData = new LoginData { id = Guid.NewGuid().ToString() };
    }

    bool ISavePart.Repair() => SaveRepair.RaiseToZero(ref exp) | SaveRepair.RaiseToZero(ref rankInfo);

    /// <summary>Counts this start of the game, checks the hunter rank, and teaches the skills of the account level.</summary>
    void ISavePart.Begin()
    {
        Init();
        adId = "";
        CheckRank();
        LearnSkills();
        Update();
    }

    /// <summary>Counts this as the day's first start, and renews daily and weekly offers.</summary>
    void ISavePart.BeginDay(DateTime now)
    {
        (lastLoggedIn, loginCountOfDay) = (GameDay.NewDayStamp(now).Ticks, 0);
        ClearDailySale();
        if (IsNewWeek(now))
        {
            ClearWeeklySale();
            ClearCoinDouble();
            ClearGemDouble();
        }
        Update();
    }

    /// <summary>Whether this is the first time that the game runs since Monday's reset.</summary>
    public bool IsNewWeek(DateTime now) => GameDay.NextWeek(GameDay.Current(now)) > GameDay.NextWeek(GameDay.FromTicks(lastDayOnline));

    void ISavePart.CorrectFutureStamps(DateTime now)
    {
        lastLoggedIn = Math.Min(lastLoggedIn, now.Ticks);
        timeGetSpinByTick = Math.Min(timeGetSpinByTick, now.Ticks);
        timeGetPremiumGachaByTicks = Math.Min(timeGetPremiumGachaByTicks, now.Ticks);
        if (firstTimeLogin > now) firstTimeLogin = now;
        if (timeGetNormalGacha > now) timeGetNormalGacha = now;
        if (timeGetPremiumGacha > now) timeGetPremiumGacha = now;
        foreach (var purchase in transactionData.receipt) purchase.purchaseDateTick = Math.Min(purchase.purchaseDateTick, now.Ticks);
    }

    /// <summary>Prepares the account at every start of the game, and counts the starts of the game day.</summary>
    public void Init()
    {
        var now = TimeManager.GetCurrentTime();
        if (firstTimeLogin == default) firstTimeLogin = now;
        if (lastLoggedIn != 0 && now < GameDay.LastSecondBeforeReset(GameDay.FromTicks(lastLoggedIn))) loginCountOfDay++;
        else (lastLoggedIn, loginCountOfDay) = (now.Ticks, 0);
        level = Math.Clamp(level, 1, HighestLevel);
        Array.Resize(ref isFunctionUnlocked, Functions);
    }

    /// <summary>
    /// Sets the player's name, without control characters and shortened. Returns false if that leaves nothing new.
    /// </summary>
    public bool Rename(string text)
    {
        var name = string.Concat(text.Where(static letter => !char.IsControl(letter))).Trim();
        if (name.Length > LongestName) name = name[..(char.IsHighSurrogate(name[LongestName - 1]) ? LongestName - 1 : LongestName)].TrimEnd();
        if (name.Length == 0 || name == userName) return false;
        userName = name;
        Update();
        return true;
    }

    /// <summary>The first six characters of the player's id, for screens.</summary>
    [JsonIgnore] public string ShortId => loginData is { id.Length: >= 6 } login ? login.id[..6].ToUpperInvariant() : "";

    /// <summary>Tells the screens that something has changed. Does not save.</summary>
    public void Update()
    {
        UpdateTicks();
        onUpdated?.Invoke(this);
    }

    /// <summary>
    /// Converts the times to the ticks that are saved, and adds the time since the last call to <see cref="timePlay"/>.
    /// </summary>
    public void UpdateTicks()
    {
        var now = Clock.RealNow;
        timePlay += (float)(now - playTimeUpdated);
        playTimeUpdated = now;
        startDailyRewardDayByTick = startDailyRewardDay.Ticks;
        firstTimeLoginByTick = firstTimeLogin.Ticks;
        timeGetNormalGachaByTick = timeGetNormalGacha.Ticks;
        timeGetPremiumGachaByTick = timeGetPremiumGacha.Ticks;
    }

    /// <summary>Converts the saved ticks back to times.</summary>
    public void ReadTicks()
    {
        startDailyRewardDay = GameDay.FromTicks(startDailyRewardDayByTick);
        firstTimeLogin = GameDay.FromTicks(firstTimeLoginByTick);
        timeGetNormalGacha = GameDay.FromTicks(timeGetNormalGachaByTick);
        timeGetPremiumGacha = GameDay.FromTicks(timeGetPremiumGachaByTick);
    }

    // Stamps and offers

    /// <summary>Records that the free wishes have just been renewed.</summary>
    public void SetTimeClaimNormalGacha() => timeGetNormalGacha = TimeManager.GetCurrentTime();

    /// <summary>Records that the free legend wishes have just been renewed.</summary>
    public void SetTimeClaimPremiumGacha()
    {
        timeGetPremiumGacha = GameDay.NewDayStamp(TimeManager.GetCurrentTime());
        timeGetPremiumGachaByTicks = timeGetPremiumGacha.Ticks;
    }

    /// <summary>Makes all daily offers available again.</summary>
    public void ClearDailySale() => Array.Fill(dailySaleList, 1);

    /// <summary>Makes all weekly offers available again.</summary>
    public void ClearWeeklySale() => Array.Fill(weeklySaleList, 1);

    /// <summary>Lets the next purchase of each pack of coins give double the amount again.</summary>
    public void ClearCoinDouble() => Array.Fill(coinDoubleList, 1);

    /// <summary>Lets the next purchase of each pack of gems give double the amount again.</summary>
    public void ClearGemDouble() => Array.Fill(gemDoubleList, 1);
}

/// <summary>Identifies the player.</summary>
public sealed class LoginData
{
    public string id = "";   // random
    public string linkId = "";   // of the linked account; empty if there is none
}

/// <summary>An older record of ability points, kept in the file.</summary>
public sealed class PlayerInfo
{
    public int defPoint, hpPoint, attPoint, remainPoint;
    public int[] pointInSkills = [1, 0, 0];
}
