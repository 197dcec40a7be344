using System.Numerics;
using Engine;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Damage;
using Game.Fight.Enemies;
using Game.Shell.Kit;

namespace Game.Village.Progression.Days;

/// <summary>
/// A small endless fight shown behind a window: one goblin after the other attacks the two hunters. Only figures are animated, but
/// damage and health are computed from the save's stats.
/// </summary>
public sealed class OfflineCombatTimeline : Component, IFrame
{
    const int GoblinStats = 1;
    const float Reach = 205, RunsFrom = 1150, RunsAt = 620;   // canvas units, and per second
    const float ArrowSeconds = 0.22f, RestsFor = 0.35f, Lies = 0.5f, Dissolves = 0.8f, Slides = 0.4f, WalksFor = 0.7f, BesideChest = 165;

    static readonly string[] combo =
        ["katana/normal_attack/combo_1", "katana/normal_attack/combo_2", "katana/normal_attack/combo_3", "katana/normal_attack/combo_4"];
    static readonly string[] shots = ["bow/combo_1", "bow/combo_2"];

    public SkeletonGraphic zeduz = null!, rovo = null!;

    /// <summary>Holds the hidden goblins. One at a time is shown.</summary>
    public GameObject enemies = null!;

    public GameObject arrow = null!;

    /// <summary>Shown with the hunters beside it when the fight is over.</summary>
    public GameObject? chest;

    /// <summary>Labels for damage numbers, used in turn.</summary>
    public List<Label> numbers = [];

    public bool isActive { get; private set; }

    FullSavePackage save = null!;
    SkeletonGraphic? enemy;
    int enemyLevel, health, strikes, nextNumber;
    float distance, rests, flies, staggers;
    float fallen = -1;   // seconds since the goblin's death; -1 while it lives
    float gathered;   // from 0 to 1 while the hunters walk to the chest
    (Vector2 Zeduz, Vector2 Rovo)? fights;   // the hunters' positions during the fight
    bool isOver;

    /// <summary>Shows the player's own hunters.</summary>
    /// <param name="active">False shows them after the fight.</param>
    public void SetUp(bool active) => Begin(DataManager.Instance.fullSavePackage, active);

    /// <summary>Shows the hunters of another save, always fighting.</summary>
    public void SetUp(FullSavePackage save) => Begin(save, active: true);

    void Begin(FullSavePackage save, bool active)
    {
        (this.save, isActive) = (save, active);
        Dress(zeduz, 0);
        Dress(rovo, 1);
        zeduz.Animation.Event += (_, mark) => { if (IsHit(mark)) Strike(hunter: 0); };
        rovo.Animation.Event += (_, mark) => { if (IsHit(mark) && enemy != null && !arrow.Shown) Shoot(); };
        fights ??= (zeduz.Object.LocalPosition, rovo.Object.LocalPosition);
        foreach (var goblin in enemies.Children) goblin.Hide();
        foreach (var number in numbers) number.Object.Hide();
        arrow.Hide();
        enemy = null;
        (isOver, gathered) = (false, active ? 0 : 1);
        Gather();
        if (active) Spawn(save.userSaveData.level);
        else Finish();
    }

    /// <summary>
    /// Puts on a hunter's outfit and weapon skin. This replaces the animation, so event handlers must be added again.
    /// </summary>
    void Dress(SkeletonGraphic figure, int hunter)
    {
        var info = save.cis.listCharacter[hunter];
        HunterOutfit.Dress(figure, info.GetSkinID(save.playerInventory), info.GetWeaponSkinID(save.playerInventory));
    }

    static bool IsHit(AnimationEvent mark) => mark is { Name: "attack_tracking", Text: "start" };

    /// <summary>Ends the fight after the current goblin.</summary>
    public void Pause()
    {
        isActive = false;
        if (enemy is null) Finish();
    }

    void Finish()
    {
        isOver = true;
        chest?.Show();
        Play(zeduz, gathered < 1 ? "katana/run" : "katana/victory");
        Play(rovo, gathered < 1 ? "bow/run" : "bow/victory");
    }

    /// <summary>Moves the hunters to both sides of the chest.</summary>
    void Gather()
    {
        if (isOver && gathered < 1 && (gathered = Math.Min(1, gathered + Clock.FrameSeconds / WalksFor)) >= 1) Finish();
        zeduz.Object.LocalPosition = Vector2.Lerp(fights!.Value.Zeduz, new Vector2(BesideChest, 0), gathered);
        rovo.Object.LocalPosition = Vector2.Lerp(fights.Value.Rovo, new Vector2(-BesideChest, 0), gathered);
        zeduz.size = new Vector2(gathered < 1 ? 1 : -1, 1);
    }

