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
/// A small fight behind a window: both hunters stand their ground, and one goblin after the other comes running. It is a
/// play by figures that anybody may watch for hours, but health and blows are those of the save and of its level.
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

    /// <summary>Who may come, hidden; one of them at a time.</summary>
    public GameObject enemies = null!;

    public GameObject arrow = null!;

    /// <summary>What they have earned; they stand beside it when nobody comes any more.</summary>
    public GameObject? chest;

    /// <summary>Damage that rises and fades, used in turn.</summary>
    public List<Label> numbers = [];

    public bool isActive { get; private set; }

    FullSavePackage save = null!;
    SkeletonGraphic? enemy;
    int enemyLevel, health, strikes, nextNumber;
    float distance, rests, flies, staggers;
    float fallen = -1;   // seconds since its last blow
    float gathered;   // 1 once both stand beside the chest
    (Vector2 Zeduz, Vector2 Rovo)? fights;   // where they stand until then
    bool isOver;

    /// <summary>The player's own hunters.</summary>
    /// <param name="active">Otherwise they have finished and nobody comes.</param>
    public void SetUp(bool active) => Begin(DataManager.Instance.fullSavePackage, active);

    /// <summary>Somebody else's, who always have something to do.</summary>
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

    /// <summary>Whoever is dressed is a new figure, to which nobody listens yet.</summary>
    void Dress(SkeletonGraphic figure, int hunter)
    {
        var info = save.cis.listCharacter[hunter];
        WornLook.Dress(figure, info.GetSkinID(save.playerInventory), info.GetWeaponSkinID(save.playerInventory));
    }

    static bool IsHit(AnimationEvent mark) => mark is { Name: "attack_tracking", Text: "start" };

    /// <summary>The present goblin is the last one.</summary>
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

    /// <summary>They walk to the chest, one to each side.</summary>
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

    /// <summary>One blow after the other, with a breath after each series.</summary>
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

    /// <summary>Rovo shoots whenever his hands are free.</summary>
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
        var damage = Math.Max(1, (int)(save.cis.listCharacter[hunter].attack / DamageCalculator.Armour(stats.def) * Dice.Range(0.92f, 1.08f)));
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
        number.Object.Show();   // its motion begins anew
    }
}
