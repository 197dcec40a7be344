using System.Numerics;
using Engine.Templates;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Fight.Hunters.ScreenControls;

namespace Trials;

/// <summary>The duration of a move or skill, and its damage as a multiple of the hunter's attack.</summary>
/// <param name="Seconds">Seconds until the hunter can do something else.</param>
/// <param name="One">Damage to a single target.</param>
/// <param name="Shield">Damage to an ogre that blocks with its shield.</param>
/// <param name="Crowd">Damage to four targets close together, added up.</param>
readonly record struct MoveResult(double Seconds, double One, double Shield, double Crowd);

/// <summary>Measures how long every move and skill takes, and its damage.</summary>
sealed partial class MoveTrial : IDisposable
{
    /// <summary>The distance from the hunter to the nearest target. Null: a good one for each hunter.</summary>
    public float? Distance { get; init; }

    const int HunterAttack = 1000;   // the stat, not a move
    const int EnemyLevel = 20;
    const float Ground = -3.4f, HunterX = 6;   // where the hunter stands
    const double SecondsAfterCast = 6;   // in which a skill's damage is counted
    const double ComboSeconds = 30;   // of attacks without a pause

    readonly RepeatableGame game = new();
    readonly List<(EnemyController Enemy, Vector2 At)> targets = [];   // At: where each is kept, unless it may move
    double damage;   // since the move began, as a multiple of the hunter's attack
    bool areTargetsInAir;   // they stay as high as the hunter
    bool canTargetsMove;   // and attack

    static PlayerController Hunters => PlayerController.Instance!;

    public MoveTrial(int skillLevel)
    {
        game.OpenSandbox();
        game.Run(0.5);
        foreach (var enemy in HeadlessGame.All<EnemyController>()) enemy.Hide();
        Hunters.save.userSaveData.level = 70;
        foreach (var hunter in Hunters.save.cis.listCharacter) hunter.pointInSkills = [skillLevel, skillLevel, skillLevel];
        Hunters.SetUp();
        OnScreenKeyHandler.Instance!.Object.Hide();
        foreach (var hunter in Hunters.cInfos) (hunter.attack, hunter.critRate) = (HunterAttack, 0);
    }

    /// <summary>Prints a row for each move and skill, then the damage of the skills in other situations.</summary>
    public void Run()
    {
        Console.WriteLine($"{"",-16} {"seconds",7} {"one",6} {"a second",8} {"shield",6} {"four",6}");
        foreach (var hunter in new[] { PlayerController.Zeduz, PlayerController.Rovo })
        {
            foreach (var (name, result) in MeasureCombo(hunter, inAir: true)) Show(name, result);
            var combo = MeasureCombo(hunter, inAir: false);
            foreach (var (name, result) in combo) Show(name, result);
            Show("the key held", new(
                combo.Values.Sum(static one => one.Seconds), combo.Values.Sum(static one => one.One),
                combo.Values.Sum(static one => one.Shield), combo.Values.Sum(static one => one.Crowd)));
            for (var id = 0; id < 3; id++) Show($"skill {id + 1}", MeasureSkill(hunter, id));
        }
        PrintSituations();

        static void Show(string name, MoveResult result) => Console.WriteLine(
            $"{name,-16} {result.Seconds,7:0.00} {result.One,6:0.00} {result.One / result.Seconds,8:0.00} {result.Shield,6:0.00} {result.Crowd,6:0.00}");
    }

    /// <summary>Results for each move of the combo by its name, on the ground or in the air. In the air, the targets rise with the hunter.</summary>
    Dictionary<string, MoveResult> MeasureCombo(int hunter, bool inAir)
    {
        var one = MeasureAttacks(hunter, inAir, "GoblinSoldier", 1);
        var shield = MeasureAttacks(hunter, inAir, "GoblinOgreGuardian", 1);
        var crowd = MeasureAttacks(hunter, inAir, "GoblinSoldier", 4);
        return one.ToDictionary(static move => move.Key, move => new MoveResult(
            move.Value.Seconds, move.Value.Damage, shield.GetValueOrDefault(move.Key).Damage, crowd.GetValueOrDefault(move.Key).Damage));
    }

