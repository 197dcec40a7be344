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
/// The lucky wheel: a ticket, or a free spin every few days, draws one of eight prizes. The prize is granted before the wheel
/// spins; the wheel then stops at it.
/// </summary>
public sealed class LuckyWheelPanel : SinglePanel<LuckyWheelPanel>
{
    const float TopSpeed = 15;   // degrees per frame
    const float SegmentDegrees = 360f / LuckyWheelDataSO.Segments;
    const int FastForward = 6;   // how many times faster the wheel spins after the player has tried to leave
    const float SlowTick = 0.2f, FastTick = 0.1f;   // seconds between two clicks of the pins, at the slowest and at top speed

    /// <summary>The gift of the day that a free spin uses up.</summary>
    [GiftOfTheDay] const string Gift = nameof(Place.LuckyWheel);

    /// <summary>The part that turns.</summary>
    public GameObject wheelTrans = null!;

    /// <summary>The segments in the order of the table, counter-clockwise.</summary>
    public List<LuckyWheelOptionUI> listOptions = [];

    /// <summary>Spins the wheel: for free if that is possible, else for a ticket.</summary>
    public PriceButton spinBtn = null!;
    public LocalizationTextUI spinText = null!;   // on the spin button

    /// <summary>Marks the button while a spin is free.</summary>
    public GameObject freeNotice = null!;

    /// <summary>Opens the popup that sells tickets.</summary>
    public Button bundleBtn = null!;

    /// <summary>Holds the timer. Hidden while a spin is free.</summary>
    public GameObject waitObj = null!;

    /// <summary>The time until the next free spin.</summary>
    public Countdown timer = null!;

    public WheelLamps lamps = null!;

    /// <summary>The goblin beside the wheel. It sets the wheel in motion.</summary>
    public SkeletonGraphic barker = null!;
    public ParticleEffect? sparks;   // fly when the wheel has stopped

    /// <summary>
    /// How much the speed changes in each frame, in degrees per frame. With this value, every spin ends in the middle of a
    /// segment.
    /// </summary>
    public float deltaVelo = 0.0987f;

    /// <summary>How many full turns the wheel makes at top speed.</summary>
    public int cycles = 2;

    public bool isSpinning { get; private set; }

    int ran;   // index of the segment where this spin stops
    int prev;   // index of the segment where the previous spin stopped
    double nextTick;   // when the pins click again
    bool showsChances;   // the segments show the chances of the prizes instead of the amounts
    bool isHurried;   // the player has tried to leave during this spin, so the wheel turns faster

    static LuckyWheelDataSO Data => SheetDataManager.Instance.luckyWheelDataSO;

    /// <summary>When the next free spin is available.</summary>
    public static DateTime NextFree => Data.NextFree(DataManager.Instance.userSaveData.timeGetSpinByTick);

    /// <summary>A free spin is available now.</summary>
    public static bool IsFree => NextFree <= TimeManager.GetCurrentTime();

    /// <summary>Opens the screen with the wheel in its first position. Does nothing while it spins.</summary>
    public void SetUp()
    {
        if (isSpinning) return;
        (wheelTrans.Rotation, ran, prev, showsChances) = (0, 0, 0, false);
        Show();
    }

    public override void Refresh()
    {
        if (!isSpinning) ShowSegments();
        ShowPrice();
    }

    /// <summary>Shows the prizes with their amounts or chances, and puts out all lights.</summary>
    void ShowSegments()
    {
        for (var i = 0; i < listOptions.Count; i++) listOptions[i].SetUp(Data.listOptions[i], showsChances);
    }

    /// <summary>Switches between the amounts and the chances of the prizes.</summary>
    public void ShowChances()
    {
        showsChances = !showsChances;
        ShowSegments();
    }

    /// <summary>Offers the free spin; if there is none now, a spin for a ticket and the time until the next free one.</summary>
    void ShowPrice()
    {
        var isFree = IsFree;
        spinText.textID = isFree ? "LuckyWheelPanel/Free" : "LuckyWheelPanel/Ticket";
        spinBtn.mayPay = isFree ? null : MayPayTicket;
        if (isFree) spinBtn.SetUp(0, CurrencyType.ticket, Place.LuckyWheel, OnClickAdsSpin);
        else spinBtn.SetUp(1, CurrencyType.ticket, Place.LuckyWheel, () => Spin(isAd: false));
        spinBtn.priceText.Object.Shown = !isFree;
        freeNotice.Shown = isFree && !isSpinning;
        waitObj.Shown = !isFree;
        if (!isFree) timer.Until(NextFree, ShowPrice);
    }

    // The ways to spin

    /// <summary>Takes the free spin, for a gift of the day.</summary>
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

    /// <summary>Whether a ticket may be spent now. Plays a sound if so; without a connection, tells the player.</summary>
    bool MayPayTicket()
    {
        if (isSpinning || !Connection.RequireInternet()) return false;
        SoundManager.Play("LuckyWheelPanel.confirmSFX");
        return true;
    }

    /// <summary>Opens the popup that sells tickets, unless the wheel spins.</summary>
    public void OnClickBundle()
    {
        if (!isSpinning) LuckyWheelBundlePanel.Create(static panel => panel.SetUp());
    }

