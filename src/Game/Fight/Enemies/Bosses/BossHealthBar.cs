using System.Numerics;
using System.Text.RegularExpressions;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hud;
using Game.Fight.Enemies.Bars;

namespace Game.Fight.Enemies.Bosses;

/// <summary>
/// The wide health bar of a boss on the screen: name, health, and a pale strip that drains after each hit, with sparks at its
/// end.
/// </summary>
public sealed partial class BossHealthBar : Component, IFrame
{
    public Image img = null!;   // the health that is left
    public Image fadeBar = null!;   // the pale strip, which drains after a hit

    public Label? text;   // the health as a number
    public Label? bossNameText;
    public ParticleEffect? barPS;   // the sparks at the end of the strip
    public Rect? psTransform;   // moves the sparks

    /// <summary>Whether the first giant gets the bar, for stages without a boss.</summary>
    [NotAuthored] public bool takesGiants;

    DrainingBar? bar;
    Character? character;   // the boss or giant whose health is shown; null if the bar is free
    float size = 897;   // width of the full bar, in canvas units

    DrainingBar Bar => bar ??= new DrainingBar(img, fadeBar, text);

    /// <summary>Hides the bar until a boss spawns, unless one already has it.</summary>
    protected override void OnStart()
    {
        Character.onSpawn -= OnSpawn;
        Character.onSpawn += OnSpawn;
        LocalizationHandler.onLanguageChanged += WriteName;
        if (character is null) Object.Hide();
    }

    protected override void OnDestroyed()
    {
        Character.onSpawn -= OnSpawn;
        LocalizationHandler.onLanguageChanged -= WriteName;
        StopListening();
    }

    /// <summary>Gives the bar to a new boss, or to a giant if <see cref="takesGiants"/> is set and the bar is free.</summary>
    void OnSpawn(Character fighter)
    {
        if (fighter.isBoss || takesGiants && fighter.isGiant && character is null) SetUp(fighter);
    }

    /// <summary>Gives the bar to a boss. Another boss that had it and still lives gets a small bar above its head.</summary>
    public void SetUp(Character boss)
    {
        CancelCall(Deactive);
        if (character is { isBoss: true, currentHp: > 0 } other && other != boss) HealthBarSpawner.Instance?.GiveBar(other);
        StopListening();
        character = boss;
        boss.onHurt += OnHurt;
        Clear();
        UpdateP(boss.currentHp, boss.GetMaxHealth());
        size = img.Rect.Width;
        Object.Show();
        barPS?.Play();
        if (psTransform is not null) psTransform.At = new Vector2(size / 2, 0);
        WriteName(LocalizationHandler.LANGUAGE);
    }

    /// <summary>Writes the name of the boss. Called again whenever the language changes.</summary>
    void WriteName(LanguageKey language)
    {
        if (bossNameText is not null && character is { } boss) bossNameText.Text = NameOf(boss);
    }

    /// <summary>The boss's title or, without one, its template's name in words: "GiantSoldier" reads "Giant Soldier".</summary>
    static string NameOf(Character boss) =>
        boss is EnemyController { title: not "" } named ? LocalizationHandler.GetText(named.title, named.title)
        : WordStart().Replace(boss.Object.Name.Replace("(Clone)", ""), " ");

    /// <summary>Finds the places in a template's name where a new word begins.</summary>
    [GeneratedRegex("(?<=[a-z])(?=[A-Z])")]
    private static partial Regex WordStart();

    /// <summary>Shows a health value. The pale strip follows slowly.</summary>
    public void UpdateP(int current, int max) => Bar.Show(current, max);

    /// <summary>Lets the next value appear without draining. Does not hide the bar.</summary>
    public void Clear() => Bar.Clear();

    /// <summary>Shows a new health. At 0 the bar hides a second later.</summary>
    void OnHurt(int hp, int maxHp, int kb, int maxKb)
    {
        UpdateP(hp, maxHp);
        if (hp > 0) return;
        barPS?.Stop();
        if (!HasCall(Deactive)) CallLater(Deactive, 1);
    }

    /// <summary>Stops listening to the boss and hides the bar.</summary>
    void Deactive()
    {
        StopListening();
        Object.Hide();
    }

    /// <summary>Stops listening to the boss. Does not hide the bar.</summary>
    void StopListening()
    {
        if (character is not null) character.onHurt -= OnHurt;
        character = null;
    }

    /// <summary>One frame: drains the pale strip, with the sparks at its end.</summary>
    public void Frame()
    {
        if (Bar.Drain() && psTransform is not null) psTransform.At = new Vector2(size * fadeBar.Fill - size / 2, 0);
    }
}
