using System.Numerics;
using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Journey.Dungeon.Run;
using Game.Shell.Overlays;

namespace Game.Journey.DungeonModes.AutoPlay;

/// <summary>
/// Hunters that play by themselves. It keeps in mind what a player sees, whether auto-play is on or not, and lets the tree of
/// tasks use the controls while it is. The tree stands in templates/modes/AutoPlay.xml.
/// </summary>
public sealed class PlayerDungeonBehaviorController : Component, IFrame
{
    const float WallSight = 100;

    public static PlayerDungeonBehaviorController? Instance { get; private set; }

    /// <summary>Of ten blows and shots that come, so many are noticed in time.</summary>
    public float attention = 8;

    public bool isActive { get; private set; }
    public readonly AutoVariables variables = new();
    public readonly Hands hands = new();

    AutoPlayTree behavior = null!;
    Legs? legs;
    double nextWalls;

    /// <summary>What the hunter has noticed and gets away from.</summary>
    internal Lookout.Harm harm;

    /// <summary>They carry the hunter wherever a task wants to go.</summary>
    public Legs Legs => legs ??= new Legs(hands);

    static PlayerController Hunter => PlayerController.Instance!;

    protected override void OnCreated()
    {
        Instance = this;
        behavior = Assets.Data<AutoPlayTree>("AutoPlay");
        Character.onSpawn -= IncreaseEnemy;
        Character.onSpawn += IncreaseEnemy;
        Character.onDie -= DecreaseEnemy;
        Character.onDie += DecreaseEnemy;
        BattleDungeonController.onPhaseBegin -= OnPhaseBegin;
        BattleDungeonController.onPhaseBegin += OnPhaseBegin;
    }

    protected override void OnDestroyed()
    {
        StopAuto();
        Character.onSpawn -= IncreaseEnemy;
        Character.onDie -= DecreaseEnemy;
        BattleDungeonController.onPhaseBegin -= OnPhaseBegin;
    }

    public void StartAuto() => isActive = true;

    public void StopAuto()
    {
        if (!isActive) return;
        isActive = false;
        behavior.Stop();
        Legs.Stop();
        if (PlayerController.Instance != null) hands.LetGo();
    }

    public void Frame()
    {
        if (!isActive || Clock.Scale == 0 || LevelLoading.Instance is { IsShown: true } || PlayerController.Instance is not { IsReady: true }) return;
        if (Clock.Now >= nextWalls || nextWalls > Clock.Now + 1)
        {
            nextWalls = Clock.Now + 0.5;
            LookForWalls();
        }
        hands.Begin();
        Legs.Begin();
        behavior.Ask();
        hands.Apply();
    }

    // What it keeps in mind

    public void OnPhaseBegin(DungeonPhase phase)
    {
        var info = SheetDataManager.Instance.gameInfo;
        (variables.dungeonPhase, variables.numOfHitZeduz, variables.numOfHitRovo) = ((int)phase, info.maxNumOfHitZeduz, info.maxNumOfHitRovo);
        variables.listTarget.RemoveAll(static one => one is not { IsDestroyed: false, Object.IsActive: true });
        LookForWalls();
    }

    /// <summary>The fence of a fight, or else whatever is in the way. A side without a wall keeps the last one.</summary>
    void LookForWalls()
    {
        if (Wall(1) is { } right) variables.rightBoundaryPosX = right;
        if (Wall(-1) is { } left) variables.leftBoundaryPosX = left;
        variables.centerPosX = (variables.rightBoundaryPosX + variables.leftBoundaryPosX) / 2;
    }

    static float? Wall(int way)
    {
        float? first = null;
        foreach (var hit in Physics.RayAll(Hunter.GetMidPos(), new Vector2(way, 0), WallSight, LayerMask.Of(Layers.Platform)))
        {
            if (hit.Collider!.Tag == WayFinder.Fence) return hit.Point.X;
            first ??= hit.Point.X;
        }
        return first;
    }

    public void IncreaseEnemy(Character character)
    {
        if (character is not PlayerController && !variables.listTarget.Contains(character)) variables.listTarget.Add(character);
    }

    public void DecreaseEnemy(Character character, Character? attackSource, int skillSource) => variables.listTarget.Remove(character);
}
