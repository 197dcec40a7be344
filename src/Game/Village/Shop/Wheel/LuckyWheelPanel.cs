using Engine;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Rewards;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Village.Shop.Wheel;

/// <summary>
/// The fair's wheel: a ticket, or the free spin of every few days, draws one of eight prizes. The prize is the player's
/// before the wheel moves; the wheel then comes to rest on it.
/// </summary>
public sealed class LuckyWheelPanel : SinglePanel<LuckyWheelPanel>
{
    const float TopSpeed = 15;   // degrees a frame
    const float FieldDegrees = 360f / LuckyWheelDataSO.Segments;
    const int Haste = 6;   // times as fast for whoever will not wait
    const float SlowTick = 0.2f, FastTick = 0.1f;   // seconds between two clicks of the pins
    [GiftOfTheDay] const string Gift = nameof(Place.LuckyWheel);

    public GameObject wheelTrans = null!;

    /// <summary>In the order of the table, each one field further against the clock, so that a turn brings up the next.</summary>
    public List<LuckyWheelOptionUI> listOptions = [];

    /// <summary>Spins: for nothing while that can be had, else for a ticket.</summary>
    public PriceButton spinBtn = null!;
    public LocalizationTextUI spinText = null!;
    public GameObject freeNotice = null!;
    public Button bundleBtn = null!;

    /// <summary>Until the next free spin.</summary>
    public GameObject wait = null!;
    public Countdown timer = null!;

    public WheelLamps lamps = null!;
    public SkeletonGraphic barker = null!;
    public ParticleEffect? sparks;

    /// <summary>By how much the speed changes each frame. With this value, every spin ends in the middle of a field.</summary>
    public float deltaVelo = 0.0987f;

    /// <summary>Full turns at top speed.</summary>
    public int cycles = 2;

    public bool isSpinning { get; private set; }

    int ran, prev;
    double nextTick;
    bool showsChances, isHurried;

    static LuckyWheelDataSO Data => SheetDataManager.Instance.luckyWheelDataSO;

    /// <summary>The free spin comes back at the beginning of a game day.</summary>
    public static DateTime NextFree => Data.NextFree(DataManager.Instance.userSaveData.timeGetSpinByTick);

    public static bool IsFree => NextFree <= TimeManager.GetCurrentTime();

    public void SetUp()
    {
        if (isSpinning) return;
        (wheelTrans.Rotation, ran, prev, showsChances) = (0, 0, 0, false);
        Show();
    }

    public override void Refresh()
    {
        if (!isSpinning) ShowFields();   // this puts out the light of the last prize
        ShowPrice();
    }

    void ShowFields()
    {
        for (var i = 0; i < listOptions.Count; i++) listOptions[i].SetUp(Data.listOptions[i], showsChances);
    }

    /// <summary>Turns the amounts on the wheel into their chances, and back.</summary>
    public void ShowChances()
    {
        showsChances = !showsChances;
        ShowFields();
    }

    void ShowPrice()
    {
        var isFree = IsFree;
        spinText.textID = isFree ? "LuckyWheelPanel/Free" : "LuckyWheelPanel/Ticket";
        spinBtn.mayPay = isFree ? null : MaySpin;
        if (isFree) spinBtn.SetUp(0, CurrencyType.ticket, Place.LuckyWheel, OnClickAdsSpin);
        else spinBtn.SetUp(1, CurrencyType.ticket, Place.LuckyWheel, () => Spin(isAd: false));
        spinBtn.priceText.Object.Shown = !isFree;
        freeNotice.Shown = isFree && !isSpinning;
        wait.Shown = !isFree;
        if (!isFree) timer.Until(NextFree, ShowPrice);
    }

    // The ways to spin

    public void OnClickAdsSpin()
    {
        if (isSpinning || !IsFree || !Connection.RequireInternet()) return;
        AdController.Instance.ShowRewardedAd(Gift, isEarned =>
        {
            if (!isEarned || !IsFree) return;
            DataManager.Instance.userSaveData.timeGetSpinByTick = TimeManager.GetCurrentTime().Ticks;
            Spin(isAd: true);
        });
    }

