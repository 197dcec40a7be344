using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Journey.Dungeon.Run;
using Game.Shell.Overlays;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>
/// Auto-play: the hunters fight by themselves. Always keeps track of enemies and walls; while it is on, runs the behaviour
/// tree of templates/modes/AutoPlay.xml, which uses the controls.
/// </summary>
public sealed class PlayerDungeonBehaviorController : Component, IFrame
{
    const float MaxWallDistance = 100;   // how far from the hunter walls are searched, in units

    public static PlayerDungeonBehaviorController? Instance { get; private set; }

    /// <summary>How many of ten attacks and projectiles the hunters notice in time.</summary>
    public float attention = 8;

    /// <summary>Auto-play is on.</summary>
    public bool isActive { get; private set; }
    public readonly AutoVariables variables = new();
    public readonly AutoControls controls = new();

    AutoPlayTree behavior = null!;
    AutoMovement? movement;
    double nextWallSearch;   // game time

    /// <summary>The last danger near the hunter, which it evades if it notices it in time.</summary>
    internal DangerSensor.Danger danger;

    public AutoMovement Movement => movement ??= new AutoMovement(controls);

    static PlayerController Hunter => PlayerController.Instance!;

    protected override void OnCreated()
    {
        Instance = this;
        behavior = Assets.Data<AutoPlayTree>("AutoPlay");
        Character.onSpawn += IncreaseEnemy;
        Character.onDie += DecreaseEnemy;
        BattleDungeonController.onPhaseBegin += OnPhaseBegin;
    }

    protected override void OnDestroyed()
    {
        StopAuto();
        Character.onSpawn -= IncreaseEnemy;
        Character.onDie -= DecreaseEnemy;
        BattleDungeonController.onPhaseBegin -= OnPhaseBegin;
    }

    /// <summary>Switches auto-play on, without a question or a cost.</summary>
    public void StartAuto() => isActive = true;

    /// <summary>Switches auto-play off and releases the controls.</summary>
    public void StopAuto()
    {
        if (!isActive) return;
        isActive = false;
        behavior.Stop();
        Movement.Stop();
        if (PlayerController.Instance != null) controls.LetGo();
    }

    /// <summary>One frame of auto-play. Does nothing while it is off, and while the game is paused or loading.</summary>
    public void Frame()
    {
        if (!isActive || Clock.Scale == 0 || LevelLoading.Instance is { IsShown: true } || PlayerController.Instance is not { IsReady: true }) return;
        if (Clock.Now >= nextWallSearch || nextWallSearch > Clock.Now + 1)
        {
            nextWallSearch = Clock.Now + 0.5;
            LookForWalls();
        }
        controls.BeginFrame();
        Movement.BeginFrame();
        behavior.Tick();
        controls.Apply();
    }

    // Enemies and walls

    /// <summary>Updates the tasks' shared data for a new stage.</summary>
    public void OnPhaseBegin(DungeonPhase phase)
    {
        var info = SheetDataManager.Instance.gameInfo;
        (variables.dungeonPhase, variables.numOfHitZeduz, variables.numOfHitRovo) = ((int)phase, info.maxNumOfHitZeduz, info.maxNumOfHitRovo);
        variables.listTarget.RemoveAll(static one => one is not { IsDestroyed: false, Object.IsActive: true });
        LookForWalls();
    }

    /// <summary>
    /// Finds the arena's wall on each side, or else the first obstacle. A side without either keeps its last value.
    /// </summary>
    void LookForWalls()
    {
        if (FindWall(1) is { } right) variables.rightBoundaryPosX = right;
        if (FindWall(-1) is { } left) variables.leftBoundaryPosX = left;
        variables.centerPosX = (variables.rightBoundaryPosX + variables.leftBoundaryPosX) / 2;
    }

    /// <summary>The X position of a wall to the left (-1) or right (1); null if there is none.</summary>
    static float? FindWall(int direction)
    {
        float? first = null;
        foreach (var hit in Physics.RayAll(Hunter.GetMidPos(), new Vector2(direction, 0), MaxWallDistance, LayerMask.Of(Layers.Platform)))
        {
            if (hit.Collider!.Tag == BattleGameUtility.WALL_TAG) return hit.Point.X;
            first ??= hit.Point.X;
        }
        return first;
    }

    /// <summary>Adds a spawned enemy to the list of targets.</summary>
    public void IncreaseEnemy(Character character)
    {
        if (character is not PlayerController && !variables.listTarget.Contains(character)) variables.listTarget.Add(character);
    }

    /// <summary>Removes a dead enemy from the list of targets.</summary>
    public void DecreaseEnemy(Character character, Character? attackSource, int skillSource) => variables.listTarget.Remove(character);
}
