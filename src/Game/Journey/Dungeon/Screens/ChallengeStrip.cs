using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Journey.Dungeon.Rules;
using Game.Journey.Dungeon.Run;
using Game.Shell.Kit;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>
/// Shows the rules of a challenge during the fight: rules that can lose the run as large tags, the others as small icons.
/// </summary>
public sealed class ChallengeStrip : Component
{
    public GameObject limits = null!;   // holds the large tags
    public GameObject signs = null!;   // holds the small icons

    /// <summary>Moved down to make room while there are rules.</summary>
    public Rect? below;

    /// <summary>Shows the tier.</summary>
    public Image? tierSign;

    float usualY = float.NaN;   // Y position of the object below when there are no rules; NaN until it is known

    /// <summary>Shows the rules of the running dungeon.</summary>
    public void SetUp()
    {
        var run = BattleDungeonController.Instance!;
        foreach (var old in limits.Children.Concat(signs.Children).ToArray()) old.Destroy();
        foreach (var rule in run.rules.All)
            Assets.Copy(rule.CanLose ? "RuleTag" : "RuleSign", rule.CanLose ? limits : signs).Get<ChallengeTag>()!.SetUp(rule);
        tierSign?.Object.Shown = run.Kind.Sign != null;
        if (run.Kind.Sign is { } sign) tierSign?.Sprite = SpriteLibrary.Get(sign);
        if (below == null) return;
        if (float.IsNaN(usualY)) usualY = below.At.Y;
        below.At = below.At with { Y = usualY - (run.rules.All.Count > 0 ? ((Rect)Object.Placement!).Height : 0) };
    }

    /// <summary>Writes the rules in the current language.</summary>
    public void Refresh()
    {
        foreach (var tag in this.AllBelow<ChallengeTag>()) tag.Write();
    }
}

/// <summary>A rule during the fight. Turns amber when it is nearly broken, and red when it is.</summary>
public sealed class ChallengeTag : Component, IFrame, IHasTooltip
{
    const float WarningShare = 1 / 3f;   // of the allowed hits, health or time
    const float PulseSeconds = 0.35f;

    public Image icon = null!;
    public Label text = null!;
    public Image? paper, strip;   // null on small icons

    string? IHasTooltip.Tooltip => challenge is null ? null : DungeonChallengeDataSO.Describe(challenge.id, challenge.Strength);

    DungeonChallengeDataSO? challenge;
    string shown = "";   // the text at the last change
    float pulse;   // what is left of the pulse, from 1 to 0

    public void SetUp(DungeonChallengeDataSO challenge)
    {
        this.challenge = challenge;
        icon.Sprite = SpriteLibrary.Get($"icons/challenges/{challenge.id}");
        challenge.onUpdated += Refresh;
        Refresh(challenge);
        pulse = 0;
    }

    /// <summary>Shows how much of the limit is left. Starts a pulse if the rule is nearly broken.</summary>
    void Refresh(DungeonChallengeDataSO rule)
    {
        if (rule.Status == shown) return;
        Write();
        if (paper == null || strip == null) return;
        var look = rule.Left > WarningShare ? "ok" : rule.Left <= 0 && CanBeBroken ? "lost" : "near";
        paper.Sprite = SpriteLibrary.Get("modes/rule-" + look);
        strip.Sprite = SpriteLibrary.Get(look == "ok" ? "ui/bar-jade" : "ui/bar-red");
        strip.Fill = rule.Left;
        text.color = look == "lost" ? Palette.Paper : Palette.Ink;
        if (look == "ok") return;
        pulse = 1;
        SoundManager.Play(look == "lost" ? "ChallengeTag.lostSFX" : "ChallengeTag.pulseSFX");
    }

    /// <summary>Rules apply only in fights. In a side quest or on platforms, health below the limit loses nothing.</summary>
    static bool CanBeBroken => BattleDungeonController.Instance is { isReady: true } or { isLost: true };

    internal void Write() => text.Text = shown = challenge!.Status;

    /// <summary>One frame of the pulse after a warning.</summary>
    public void Frame()
    {
        if (pulse <= 0) return;
        pulse = Math.Max(0, pulse - Clock.FrameSeconds / PulseSeconds);
        Object.Scale = new Vector2(1 + 0.08f * MathF.Sin(pulse * MathF.PI));
    }

    protected override void OnDestroyed() => challenge?.onUpdated -= Refresh;
}
