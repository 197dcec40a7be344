/*
 * Ties a bar to one enemy at a time: Register subscribes to its events, Release lets go of them.
 * Hurt events bring new numbers, LateFrame keeps the place, and visibility events set or fade the
 * alpha. A bar can be registered again for another enemy.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Combat;

namespace Game.Enemies;

/// <summary>The small bar over an enemy: level, health and what is left of it. It follows its enemy and vanishes with it.</summary>
public sealed class EnemyHealthBar : Component, ILateFrame
{
    const float HeadRoom = 3.3f;

    public WorldText? hpText, levelText;

    /// <summary>The fill; its x scale is the share of health left.</summary>
    public GameObject bar = null!;

    /// <summary>All its pictures, which fade together.</summary>
    public List<SpriteRenderer> srs = [];

    Character? target;
    Vector2 offset = new(0, HeadRoom);
    int hp, maxHp;
    bool isVisible = true;
    Routine fade;

    public void Register(Character character)
    {
        // Lets go of the former enemy first, or its hits would still change this bar.
        Release();
        target = character;
        if (levelText is not null) levelText.Text = "Lv." + character.level;
        character.onHurt += OnUpdate;
        character.onVisible += OnVisible;
        // The event is static and Release leaves it alone, so removing before adding keeps a
        // reused bar subscribed just once.
        Character.onDie -= OnDie;
        Character.onDie += OnDie;

        (hp, maxHp) = (character.currentHp, character.cInfo.hp);
        offset.Y = character.height * HeadRoom;
        Follow();
        UpdateParams();
        Object.Show();
        // Undoes the hiding that an earlier enemy may have left behind; does nothing if the bar
        // already counts as visible.
        OnVisible(true, true);
        if (character.isFreezeUpdate) OnVisible(false, true);   // still appearing: it shows itself when it is there
    }

    protected override void OnDisabled() => Release();
    /// <summary>
    /// The static event would otherwise keep the destroyed bar reachable and go on calling it.
    /// </summary>
    protected override void OnDestroyed() => Character.onDie -= OnDie;

    void Release()
    {
        if (target is null) return;
        target.onHurt -= OnUpdate;
        target.onVisible -= OnVisible;
        target = null;
    }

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
        // Deaths of all characters arrive here; after Release the target is null and matches none.
        if (victim == target) Object.Hide();
    }

    void UpdateParams()
    {
        if (hpText is not null)
        {
            // The longest int, -2147483648, has 11 characters, so 12 are enough and no string is
            // made.
            Span<char> text = stackalloc char[12];
            hp.TryFormat(text, out var length);
            hpText.SetText(text[..length]);
        }
        // Health 30 of 120 gives 0.25; a maximum of 0 gives an empty bar instead of a division by
        // zero.
        bar.Scale = bar.Scale with { X = maxHp > 0 ? Math.Clamp((float)hp / maxHp, 0, 1) : 0 };
    }

    public void LateFrame()
    {
        if (target is { Object.IsActive: false }) Object.Hide();
        else Follow();
    }

    void Follow()
    {
        // Local positions are copied, so bar and enemy must share the same parent space.
        if (target is not null) Object.LocalPosition = target.Object.LocalPosition + offset;
    }

    // Enemies that hide take their bar along

    void OnVisible(bool isVisible, bool isQuick)
    {
        if (isVisible == this.isVisible) return;
        this.isVisible = isVisible;
        // A fade still running would overwrite the alpha set next.
        fade.Stop();
        if (isQuick) SetAlpha(isVisible ? 1 : 0);
        else fade = StartRoutine(FadeIn());
    }

    IEnumerator<Wait> FadeIn()
    {
        // The sine rises fast and then levels off: after five steps of a twentieth of pi, alpha is
        // already about 0.71. It counts frames, not seconds.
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
        // The health number turns white whatever its colour was, while the other parts keep
        // theirs.
        if (hpText is not null) hpText.color = Color.White.WithAlpha(alpha);
        if (levelText is not null) levelText.color = levelText.color.WithAlpha(alpha);
    }
}
