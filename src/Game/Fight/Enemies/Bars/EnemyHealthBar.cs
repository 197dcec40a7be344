using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Bars;

/// <summary>
/// The small health bar above an enemy. It shows the enemy's level and, once the enemy is hurt, its health instead. Where bars
/// would overlap, those of hurt enemies are stacked, and of the others only one is shown. Beside a hunter, a bar moves aside so as
/// not to cover the face, and is hidden while its enemy is too close for that.
/// </summary>
public sealed class EnemyHealthBar : Component, ILateFrame
{
    const float HeightAboveFeet = 3.3f;   // for an enemy of height 1, in units
    const float WayShare = 0.2f;   // share of the remaining way to its place that a bar moves per frame
    const float HideSeconds = 0.1f;   // for a bar to fade out, or in again

    /// <summary>Size of a bar with its texts, in units.</summary>
    static readonly Vector2 barSize = new(1.3f, 0.62f);

    /// <summary>
    /// A raised bar only comes down once it is clear of the others by this distance to the side, in units. Otherwise, bars would
    /// move up and down while their enemies push each other to and fro.
    /// </summary>
    const float RaisedMargin = 0.6f;

    // In units, from a hunter's feet: a bar in this area covers the face
    const float Chin = 1.9f;   // lowest height at which a bar covers the face
    const float Crown = 3.75f;   // height from which a bar is clear of the face
    const float FaceHalfWidth = 1.9f;   // distance to the side from which a bar is clear of the face, also while the hunter leans out to attack
    const float LongestStepAside = 1;   // a bar that would have to go farther from its enemy is hidden

    /// <summary>The visible bars. Earlier ones get the lower rows.</summary>
    static readonly List<EnemyHealthBar> visibleBars = [];

    public WorldText? hpText, levelText;

    /// <summary>The fill; its x scale is the share of health left.</summary>
    public GameObject bar = null!;

    /// <summary>All sprites of the bar, which fade together.</summary>
    public List<SpriteRenderer> srs = [];

    /// <summary>Fades the bar out where there is no room for it.</summary>
    public FadeGroup overlapFade = null!;

    Character? target;
    Vector2 offset = new(0, HeightAboveFeet);   // from the enemy's feet to the bar
    Vector2 shift;   // from the bar's usual place, in units: see Follow
    bool hasRoom;   // false while another bar is shown in its place, or its enemy is too close to the hunter's face
    int hp, maxHp;
    bool isVisible = true;   // false while the enemy is hidden or still appears
    Routine fade;   // fades the bar in when its enemy reappears

    bool IsHurt => hp < maxHp;

    /// <summary>Puts the bar above an enemy and follows it. The bar hides when the enemy dies or is hidden.</summary>
    public void Register(Character character)
    {
        Release();
        target = character;
        WriteLevel(LocalizationHandler.LANGUAGE);
        character.onHurt += OnUpdate;
        character.onVisible += OnVisible;
        Character.onDie -= OnDie;
        Character.onDie += OnDie;

        (hp, maxHp) = (character.currentHp, character.GetMaxHealth());
        offset.Y = character.height * HeightAboveFeet;
        (shift, hasRoom, overlapFade.alpha) = (Vector2.Zero, true, 1);
        Follow();
        UpdateParams();
        Object.Show();
        OnVisible(true, true);
        if (character.isFreezeUpdate) OnVisible(false, true);   // still appearing: the bar is shown once the enemy raises onVisible
    }

    /// <summary>Writes the level of the enemy. Called again whenever the language changes.</summary>
    void WriteLevel(LanguageKey language)
    {
        if (levelText is not null && target is { } enemy) levelText.Text = enemy.level > 0 ? GameUtility.Level(enemy.level) : "";
    }

    /// <summary>Adds the bar to the visible ones, which are stacked.</summary>
    protected override void OnEnabled()
    {
        visibleBars.Add(this);
        LocalizationHandler.onLanguageChanged += WriteLevel;
    }

    /// <summary>
    /// Removes the bar from the visible ones, and stops listening to the enemy: later hits would show the bar again.
    /// </summary>
    protected override void OnDisabled()
    {
        visibleBars.Remove(this);
        LocalizationHandler.onLanguageChanged -= WriteLevel;
        Release();
    }

    protected override void OnDestroyed() => Character.onDie -= OnDie;

    /// <summary>Stops listening to the enemy. Does not hide the bar.</summary>
    void Release()
    {
        if (target is null) return;
        target.onHurt -= OnUpdate;
        target.onVisible -= OnVisible;
        target = null;
    }

    /// <summary>Shows a new health, and hides the bar at 0. Poise (kb) is not shown.</summary>
    void OnUpdate(int hp, int maxHp, int kb, int maxKb)
    {
        (this.hp, this.maxHp) = (hp, maxHp);
        if (hp <= 0)
        {
            Object.Hide();
            return;
        }
        Object.Show();
        UpdateParams();
    }

