using System.Numerics;
using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Moves;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Hud;
using Game.Journey.Battlefield.Arenas;

namespace Game.Journey.Sandbox;

/// <summary>
/// The developers' test stage: both hunters against enemies spawned by keys, which are listed in tools/README.md. Digits
/// spawn enemies, so skills have only their letters here.
/// </summary>
public sealed class SandboxController : GameController, IFrame
{
    /// <summary>The enemies of the keys F1 to F6.</summary>
    static readonly string[] enemyTemplates = ["GoblinSoldier", "GoblinArcher", "GoblinAssassin", "GiantSoldier", "GiantArcher", "GiantAssassin"];

    static readonly List<EnemyController> spawned = [];   // all enemies so far, also dead ones

    /// <summary>Templates of cut scenes in which a boss arrives.</summary>
    static readonly string[] arrivals = ["SamuraiArrival", "CrimsonArrival", "ApeArrival", "BombKingArrival"];

    static readonly Key[] digits = [.. Enumerable.Range((int)Key.Digit0, 10).Select(static key => (Key)key)];

    /// <summary>The battle interface, shown when the hunters are ready.</summary>
    public GameObject? display;

    /// <summary>Also reads the tables, before the map's own fights are set up.</summary>
    protected override void OnCreated()
    {
        Control.Ignored.UnionWith(digits);
        if (!SheetDataManager.Instance.isReady) SheetDataManager.Instance.InitData();
    }

    protected override void OnDestroyed()
    {
        Control.Ignored.ExceptWith(digits);
        spawned.Clear();
    }

    protected override void OnStart() => Begin().Forget();

    /// <summary>Loads the profile, prepares the hunters and spawns the first enemy.</summary>
    async Task Begin()
    {
        await DataManager.Instance.SetUpData();
        var player = PlayerController.Instance!;
        (Current, isProcessing) = (this, true);
        enemyTarget = player;
        SandboxHunters.SetUp(player, DataManager.Instance.fullSavePackage);
        display?.Show();

        var rig = CameraController.Instance!;
        rig.Hunter = player.playerCollider.Object.Find("CameraTarget");
        rig.SetUp(World.Find("Map/Camera/Bounds")!.Get<Collider>());
        RaiseStageStart();
        Spawn(enemyTemplates[0], 8);
    }

    int firstDigit = -1;   // the first of two typed digits; -1 before it
    int nextArrival;   // index of the next cut scene
    GameObject? arrival;   // the last cut scene

    void Revive() => PlayerController.Instance!.Revive();

    /// <summary>One frame: does what the pressed keys ask for, and revives dead hunters after 4 seconds.</summary>
    public void Frame()
    {
        if (PlayerController.Instance is { IsReady: true, isDead: true } && !HasCall(Revive))
        {
            ReviveCountDownPanel.Instance?.SetUp();
            CallLater(Revive, 4);
        }
        if (Devices.WentDown(Key.F7)) RankCongratPanel.Instance?.SetUp("To the rescue");
        if (Devices.WentDown(Key.F8)) ReviveCountDownPanel.Instance?.SetUp();
        if (Devices.WentDown(Key.F10)) CameraController.Instance?.Get<CameraSettingHandler>()?.SetActivePostProcessing(true);
        if (PlayerController.Instance is { IsReady: true } player && (Devices.WentDown(Key.F12) || Devices.WentDown(Key.Home)))
        {
            if (Devices.WentDown(Key.F12)) SandboxHunters.ChangeOutfit(player);
            else SandboxHunters.ChangeSkills(player);
            display?.Hide();   // it connects to the hunters when it is shown
            display?.Show();
        }
        if (Devices.WentDown(Key.Insert)) PlayArrival();
        if (Devices.WentDown(Key.F9)) DirectionMarker.Instance?.ShowDirection(new Vector2(40, 0));
        for (var i = 0; i < enemyTemplates.Length; i++)
            if (Devices.WentDown((Key)((int)Key.F1 + i)))
                if (Devices.IsDown(Key.RightShift)) PlayMove(i);
                else SpawnAhead(enemyTemplates[i]);
        for (var digit = 0; digit < digits.Length; digit++)
            if (Devices.WentDown(digits[digit])) TypeDigit(digit);
        if (Devices.WentDown(Key.Delete)) RemoveEnemies();
    }

    /// <summary>Removes all enemies, also those that bosses have called.</summary>
    static void RemoveEnemies()
    {
        foreach (var enemy in spawned)
        {
            enemy.currentHp = 0;
            enemy.UpdateStateUI();   // hides a boss's health bar
            enemy.Hide();
        }
        EnemyAddressableSpawner.Instance?.ClearAll();
    }

    /// <summary>Lets the enemy that was spawned last perform one of its moves, counted from 0.</summary>
    static void PlayMove(int number)
    {
        if (spawned.LastOrDefault() is not { isDead: false, attackHolder: NormalEnemiesAttackHolder moves } enemy) return;
        enemy.CancelAttack();
        if (moves.listAttacks.Concat(moves.listTriggeredMoves).ElementAtOrDefault(number) is { } move) moves.Begin(enemy, move);
    }

    /// <summary>After two digits, spawns the enemy with that number.</summary>
    void TypeDigit(int digit)
    {
        if (firstDigit < 0)
        {
            firstDigit = digit;
            return;
        }
        var cast = SheetDataManager.Instance.enemyAttackHolder;
        if (firstDigit * 10 + digit is > 0 and var id && id <= cast.listEnemyAttackDatas.Count) SpawnAhead(cast.Of(id).enemyName);
        firstDigit = -1;
    }

    /// <summary>Spawns an enemy in front of the hunters, as a boss while the left Ctrl key is held.</summary>
    static void SpawnAhead(string fighter) =>
        Spawn(fighter, PlayerController.Instance!.Object.Position.X + 7 * PlayerController.Instance.GetFacing(), Devices.IsDown(Key.LeftControl));

    /// <summary>Plays the next cut scene of a boss's arrival.</summary>
    void PlayArrival()
    {
        arrival?.Destroy();
        var scene = Assets.Copy(arrivals[nextArrival++ % arrivals.Length]).Get<SamuraiCutSceneTimelineController>()!;
        scene.Object.Position = new Vector2(PlayerController.Instance!.Object.Position.X + 12, -3.4f);
        arrival = scene.Object;
        scene.SetUp(static () => { });
    }

    /// <param name="fighter">The enemy's template.</param>
    /// <param name="x">The X position.</param>
    internal static void Spawn(string fighter, float x, bool isBoss = false)
    {
        var enemy = Assets.Copy(fighter).Get<EnemyController>()!;
        enemy.isBoss |= isBoss;
        enemy.Object.Hide();
        enemy.Enter(new Vector2(x, -3.4f), facing: -1, enemyLevel: 1, SpawnerType.Single);
        spawned.Add(enemy);
    }
}
