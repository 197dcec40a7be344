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
/// A small endless fight for show: one goblin after the other attacks the two hunters. There are only animated figures, but
/// damage and health are computed from the stats in the save.
/// </summary>
public sealed class OfflineCombatTimeline : Component, IFrame
{
    const int GoblinStatsId = 1;   // the enemy id whose stats all goblins have
    const float AttackDistance = 205;   // from Zeduz to the goblin during the fight, in canvas units
    const float SpawnDistance = 1150;   // from Zeduz to a new goblin, in canvas units
    const float DistanceFromChest = 165;   // from the chest to each hunter after the fight, in canvas units
    const float RunSpeed = 620;   // of a goblin, in canvas units per second
    const float ArrowFlightSeconds = 0.22f;
    const float RestSeconds = 0.35f;   // Zeduz's pause after a combo
    const float WalkSeconds = 0.7f;   // the hunters' way to the chest
    const float SlideSeconds = 0.4f;   // how long a defeated goblin slides away from Zeduz
    const float LieSeconds = 0.5f;   // from a goblin's defeat until it dissolves
    const float DissolveSeconds = 0.8f;

    /// <summary>The clips of Zeduz's attacks, in order.</summary>
    static readonly string[] combo =
        ["katana/normal_attack/combo_1", "katana/normal_attack/combo_2", "katana/normal_attack/combo_3", "katana/normal_attack/combo_4"];

    static readonly string[] shots = ["bow/combo_1", "bow/combo_2"];   // clips of Rovo's attacks; one is chosen at random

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

    FullSavePackage save = null!;   // whose hunters are shown
    SkeletonGraphic? enemy;   // the goblin; null between two goblins and after the fight
    int enemyLevel;
    int health;   // of the goblin
    int attackCount;   // how often Zeduz has attacked the goblin
    int nextNumber;   // counts the damage numbers, to use the labels in turn
    float distance;   // from Zeduz to the goblin, in canvas units
    float restLeft;   // seconds until Zeduz's next combo
    float arrowProgress;   // of the arrow's flight, from 0 to 1
    float staggerLeft;   // seconds during which another hit does not stagger the goblin
    float deadFor = -1;   // seconds since the goblin's death; -1 while it lives
    float walkProgress;   // from 0 to 1 while the hunters walk to the chest
    (Vector2 Zeduz, Vector2 Rovo)? fightPositions;   // where the hunters stand during the fight
    bool isOver;   // no more goblins come: the hunters walk to the chest or stand there

    /// <summary>Shows the player's own hunters.</summary>
    /// <param name="active">False shows them after the fight.</param>
    public void SetUp(bool active) => ShowHunters(DataManager.Instance.fullSavePackage, active);

    /// <summary>Shows the hunters of another save, always fighting.</summary>
    public void SetUp(FullSavePackage save) => ShowHunters(save, active: true);

    /// <summary>Begins a fight, or shows the hunters after one.</summary>
    void ShowHunters(FullSavePackage save, bool active)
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

    /// <summary>The event in an animation at which an attack hits or an arrow is shot.</summary>
    static bool IsHit(AnimationEvent mark) => mark is { Name: "attack_tracking", Text: "start" };

    /// <summary>Ends the fight after the current goblin.</summary>
    public void Pause()
    {
        isActive = false;
        if (enemy is null) Finish();
    }

    /// <summary>Ends the fight: shows the hunters beside the chest, or on their way to it.</summary>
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
        if (isOver && walkProgress < 1)
        {
            walkProgress = Math.Min(1, walkProgress + Clock.FrameSeconds / WalkSeconds);
            if (walkProgress >= 1) Finish();
        }
        zeduz.Object.LocalPosition = Vector2.Lerp(fightPositions!.Value.Zeduz, new Vector2(DistanceFromChest, 0), walkProgress);
        rovo.Object.LocalPosition = Vector2.Lerp(fightPositions.Value.Rovo, new Vector2(-DistanceFromChest, 0), walkProgress);
        zeduz.size = new Vector2(walkProgress < 1 ? 1 : -1, 1);
    }

    /// <summary>Sends the next goblin, a random one of this level. Does nothing after <see cref="Pause"/>.</summary>
    public void Spawn(int enemyLevel)
    {
        if (!isActive) return;
        this.enemyLevel = enemyLevel;
        chest?.Hide();
        var goblin = enemies.Children[Dice.Range(0, enemies.Children.Count)];
        enemy = goblin.Get<SkeletonGraphic>()!;
        health = SheetDataManager.Instance.dataStat.Get(GoblinStatsId, Math.Max(1, enemyLevel)).hp;
        (distance, attackCount, deadFor, restLeft, staggerLeft) = (SpawnDistance, 0, -1, 0, 0);
        enemy.Look = default;
        UpdateEnemy();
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
        UpdateEnemy();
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
        zeduz.Animation.Set(combo[attackCount % combo.Length]);
        zeduz.Animation.Queue("katana/idle/fight", loop: true);
        if (++attackCount % combo.Length == 0) restLeft = RestSeconds;
    }

    /// <summary>Called each frame: lets Rovo shoot at random moments.</summary>
    void ShootAtRandom()
    {
        if (rovo.Animation.Current is { Loops: false } || Dice.Value > 0.04f) return;
        rovo.Animation.Set(Dice.Pick(shots));
        rovo.Animation.Queue("bow/idle/fight", loop: true);
    }

    /// <summary>Lets the arrow start at Rovo's bow.</summary>
    void Shoot()
    {
        arrowProgress = 0;
        arrow.Show();
    }

    /// <summary>One frame of the arrow's flight. The arrow follows the goblin and always hits it.</summary>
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

    /// <summary>Damages the goblin, unless it is dead or too far away for Zeduz's katana. Arrows have no such limit.</summary>
    /// <param name="hunter">0 Zeduz, 1 Rovo.</param>
    void Strike(int hunter)
    {
        if (enemy is null || deadFor >= 0) return;
        var isOutOfReach = hunter == 0 && distance > AttackDistance + 60;
        if (isOutOfReach) return;
        var stats = SheetDataManager.Instance.dataStat.Get(GoblinStatsId, Math.Max(1, enemyLevel));
        var damage = Math.Max(1, (int)(save.cis.listCharacter[hunter].attack / DamageCalculator.DefenceDivisor(stats.def) * Dice.Range(0.92f, 1.08f)));
        OnHurt(health -= damage);
        ShowDamage(damage);
    }

    /// <summary>Shows a hit on the goblin: it flashes and staggers, or dies if no health is left.</summary>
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

    /// <summary>One frame: moves the goblin to its distance from Zeduz, and lets the flash of the last hit fade.</summary>
    void UpdateEnemy()
    {
        if (enemy is null) return;
        enemy.Object.LocalPosition = zeduz.Object.LocalPosition + new Vector2(distance, 0);
        if (enemy.Look.Flash > 0) enemy.Look = enemy.Look with { Flash = Math.Max(0, enemy.Look.Flash - 0.08f) };
    }

    /// <summary>Shows a number that rises above the goblin.</summary>
    void ShowDamage(int damage)
    {
        var number = numbers[nextNumber++ % numbers.Count];
        number.Text = GameUtility.Amount(damage);
        number.Object.Placement!.At = enemy!.Object.LocalPosition + new Vector2(Dice.Range(-75f, 75f), 240 + 45 * (nextNumber % 3));
        number.Object.Hide();
        number.Object.Show();   // restarts its animation
    }
}