    public void Spawn(int enemyLevel)
    {
        if (!isActive) return;
        this.enemyLevel = enemyLevel;
        chest?.Hide();
        var goblin = enemies.Children[Dice.Range(0, enemies.Children.Count)];
        enemy = goblin.Get<SkeletonGraphic>()!;
        health = SheetDataManager.Instance.dataStat.Get(GoblinStats, Math.Max(1, enemyLevel)).hp;
        (distance, strikes, fallen, rests, staggers) = (RunsFrom, 0, -1, 0, 0);
        enemy.Look = default;
        Place();
        goblin.Show();
        Play(enemy, "run/fight");
        Play(zeduz, "katana/idle/fight");
        Play(rovo, "bow/idle/fight");
    }

    static void Play(SkeletonGraphic figure, string clip)
    {
        if (!figure.Animation.IsPlaying(clip)) figure.Animation.Set(clip, loop: true);
    }

    public void Frame()
    {
        FlyArrow();
        if (isOver) Gather();
        if (enemy is null) return;
        if (fallen >= 0) Fall();
        else if (distance > Reach) Approach();
        else Fight();
        Place();
    }

    void Approach()
    {
        if (distance < RunsFrom * 0.75f) Draw();
        distance = Math.Max(Reach, distance - RunsAt * Clock.FrameSeconds);
        if (distance <= Reach) Play(enemy!, "idle/fight");
    }

    /// <summary>Zeduz attacks in combos, with a short rest after each.</summary>
    void Fight()
    {
        staggers = Math.Max(0, staggers - Clock.FrameSeconds);
        Draw();
        if (zeduz.Animation.Current is { Loops: false }) return;
        if ((rests -= Clock.FrameSeconds) > 0) return;
        zeduz.Animation.Set(combo[strikes % combo.Length]);
        zeduz.Animation.Queue("katana/idle/fight", loop: true);
        if (++strikes % combo.Length == 0) rests = RestsFor;
    }

    /// <summary>Lets Rovo shoot at random moments.</summary>
    void Draw()
    {
        if (rovo.Animation.Current is { Loops: false } || Dice.Value > 0.04f) return;
        rovo.Animation.Set(Dice.Pick(shots));
        rovo.Animation.Queue("bow/idle/fight", loop: true);
    }

    void Shoot()
    {
        flies = 0;
        arrow.Show();
    }

    void FlyArrow()
    {
        if (!arrow.Shown) return;
        flies += Clock.FrameSeconds / ArrowSeconds;
        var from = rovo.Object.LocalPosition + new Vector2(90, 190);
        var to = enemy is null ? from + new Vector2(700, 0) : enemy.Object.LocalPosition + new Vector2(0, 110);
        arrow.Placement!.At = Vector2.Lerp(from, to, Math.Min(1, flies));
        if (flies < 1) return;
        arrow.Hide();
        Strike(hunter: 1);
    }

    void Strike(int hunter)
    {
        if (enemy is null || fallen >= 0 || hunter == 0 && distance > Reach + 60) return;
        var stats = SheetDataManager.Instance.dataStat.Get(GoblinStats, Math.Max(1, enemyLevel));
        var damage = Math.Max(1, (int)(save.cis.listCharacter[hunter].attack / DamageCalculator.DefenceDivisor(stats.def) * Dice.Range(0.92f, 1.08f)));
        OnHurt(health -= damage);
        Show(damage);
    }

    void OnHurt(int left)
    {
        enemy!.Look = enemy.Look with { Flash = 0.7f };
        if (left <= 0)
        {
            fallen = 0;
            enemy.Animation.Set("die/end");
            return;
        }
        if (staggers > 0 || distance > Reach) return;
        staggers = 0.3f;
        enemy.Animation.Set("get_hit/1");
        enemy.Animation.Queue("idle/fight", loop: true);
    }

    void Fall()
    {
        fallen += Clock.FrameSeconds;
        if (fallen < Slides) distance += 260 * Clock.FrameSeconds;
        enemy!.Look = enemy.Look with { Dissolve = Math.Clamp((fallen - Lies) / Dissolves, 0, 1) };
        if (fallen < Lies + Dissolves) return;
        enemy.Object.Hide();
        enemy = null;
        if (isActive) Spawn(enemyLevel);
        else Finish();
    }

    void Place()
    {
        if (enemy is null) return;
        enemy.Object.LocalPosition = zeduz.Object.LocalPosition + new Vector2(distance, 0);
        if (enemy.Look.Flash > 0) enemy.Look = enemy.Look with { Flash = Math.Max(0, enemy.Look.Flash - 0.08f) };
    }

    void Show(int damage)
    {
        var number = numbers[nextNumber++ % numbers.Count];
        number.Text = GameUtility.Amount(damage);
        number.Object.Placement!.At = enemy!.Object.LocalPosition + new Vector2(Dice.Range(-75f, 75f), 240 + 45 * (nextNumber % 3));
        number.Object.Hide();
        number.Object.Show();   // restarts its animation
    }
}
