using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data;
using Game.Shell.Kit;
using Game.Shell.Sound;

namespace Game.Shell.Rewards;

/// <summary>A reward with its card, its name, its marks and its animations.</summary>
public class RewardView : Component
{
    const float AngleStep = MathF.Tau / 100;   // angle per frame: an animation takes 25 frames
    const float Quarter = MathF.PI / 2;   // the animations follow a sine up to a quarter turn

    public ItemView card = null!;
    public Label? nameText;

    /// <summary>The scale of the card when it is not moving.</summary>
    public float defaultScale = 1;

    /// <summary>Seconds until the card turns over. Below 0 it appears without turning.</summary>
    public float turnDelay = -1;

    public RewardPackage? rewardPack { get; private set; }

    FadeGroup? fade;
    Routine motion;

    FadeGroup Fade => fade ??= Get<FadeGroup>() ?? Object.Add<FadeGroup>();

    public virtual void SetUp(RewardPackage? rewardPack)
    {
        this.rewardPack = rewardPack;
        card.onClick = _ => Preview();
        Refresh();
    }

    /// <summary>Writes name and amount in the current language.</summary>
    public void Refresh()
    {
        card.SetUp(rewardPack?.item, rewardPack?.amount ?? 0);
        nameText?.Text = rewardPack == null ? "" : ItemDetails.NameOf(rewardPack.item);
    }

    public virtual void SetClaim(bool isClaimed) => card.Look.Claimed = isClaimed;

    /// <summary>Marks a reward that has not been earned yet. Item and amount stay visible.</summary>
    public virtual void SetLock(bool isLock) => card.Look.Locked = isLock;

    /// <summary>Shows the card with a short animation, or hides it immediately.</summary>
    public virtual void SetActive(bool active)
    {
        Object.Shown = active;
        if (active) DoShow();
    }

    /// <summary>Called by a click. Shows details, or runs the reward's own action if there are none.</summary>
    public void Preview()
    {
        if (rewardPack is not { } line) return;
        if (ItemDetails.Of(line.item) is { } details) details(line.item, line.amount);
        else line.onClick?.Invoke();
    }

    // Animations

    /// <summary>Starts the animation in which the card appears or turns over.</summary>
    public void DoShow() => Move(turnDelay < 0 ? Appear() : TurnOver());

    /// <summary>Fades the card out, then hides it.</summary>
    public void DoHide() => Move(Disappear());

    /// <summary>Starts an animation and stops the one before.</summary>
    void Move(IEnumerator<Wait> steps)
    {
        motion.Stop();
        motion = StartRoutine(steps);
    }

    IEnumerator<Wait> Appear()
    {
        for (var angle = 0f; angle < Quarter; angle += AngleStep)
        {
            Set(defaultScale - 0.05f + 0.07f * MathF.Sin(angle), MathF.Sin(angle));
            yield return Wait.Frame;
        }
        Set(defaultScale, 1);
    }

    /// <summary>Turns the card over from its back.</summary>
    IEnumerator<Wait> TurnOver()
    {
        Set(defaultScale, 0);
        yield return Wait.Seconds(turnDelay);
        SoundManager.Play("RewardView.flipSFX");
        for (var angle = 0f; angle < Quarter; angle += AngleStep)
        {
            Set(defaultScale * (1.15f - 0.15f * MathF.Sin(angle)), Math.Min(1, angle * 3));
            Object.Scale = Object.Scale with { X = defaultScale * MathF.Sin(angle) };
            yield return Wait.Frame;
        }
        Set(defaultScale, 1);
    }

    IEnumerator<Wait> Disappear()
    {
        for (var angle = 0f; angle < Quarter; angle += AngleStep)
        {
            Set(defaultScale - 0.1f * MathF.Sin(angle), 1 - MathF.Sin(angle));
            yield return Wait.Frame;
        }
        Object.Hide();
    }

    void Set(float scale, float alpha)
    {
        Object.Scale = new Vector2(scale);
        Fade.alpha = alpha;
    }

    /// <summary>Ends an animation: the card has its normal size and is opaque when it is shown again.</summary>
    protected override void OnDisabled() => Set(defaultScale, 1);
}

/// <summary>A reward for collecting stars. It is locked at first; the stars on it light up when it is unlocked.</summary>
public sealed class RewardViewStarBase : RewardView
{
    public List<Image> starImgs = [];
    public Sprite? lockSprite, unlockSprite;   // a star while the reward is locked, and when it is unlocked

    public override void SetUp(RewardPackage? rewardPack)
    {
        base.SetUp(rewardPack);
        SetLock(true);
    }

    public override void SetLock(bool isLock)
    {
        base.SetLock(isLock);
        SetStars(isLock ? lockSprite : unlockSprite);
    }

    void SetStars(Sprite? sprite)
    {
        foreach (var star in starImgs) star.Sprite = sprite;
    }
}