    /// <summary>Attacks without a pause for 30 seconds. Returns averages for each move by its name.</summary>
    Dictionary<string, (double Seconds, double Damage)> MeasureAttacks(int hunter, bool inAir, string enemy, int amount)
    {
        Spawn(hunter, StandingEnemies(hunter, enemy, amount));
        areTargetsInAir = inAir;
        var sums = new Dictionary<string, (double Seconds, double Damage, int Times)>();
        var (began, name) = (Hunters.Moves!.AttackBegan, "");
        for (var end = Clock.Now + ComboSeconds; Clock.Now < end; Frame())
        {
            var isUp = Hunters.isAirborne || Hunters.Moves!.isAttacking;
            if (inAir && !isUp) Hunters.Jump();
            else Hunters.Attack();
            var moves = Hunters.Moves!;
            var isNext = moves.AttackBegan != began;
            if (name != "" && (isNext || inAir && !isUp))
            {
                var sum = sums.GetValueOrDefault(name);
                sums[name] = (sum.Seconds + (isNext ? moves.AttackBegan : Clock.Now) - began, sum.Damage + damage, sum.Times + 1);
                name = "";
            }
            if (!isNext) continue;
            var chain = inAir ? moves.listJumpAttacks : moves.listAttacks;
            (began, damage, name) = (moves.AttackBegan, 0, chain[(moves.count + chain.Count - 1) % chain.Count].attackName);
        }
        return sums.ToDictionary(static sum => sum.Key, static sum => (sum.Value.Seconds / sum.Value.Times, sum.Value.Damage / sum.Value.Times));
    }

    /// <summary>Uses a skill against one enemy, one with a shield, and four.</summary>
    MoveResult MeasureSkill(int hunter, int id)
    {
        var (seconds, one) = UseSkill(hunter, id, StandingEnemies(hunter, "GoblinSoldier", 1));
        var shield = UseSkill(hunter, id, StandingEnemies(hunter, "GoblinOgreGuardian", 1)).Damage;
        return new(seconds, one, shield, UseSkill(hunter, id, StandingEnemies(hunter, "GoblinSoldier", 4)).Damage);
    }

    /// <summary>Enemies that stand still.</summary>
    Situation StandingEnemies(int hunter, string enemy, int amount) => new("", enemy, amount, Distance ?? (hunter == PlayerController.Zeduz ? 1.6f : 5.5f));

    /// <summary>Returns how long the skill keeps the hunter busy, and its damage.</summary>
    (double Seconds, double Damage) UseSkill(int hunter, int id, Situation situation, double secondsAfterCast = SecondsAfterCast)
    {
        Spawn(hunter, situation);
        var skill = Hunters.Moves!.listSkills[id];
        skill.timeCoolDown = damage = 0;
        var (start, free) = (Clock.Now, 0.0);
        if (!Hunters.Skill(id)) return default;
        while (Clock.Now < start + secondsAfterCast)
        {
            Frame();
            if (free == 0 && !skill.isActivating) free = Clock.Now - start;
        }
        return (free, damage);
    }

    /// <summary>Chooses the hunter and replaces all enemies. Then runs 4 seconds, so that they are ready.</summary>
    void Spawn(int hunter, Situation situation)
    {
        foreach (var (enemy, _) in targets) enemy.Object.Destroy();
        targets.Clear();
        areTargetsInAir = canTargetsMove = false;
        Hunters.CancelAttack();
        SheetDataManager.Instance.gameInfo.timeCoolDownChangeCharacter = 0;
        if (Hunters.currentCharacter != hunter) Hunters.ChangeCharacter();
        Hunters.Object.Position = new Vector2(HunterX, Ground);
        for (var i = 0; i < situation.Amount; i++)
        {
            var enemy = Assets.Copy(situation.Enemy).Get<EnemyController>()!;
            enemy.Object.Hide();
            var at = new Vector2(HunterX + situation.Distance + i * situation.Spacing, Ground);
            enemy.Enter(at, facing: -1, EnemyLevel, SpawnerType.Single);
            (enemy.cInfo.hp, enemy.cInfo.def) = (int.MaxValue / 4, 0);
            targets.Add((enemy, at));
        }
        for (var frame = 0; frame < 240; frame++) Frame();
        if (situation.Action != EnemyAction.Stands) Release(untilAttack: situation.Action == EnemyAction.Attacks);
        damage = 0;
    }

    /// <summary>Runs a frame and adds up the damage. Heals all fighters, and keeps enemies in place unless they may move.</summary>
    void Frame()
    {
        Hunters.currentHp = Hunters.GetMaxHealth();
        Hunters.canNotGetCC = true;
        Hunters.Flip(1);
        foreach (var (enemy, at) in targets)
        {
            enemy.currentHp = enemy.cInfo.hp;
            if (canTargetsMove) continue;
            enemy.SetPosition(areTargetsInAir ? at with { Y = Hunters.Position.Y } : at, -1);
            enemy.rb.Velocity = default;
            enemy.SetFreeze(true);
        }
        game.Frame();
        foreach (var (enemy, _) in targets) damage += (enemy.cInfo.hp - enemy.currentHp) / (double)HunterAttack;
    }

    public void Dispose() => game.Dispose();
}