    void OnDie(Character victim, Character? attacker, int skillSource)
    {
        if (victim == target) Object.Hide();
    }

    /// <summary>Shows the health of a hurt enemy, or the level of an unhurt one.</summary>
    void UpdateParams()
    {
        if (hpText is not null)
        {
            Span<char> text = stackalloc char[16];
            hpText.SetText(text[..GameUtility.Write(hp, text)]);
            hpText.Object.Shown = IsHurt;
            levelText?.Object.Shown = !IsHurt;
        }
        bar.Scale = bar.Scale with { X = maxHp > 0 ? Math.Clamp((float)hp / maxHp, 0, 1) : 0 };
    }

    /// <summary>One frame: follows the enemy, and hides with it.</summary>
    public void LateFrame()
    {
        if (target is { Object.IsActive: false }) Object.Hide();
        else Follow();
    }

    /// <summary>
    /// One frame: moves the bar above the enemy, but clear of the hunter's face and of other bars. Without room for it, the bar fades
    /// out where it is, and reappears in its new place.
    /// </summary>
    void Follow()
    {
        if (target is null) return;
        var usual = target.Object.LocalPosition + offset;
        var aside = StepAside(usual);
        var place = usual + new Vector2(aside, 0);
        if (IsHurt) place = AboveOthers(place);
        hasRoom = Math.Abs(aside) <= LongestStepAside && (IsHurt || !IsCoveredByOther(place));
        if (overlapFade.alpha == 0) shift = place - usual;
        else if (hasRoom) shift += (place - usual - shift) * WayShare;
        Object.LocalPosition = usual + shift;
        overlapFade.alpha = Interpolation.MoveToward(overlapFade.alpha, hasRoom ? 1 : 0, Clock.FrameSeconds / HideSeconds);
    }

    /// <summary>How far a bar at that place must move so as not to cover the hunter's face: to the right if positive, 0 if it does not cover it.</summary>
    static float StepAside(Vector2 place)
    {
        if (PlayerController.Instance is not { isDead: false } hunter) return 0;
        var offset = place - hunter.Object.Position;
        var covers = Math.Abs(offset.X) < FaceHalfWidth && offset.Y is > Chin and < Crown;
        return covers ? MathF.CopySign(FaceHalfWidth, offset.X) - offset.X : 0;
    }

    /// <summary>Returns the place, or one above it that is clear of the earlier bars of hurt enemies.</summary>
    Vector2 AboveOthers(Vector2 place)
    {
        var margin = shift.Y > barSize.Y / 2 ? RaisedMargin : 0;
        foreach (var other in visibleBars)
        {
            if (other == this) break;
            if (other is { IsHurt: true, hasRoom: true } && other.Overlaps(place, margin)) place.Y = other.Object.LocalPosition.Y + barSize.Y;
        }
        return place;
    }

    /// <summary>Whether a bar of a hurt enemy, or an earlier visible one, takes that place.</summary>
    bool IsCoveredByOther(Vector2 place)
    {
        var isEarlier = true;
        foreach (var other in visibleBars)
        {
            if (other == this)
            {
                isEarlier = false;
                continue;
            }
            var hasPriority = other.IsHurt || isEarlier;
            if (hasPriority && other.hasRoom && other.Overlaps(place)) return true;
        }
        return false;
    }

    /// <summary>Whether this bar would overlap another one at that place, or has less than the margin between them.</summary>
    bool Overlaps(Vector2 place, float margin = 0)
    {
        var offset = Vector2.Abs(Object.LocalPosition - place);
        return offset.X < barSize.X + margin && offset.Y < barSize.Y;
    }

    /// <summary>Hides the bar with its enemy, or shows it again: at once if quick, else by fading it in.</summary>
    void OnVisible(bool isVisible, bool isQuick)
    {
        if (isVisible == this.isVisible) return;
        this.isVisible = isVisible;
        fade.Stop();
        if (isQuick) SetAlpha(isVisible ? 1 : 0);
        else fade = StartRoutine(FadeIn());
    }

    IEnumerator<Wait> FadeIn()
    {
        for (var angle = 0f; angle < MathF.PI / 2; angle += MathF.PI / 20)
        {
            SetAlpha(MathF.Sin(angle));
            yield return Wait.Frame;
        }
        SetAlpha(1);
    }

    void SetAlpha(float alpha)
    {
        foreach (var part in srs) part.color = part.color.WithAlpha(alpha);
        if (hpText is not null) hpText.color = Color.White.WithAlpha(alpha);
        if (levelText is not null) levelText.color = levelText.color.WithAlpha(alpha);
    }
}
