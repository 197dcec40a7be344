using System.Numerics;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Rewards;

namespace Game.Village.Progression.Days;

/// <summary>The kinds of rewards in the calendar.</summary>
public enum DailyItemName
{
    Daily,
    Weekly,   // a streak reward, for every seven claimed days
}

/// <summary>
/// A reward of the calendar. Daily rewards are windows of a house: once claimed, the window opens and shows a figure's shadow.
/// Streak rewards are lines with an item card.
/// </summary>
public sealed class DailyRewardItem : Component, IFrame
{
    const float PulseStep = MathF.PI / 20;   // radians per frame, so that a pulse takes 40 frames
    const int DaysInStreak = 7;   // claimed days between two streak rewards

    const float MaxFigureWidth = 118;   // in its window, in canvas units
    const float MaxFigureHeight = 122;   // in its window, in canvas units

    /// <summary>The figure for each day, in order. After the colon: its pose, if not the idle one.</summary>
    static readonly string[] figures =
    [
        "goblin-mage", "woman:princess/idle", "goblin-soldier", "goblin-bomber", "rovo:bow/idle/normal", "stall-keeper:idle", "goblin-archer",
        "mutant-mage", "old-man:idle", "goblin-assassin", "survivor:princess/idle_1", "goblin-samurai", "stall-cat:idle", "wish-keeper:idle",
        "post-owl:idle", "mutant-archer", "smith:idle", "goblin-fair:idle", "apprentice:idle", "mutant-bomber", "goblin-ogre-warrior",
        "zeduz:katana/idle/normal", "mutant-assassin", "goblin-winter:idle", "female-samurai", "mutant-soldier", "goblin-witch:idle", "family:innocent/idle",
    ];

    public GameObject? lockObj;   // a closed window, for a future day
    public GameObject? currentFrameObj;   // a lit window, for a reward that can be claimed
    public GameObject? missFrameObj;   // the window of a missed day
    public GameObject? doneObj;   // an open window, for a claimed day

    /// <summary>What the selection ring surrounds: a normal window, or the larger one of a reward that can be claimed.</summary>
    public GameObject? ring, currentRing;

    /// <summary>The part of the window that pulsates while the reward can be claimed.</summary>
    public GameObject? view;

    public List<Label> nameTmps = [];   // "Day 3", or how many claimed days a streak reward needs
    public List<Label> quantityTexts = [];   // the amount of the reward
    public List<Image> iconImgs = [];   // the reward's item

    public ItemView? card;   // only for streak rewards, otherwise null
    public GameObject? progressObj;   // the claimed days, shown only on the next streak reward
    public Image? progressBar;   // inside progressObj
    public Label? progressText;   // inside progressObj

    /// <summary>The figure's shadow in an open window.</summary>
    public SkeletonGraphic? shadow;

    public DailyItemName type { get; private set; }
    public DailyGiftSaveData.CheckInData checkIn { get; private set; } = new();

    DailyRewardPanel panel = null!;
    RewardInfo reward;
    float pulsePhase;   // in radians
    float walkProgress = 1;   // how far the figure has walked into the window, from 0 to 1

    /// <summary>The reward and its amount.</summary>
    public RewardPackage Line => new(reward);

    /// <summary>The reward can be claimed now.</summary>
    bool IsWaiting => checkIn.state == DailyGiftState.Available;

    public void SetUp(DailyItemName type, RewardInfo reward, DailyGiftSaveData.CheckInData checkIn, DailyRewardPanel panel)
    {
        (this.type, this.reward, this.checkIn, this.panel) = (type, reward, checkIn, panel);
        var item = Line.item;
        var name = type == DailyItemName.Daily
            ? string.Format(LocalizationHandler.GetText("DailyGift/DayText", "Day {0}"), checkIn.day + 1)
            : string.Format(LocalizationHandler.GetText("DailyGift/StreakText"), DaysInStreak * (checkIn.day + 1));
        foreach (var label in nameTmps) label.Text = name;
        foreach (var label in quantityTexts) label.Text = GameUtility.Amount(reward.amount);
        foreach (var image in iconImgs) image.Sprite = item.Picture;
        if (type == DailyItemName.Weekly) ShowStreak(item);
        else ShowWindow();
    }

    /// <summary>Shows a daily reward in its window.</summary>
    void ShowWindow()
    {
        lockObj?.Shown = checkIn.state == DailyGiftState.Lock;
        missFrameObj?.Shown = checkIn.state == DailyGiftState.Skipped;
        currentFrameObj?.Shown = IsWaiting;
        doneObj?.Shown = checkIn.state == DailyGiftState.Finished;
        (Get<OwnOrder>() ?? Object.Add<OwnOrder>()).IsOn = IsWaiting;   // drawn above its neighbours
        Get<Button>()!.ringed = IsWaiting ? currentRing : ring;
        if (checkIn.state != DailyGiftState.Finished || shadow is null) return;

        var who = figures[checkIn.day % figures.Length];
        var (figure, clip) = who.Split(':') is [var name, var stands] ? (name, stands) : (who, "idle/normal");
        if (shadow.figure == figure) return;
        (shadow.figure, shadow.animation) = (figure, clip);
        shadow.Look = shadow.Look with { Flash = 1 };   // one flat colour
        shadow.Rebuild();
        FitIntoWindow(shadow);
    }

    /// <summary>Scales a figure to fit its window, whatever its size.</summary>
    static void FitIntoWindow(SkeletonGraphic figure)
    {
        figure.size = Vector2.One;
        var (min, max) = figure.Skeleton.Bounds;
        var (low, high) = (Vector2.Transform(min, figure.ToObject), Vector2.Transform(max, figure.ToObject));
        figure.size = new Vector2(Math.Min(MaxFigureWidth / (high.X - low.X), MaxFigureHeight / (high.Y - Math.Min(0, low.Y))));
    }

    /// <summary>Shows a streak reward; on the next one also how many days are claimed.</summary>
    void ShowStreak(ItemData item)
    {
        card!.SetUp(item, reward.amount);
        card.Look.Claimed = checkIn.state == DailyGiftState.Finished;
        card.Look.Selected = IsWaiting;
        card.onClick = _ => OnClick();

        var (claimed, needed) = (DataManager.Instance.dailyGiftSaveData.CalculateTotalCheckin(), DaysInStreak * (checkIn.day + 1));
        var isNext = checkIn.state == DailyGiftState.Lock && claimed >= needed - DaysInStreak;
        progressObj!.Shown = isNext;
        progressBar!.Fill = (float)claimed / needed;
        progressText!.Text = $"{claimed}/{needed}";
    }

    /// <summary>Claims the reward if it is available, otherwise shows its details.</summary>
    public void OnClick()
    {
        if (!IsWaiting)
        {
            ItemDetails.Of(Line.item)?.Invoke(Line.item, reward.amount);
            return;
        }
        panel.OnClickClaim(this);
        PressFilter.MeaningChanged();
    }

    /// <summary>Lets the figure walk into the window.</summary>
    public void WalkIn() => walkProgress = 0;

    public void Frame()
    {
        if (walkProgress < 1 && shadow is not null)
        {
            walkProgress = Math.Min(1, walkProgress + 1 / 50f);
            var left = (1 - walkProgress) * (1 - walkProgress);
            shadow.offset = new Vector2(-left * 0.9f, MathF.Abs(MathF.Sin(walkProgress * MathF.PI * 3)) * 0.05f * left);
        }
        if (view is null) return;
        pulsePhase = IsWaiting ? pulsePhase + PulseStep : 0;
        view.Scale = new Vector2(1 + MathF.Sin(pulsePhase) / 20);
    }
}