    /// <summary>
    /// Draws and grants a prize, then spins the wheel. If the screen was closed meanwhile, only shows the prize.
    /// </summary>
    /// <param name="isAd">The spin cost a gift of the day. Only recorded.</param>
    void Spin(bool isAd)
    {
        var result = CalculateResult();
        var prize = OnReward(Data.listOptions[result], isAd);
        if (!IsOpen || isSpinning) OnShowReward(prize);
        else StartRoutine(Run(Turn(result, prize)));
    }

    /// <summary>
    /// Draws the index of a prize by the chances. If they add up to less than 100%, the last one gets the rest.
    /// </summary>
    public static int CalculateResult()
    {
        var (drawn, sum) = (Dice.Range(0f, 100f), 0f);
        var found = Data.listOptions.FindIndex(option => (sum += option.rate) > drawn);
        return found >= 0 ? found : Data.listOptions.Count - 1;
    }

    /// <summary>Grants the prize of a segment, and saves.</summary>
    /// <param name="isAd">The spin cost a gift of the day. Only recorded.</param>
    public static List<RewardPackage> OnReward(LuckyWheelDataSO.LuckyWheelRewardOptionInfo info, bool isAd)
    {
        var prize = SurpriseScrolls.Open([new RewardPackage(ItemData.Of(info.id), info.amount)]);
        RewardHandleController.Instance.ApplyReward(prize, Place.LuckyWheel, isAd ? Place.LuckyWheel : Place.None);
        return prize;
    }

    /// <summary>Shows a prize that was already granted.</summary>
    public static void OnShowReward(List<RewardPackage> prize) => RewardPanel.Create(panel => panel.SetUp(prize));

    // The wheel

    /// <summary>Runs a turn of the wheel, several steps per frame once the player has tried to leave.</summary>
    IEnumerator<Wait> Run(IEnumerator<Wait> turn)
    {
        isHurried = false;
        for (var step = 1; turn.MoveNext(); step++)
            if (!isHurried || step % FastForward == 0) yield return turn.Current;
    }

    /// <summary>
    /// Turns the wheel, one step per frame: it speeds up, makes some turns at top speed, and slows down. The time at top speed
    /// decides where it stops.
    /// </summary>
    /// <param name="result">The index of the segment where the wheel stops.</param>
    IEnumerator<Wait> Turn(int result, List<RewardPackage> prize)
    {
        ShowSegments();   // puts out the light of the previous prize
        SetSpinning(true);
        SoundManager.Play("LuckyWheelPanel.startSFX");
        barker.Animation.Set("heave");
        barker.Animation.Queue("idle", loop: true);
        ran = result;
        var (speed, turned) = (0f, 0f);
        while (speed > -TopSpeed)
        {
            speed = Math.Max(-TopSpeed, speed - deltaVelo);
            turned += speed;
            TurnBy(speed);
            yield return Wait.Frame;
        }

        // Slowing down turns the wheel as far as speeding up. At top speed it turns by what both lack to whole turns, and on from the
        // previous segment to the new one.
        var rest = (2 * turned + TopSpeed + deltaVelo) % 360 + 360;
        var ahead = rest + SegmentDegrees * (ran - prev);
        if (cycles < 1 && ahead < 0) ahead += 360;
        prev = ran;
        for (var frames = (ahead + 360 * cycles) / TopSpeed; frames > 0; frames--)
        {
            TurnBy(speed);
            yield return Wait.Frame;
        }

        while (speed <= 0)
        {
            speed += deltaVelo;
            TurnBy(speed);
            yield return Wait.Frame;
        }
        Rest(prize);
    }

    /// <summary>Turns the wheel by some degrees, and plays the click of the pins when it is due.</summary>
    void TurnBy(float speed)
    {
        wheelTrans.Rotation += speed;
        if (Clock.Now < nextTick) return;
        nextTick = Clock.Now + SlowTick + (FastTick - SlowTick) * (speed / -TopSpeed);
        SoundManager.Play("LuckyWheelPanel.spinClip");
    }

    /// <summary>Called when the wheel has stopped: lights the segment and shows the prize.</summary>
    void Rest(List<RewardPackage> prize)
    {
        SoundManager.Play("LuckyWheelPanel.winSFX");
        SoundManager.Play("LuckyWheelPanel.fireworkSFX");
        listOptions[ran].Highlight();
        sparks?.Play();
        RewardPanel.Create(panel =>
        {
            panel.SetUp(prize);
            SetSpinning(false);   // not before the prize covers the button: a press would pay for another spin
        });
    }

    /// <summary>Called when the wheel starts or stops: switches the running lights, and disables the buttons meanwhile.</summary>
    void SetSpinning(bool isOn)
    {
        isSpinning = lamps.isRunning = isOn;
        spinBtn.Get<Button>()!.Clickable = bundleBtn.Clickable = !isOn;
        ShowPrice();
    }

    /// <summary>While the wheel spins, makes it faster instead of closing the screen.</summary>
    public override void Close()
    {
        if (isSpinning) isHurried = true;
        else base.Close();
    }
}