    /// <summary>Asked before a ticket is paid.</summary>
    bool MaySpin()
    {
        if (isSpinning || !Connection.RequireInternet()) return false;
        SoundManager.Play("LuckyWheelPanel.confirmSFX");
        return true;
    }

    public void OnClickBundle()
    {
        if (!isSpinning) LuckyWheelBundlePanel.Create(static panel => panel.SetUp());
    }

    /// <summary>The answer may come late: the window can be closed by then, or the wheel turn already.</summary>
    void Spin(bool isAd)
    {
        var result = CalculateResult();
        var prize = OnReward(Data.listOptions[result], isAd);
        if (!IsOpen || isSpinning) OnShowReward(prize);
        else StartRoutine(Run(Turn(result, prize)));
    }

    /// <summary>The drawn field; what is missing to a hundred falls to the last.</summary>
    public static int CalculateResult()
    {
        var (drawn, sum) = (Dice.Range(0f, 100f), 0f);
        var found = Data.listOptions.FindIndex(option => (sum += option.rate) > drawn);
        return found >= 0 ? found : Data.listOptions.Count - 1;
    }

    /// <summary>Grants a field's prize, together with whatever was paid for it.</summary>
    public static List<RewardPackage> OnReward(LuckyWheelDataSO.LuckyWheelRewardOptionInfo info, bool isAd)
    {
        var prize = SurpriseScrolls.Open([new RewardPackage(ItemData.Of(info.id), info.amount)]);
        RewardHandleController.Instance.ApplyReward(prize, Place.LuckyWheel, isAd ? Place.LuckyWheel : Place.None);
        return prize;
    }

    public static void OnShowReward(List<RewardPackage> prize) => RewardPanel.Create(panel => panel.SetUp(prize));

    // The wheel

    IEnumerator<Wait> Run(IEnumerator<Wait> turn)
    {
        isHurried = false;
        for (var step = 1; turn.MoveNext(); step++)
            if (!isHurried || step % Haste == 0) yield return turn.Current;
    }

    /// <summary>
    /// One step a frame: faster and faster, some turns at top speed, slower and slower. How long the top speed lasts decides
    /// where it rests.
    /// </summary>
    IEnumerator<Wait> Turn(int result, List<RewardPackage> prize)
    {
        SetSpinning(true);
        SoundManager.Play("LuckyWheelPanel.startSFX");
        barker.Animation.Set("heave");
        barker.Animation.Queue("idle", loop: true);
        ran = result;
        var (speed, way) = (0f, 0f);
        while (speed > -TopSpeed)
        {
            speed = Math.Max(-TopSpeed, speed - deltaVelo);
            way += speed;
            Step(speed);
            yield return Wait.Frame;
        }

        var rest = (2 * way + TopSpeed + deltaVelo) % 360 + 360;
        var ahead = rest + FieldDegrees * (ran - prev);
        if (cycles < 1 && ahead < 0) ahead += 360;
        prev = ran;
        for (var left = (ahead + 360 * cycles) / TopSpeed; left > 0; left--)
        {
            Step(speed);
            yield return Wait.Frame;
        }

        while (speed <= 0)
        {
            speed += deltaVelo;
            Step(speed);
            yield return Wait.Frame;
        }
        Rest(prize);
    }

    void Step(float speed)
    {
        wheelTrans.Rotation += speed;
        if (Clock.Now < nextTick) return;
        nextTick = Clock.Now + SlowTick + (FastTick - SlowTick) * (speed / -TopSpeed);
        SoundManager.Play("LuckyWheelPanel.spinClip");
    }

    void Rest(List<RewardPackage> prize)
    {
        SetSpinning(false);
        SoundManager.Play("LuckyWheelPanel.winSFX");
        SoundManager.Play("LuckyWheelPanel.fireworkSFX");
        listOptions[ran].Glow();
        sparks?.Play();
        OnShowReward(prize);
    }

    void SetSpinning(bool isOn)
    {
        isSpinning = lamps.isRunning = isOn;
        spinBtn.Get<Button>()!.Clickable = bundleBtn.Clickable = !isOn;
        ShowPrice();
    }

    /// <summary>It stays until the wheel has come to rest; whoever wants to leave has that sooner.</summary>
    public override void Close()
    {
        if (isSpinning) isHurried = true;
        else base.Close();
    }
}
