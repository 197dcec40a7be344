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
    const int GoblinStats = 1;   // the enemy id whose stats all goblins have
    const float AttackDistance = 205, SpawnDistance = 1150, DistanceFromChest = 165, RunSpeed = 620;   // canvas units, and per second
    const float ArrowFlightSeconds = 0.22f, RestSeconds = 0.35f, WalkSeconds = 0.7f;   // rest: Zeduz's pause after a combo; walk: to the chest
    const float SlideSeconds = 0.4f, LieSeconds = 0.5f, DissolveSeconds = 0.8f;   // a defeated goblin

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

    /// <summary>More goblins will come after the current one.</summary>
    public bool isActive { get; private set; }

    FullSavePackage save = null!;
    SkeletonGraphic? enemy;
    int enemyLevel, health, comboHits, nextNumber;   // the goblin's level and health; Zeduz's hits on it; index of the next damage label
    float distance, restLeft, arrowProgress, staggerLeft;   // from Zeduz to the goblin; seconds until the next combo; from 0 to 1; seconds
    float deadFor = -1;   // seconds since the goblin's death; -1 while it lives
    float walkProgress;   // from 0 to 1 while the hunters walk to the chest
    (Vector2 Zeduz, Vector2 Rovo)? fightPositions;
    bool isOver;   // no more goblins come: the hunters walk to the chest

    /// <summary>Shows the player's own hunters.</summary>
    /// <param name="active">False shows them after the fight.</param>
    public void SetUp(bool active) => Begin(DataManager.Instance.fullSavePackage, active);

    /// <summary>Shows the hunters of another save, always fighting.</summary>
    public void SetUp(FullSavePackage save) => Begin(save, active: true);

    /// <summary>Begins a fight, or shows the hunters after one.</summary>
    void Begin(FullSavePackage save, bool active)
    {
        (this.save, isActive) = (save, active);
        Dress(zeduz, 0);
        Dress(rovo, 1);
        zeduz.Animation.Event += (_, mark) => { if (IsHit(mark)) Strike(hunter: 0); };
        rovo.Animation.Event += (_, mark) => { if (IsHit(mark) && enemy != null && !arrow.Shown) Shoot(); };
        fightPositions ??= (zeduz.Object.LocalPosition, rovo.Object.LocalPosition);
        foreach (var goblin in enemies.Children) goblin.Hide();
        foreach (var number in numbers) number.Object.Hide();
        arrow.Hide();
        enemy = null;
        (isOver, walkProgress) = (false, active ? 0 : 1);
        WalkToChest();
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

    /// <summary>Shows the hunters beside the chest, or on their way to it.</summary>
    void Finish()
    {
        isOver = true;
        chest?.Show();
        Play(zeduz, walkProgress < 1 ? "katana/run" : "katana/victory");
        Play(rovo, walkProgress < 1 ? "bow/run" : "bow/victory");
    }

    /// <summary>One frame of the hunters' walk to both sides of the chest. At the beginning of a fight, puts them back.</summary>
    void WalkToChest()
    {
        if (isOver && walkProgress < 1 && (walkProgress = Math.Min(1, walkProgress + Clock.FrameSeconds / WalkSeconds)) >= 1) Finish();
        zeduz.Object.LocalPosition = Vector2.Lerp(fightPositions!.Value.Zeduz, new Vector2(DistanceFromChest, 0), walkProgress);
        rovo.Object.LocalPosition = Vector2.Lerp(fightPositions.Value.Rovo, new Vector2(-DistanceFromChest, 0), walkProgress);
        zeduz.size = new Vector2(walkProgress < 1 ? 1 : -1, 1);
    }

    /// <summary>Sends a random goblin of this level. Does nothing after <see cref="Pause"/>.</summary>
    public void Spawn(int enemyLevel)
    {
        if (!isActive) return;
        this.enemyLevel = enemyLevel;
        chest?.Hide();
        var goblin = enemies.Children[Dice.Range(0, enemies.Children.Count)];
        enemy = goblin.Get<SkeletonGraphic>()!;
        health = SheetDataManager.Instance.dataStat.Get(GoblinStats, Math.Max(1, enemyLevel)).hp;
        (distance, comboHits, deadFor, restLeft, staggerLeft) = (SpawnDistance, 0, -1, 0, 0);
        enemy.Look = default;
        PlaceEnemy();
        goblin.Show();
        Play(enemy, "run/fight");
        Play(zeduz, "katana/idle/fight");
        Play(rovo, "bow/idle/fight");
    }

    /// <summary>Loops a clip. If it is already playing, it does not start again.</summary>
    static void Play(SkeletonGraphic figure, string clip)
    {
        if (!figure.Animation.IsPlaying(clip)) figure.Animation.Set(clip, loop: true);
    }

    public void Frame()
    {
        FlyArrow();
        if (isOver) WalkToChest();
        if (enemy is null) return;
        if (deadFor >= 0) UpdateDeath();
        else if (distance > AttackDistance) Approach();
        else Fight();
        PlaceEnemy();
    }

    /// <summary>One frame of the goblin's run toward Zeduz, during which Rovo may shoot.</summary>
    void Approach()
    {
        if (distance < SpawnDistance * 0.75f) ShootAtRandom();
        distance = Math.Max(AttackDistance, distance - RunSpeed * Clock.FrameSeconds);
        if (distance <= AttackDistance) Play(enemy!, "idle/fight");
    }

    /// <summary>One frame of the fight: Zeduz attacks in combos, with a short rest after each, and Rovo shoots.</summary>
    void Fight()
    {
        staggerLeft = Math.Max(0, staggerLeft - Clock.FrameSeconds);
        ShootAtRandom();
        if (zeduz.Animation.Current is { Loops: false }) return;
        if ((restLeft -= Clock.FrameSeconds) > 0) return;
        zeduz.Animation.Set(combo[comboHits % combo.Length]);
        zeduz.Animation.Queue("katana/idle/fight", loop: true);
        if (++comboHits % combo.Length == 0) restLeft = RestSeconds;
    }

    /// <summary>Called each frame: lets Rovo shoot at random moments.</summary>
    void ShootAtRandom()
    {
        if (rovo.Animation.Current is { Loops: false } || Dice.Value > 0.04f) return;
        rovo.Animation.Set(Dice.Pick(shots));
        rovo.Animation.Queue("bow/idle/fight", loop: true);
    }

    void Shoot()
    {
        arrowProgress = 0;
        arrow.Show();
    }

    /// <summary>One frame of the arrow's flight. The arrow always hits the goblin.</summary>
    void FlyArrow()
    {
        if (!arrow.Shown) return;
        arrowProgress += Clock.FrameSeconds / ArrowFlightSeconds;
        var from = rovo.Object.LocalPosition + new Vector2(90, 190);
        var to = enemy is null ? from + new Vector2(700, 0) : enemy.Object.LocalPosition + new Vector2(0, 110);
        arrow.Placement!.At = Vector2.Lerp(from, to, Math.Min(1, arrowProgress));
        if (arrowProgress < 1) return;
        arrow.Hide();
        Strike(hunter: 1);
    }

    /// <summary>Damages the goblin, unless it is dead or out of Zeduz's reach.</summary>
    /// <param name="hunter">0 Zeduz, 1 Rovo.</param>
    void Strike(int hunter)
    {
        if (enemy is null || deadFor >= 0 || hunter == 0 && distance > AttackDistance + 60) return;
        var stats = SheetDataManager.Instance.dataStat.Get(GoblinStats, Math.Max(1, enemyLevel));
        var damage = Math.Max(1, (int)(save.cis.listCharacter[hunter].attack / DamageCalculator.DefenceDivisor(stats.def) * Dice.Range(0.92f, 1.08f)));
        OnHurt(health -= damage);
        ShowDamage(damage);
    }

    /// <summary>Shows a hit on the goblin: it staggers, or dies if no health is left.</summary>
    /// <param name="left">The goblin's remaining health.</param>
    void OnHurt(int left)
    {
        enemy!.Look = enemy.Look with { Flash = 0.7f };
        if (left <= 0)
        {
            deadFor = 0;
            enemy.Animation.Set("die/end");
            return;
        }
        if (staggerLeft > 0 || distance > AttackDistance) return;
        staggerLeft = 0.3f;
        enemy.Animation.Set("get_hit/1");
        enemy.Animation.Queue("idle/fight", loop: true);
    }

    /// <summary>One frame of the goblin's death. At its end, the next goblin comes or the fight is over.</summary>
    void UpdateDeath()
    {
        deadFor += Clock.FrameSeconds;
        if (deadFor < SlideSeconds) distance += 260 * Clock.FrameSeconds;
        enemy!.Look = enemy.Look with { Dissolve = Math.Clamp((deadFor - LieSeconds) / DissolveSeconds, 0, 1) };
        if (deadFor < LieSeconds + DissolveSeconds) return;
        enemy.Object.Hide();
        enemy = null;
        if (isActive) Spawn(enemyLevel);
        else Finish();
    }

    void PlaceEnemy()
    {
        if (enemy is null) return;
        enemy.Object.LocalPosition = zeduz.Object.LocalPosition + new Vector2(distance, 0);
        if (enemy.Look.Flash > 0) enemy.Look = enemy.Look with { Flash = Math.Max(0, enemy.Look.Flash - 0.08f) };
    }

    void ShowDamage(int damage)
    {
        var number = numbers[nextNumber++ % numbers.Count];
        number.Text = GameUtility.Amount(damage);
        number.Object.Placement!.At = enemy!.Object.LocalPosition + new Vector2(Dice.Range(-75f, 75f), 240 + 45 * (nextNumber % 3));
        number.Object.Hide();
        number.Object.Show();   // restarts its animation
    }
}
