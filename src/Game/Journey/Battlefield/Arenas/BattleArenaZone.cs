using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Spawners;
using Game.Shell.Pools;
using Game.Shell.Sound;
using static Game.Journey.Campaign.CampaignLevel;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>
/// A fenced fight. When the hunters step in, walls close it and enemies spawn in one of two ways, each with a file of its own:
/// in waves, or for side quests in one long sequence. Its children are the walls, the trigger, and an object "Spawns" with
/// the spawn points, which tables number from 1.
/// </summary>
public sealed partial class BattleArenaZone : Component, IFrame
{
    const float WallDistance = 1.5f;   // from a wall to where a hunter is put back inside, in units

    /// <summary>Camera zoom during the fight; above 1 shows more.</summary>
    public float camSize = 1.4f;

    /// <summary>The level goes on to the left, as on every other floor of a tower.</summary>
    public bool leadsLeft;

    /// <summary>Played between the trigger and the fight; null if there is none.</summary>
    public ICutScene? bossCutScene;

    /// <summary>Raised when the last enemy of the fight has died.</summary>
    public event Action? onDone;

    readonly List<ISpawnable> spawners = [];
    List<ArenaBoundary> boundaries = [];
    PointTrigger? trigger;   // starts the fight when the hunters reach it
    IReadOnlyList<GameObject> spawnPoints = [];

    bool isSequence;   // whether enemies spawn in a sequence, and not in waves
    bool isActive;   // from the start of the fight until its end
    float left, right;   // X of the outer walls

    public bool IsRunning => isActive;

    /// <summary>X of the middle between the walls.</summary>
    public float Middle => (left + right) / 2;

    /// <summary>
    /// Finds the walls, the spawn points and the trigger, hides the walls, lets the trigger start the fight, and loads the
    /// enemies and all drawings.
    /// </summary>
    void Prepare(LevelArena arena)
    {
        spawners.Clear();
        boundaries = AllBelow<ArenaBoundary>(includeHidden: true);
        if (boundaries.Count > 0)
            (left, right) = (boundaries.Min(static wall => wall.Object.Position.X), boundaries.Max(static wall => wall.Object.Position.X));
        foreach (var wall in boundaries) wall.Object.Hide();
        foreach (var drawing in AllBelow<PropRenderer>(includeHidden: true)) SpriteLibrary.ReadAhead($"{drawing.prop}#");   // all its pieces
        spawnPoints = Object.Find("Spawns")?.Children ?? [];
        StopListening();

        trigger = AllBelow<PointTrigger>(includeHidden: true).FirstOrDefault();
        trigger?.Register(bossCutScene == null ? OnActive : () => bossCutScene.SetUp(OnActive));

        var enemies = arena.waves.SelectMany(static wave => wave.spawns).SelectMany(static point => point.enemies);
        EnemyAddressableSpawner.Instance?.Prepare([.. enemies.Select(static enemy => enemy.enemyId).Distinct()]).Forget();
    }

    /// <summary>Begins the fight: closes the walls, starts the music and spawns the first enemies.</summary>
    public void OnActive()
    {
        isActive = true;
        if (boundaries.Count > 1) Crowd.FenceIn(left, right);
        if (SoundManager.Instance is { soundPrefab: var themes }) Music!.Play(bossCutScene == null ? themes.battleThemes : themes.bossBattleThemes);
        StopListening();
        Character.onDie += OnDie;
        Character.onSpawn += OnSpawn;
        foreach (var wall in boundaries)
        {
            wall.Object.Show();
            wall.Show();
        }
        CameraController.Instance?.SetCameraSize(camSize);
        if (isSequence) BeginSequence();
        else SetWave().Forget();
    }

    /// <summary>
    /// Ends the fight: opens the walls, fades out the music and ends burns of the hunters. Does not remove the enemies or raise
    /// <see cref="onDone"/>.
    /// </summary>
    public void Clear()
    {
        CancelAllCalls();
        if (isActive)
        {
            Crowd.OpenFence();
            Music?.End();
            PlayerController.Instance?.GetEffectHandler().Extinguish();
        }
        isActive = false;
        ResetCounts();
        StopListening();
        foreach (var wall in boundaries) wall.Hide();
        CameraController.Instance?.SetCameraSize(1);
        foreach (var spawner in spawners) spawner.SetActive(false);
        spawners.Clear();
    }

    /// <summary>Ends a running fight when the map is closed. Stops its music at once, and does not report the end.</summary>
    protected override void OnDisabled()
    {
        StopListening();
        if (!isActive) return;
        isActive = false;
        Crowd.OpenFence();
        Music?.Stop();
    }

    void StopListening()
    {
        Character.onDie -= OnDie;
        Character.onSpawn -= OnSpawn;
    }

    /// <summary>Puts a hunter back between the walls if a skill has carried it out, where it could not end the fight.</summary>
    public void Frame()
    {
        if (!isActive || boundaries.Count < 2 || PlayerController.Instance is not { } hunter) return;
        var at = hunter.Object.Position;
        if (at.X < left || at.X > right) hunter.Object.Position = at with { X = Math.Clamp(at.X, left + WallDistance, right - WallDistance) };
    }

    /// <summary>Returns the place of a spawn point, or the surface above it if a set has covered it with ground.</summary>
    public static Vector2 SurfaceAbove(Vector2 place)
    {
        const float Step = 0.25f;
        var above = place + new Vector2(0, Step);
        while (Physics.Ray(above, -Vector2.UnitY, Step, LayerMask.Of(Layers.Platform)) is { IsHit: true, Distance: 0, Collider.IsOneWay: false })
            above.Y += Step;
        return above.Y > place.Y + Step ? above : place;
    }

    // Enemies

    /// <summary>Creates a spawn point's spawner, but does not start it. Null if the fight has ended meanwhile.</summary>
    async Task<EnemySpawnerBase?> CreateSpawner(ArenaSpawnPoint point, List<SpawnEnemy> enemies, float interval, float delay)
    {
        var place = SurfaceAbove(spawnPoints[point.spawnPoint - 1].Position);
        var made = await ObjectAddressableSpawner.Instance!.GetAsync(point.spawnType);
        if (!isActive) return null;
        var spawner = made.Get<EnemySpawnerBase>()!;
        if (spawner is EnemyBushSpawner bush) bush.SetUp(enemies, interval, delay);
        else ((EnemySingleSpawner)spawner).SetUp(enemies, interval, (SpawnerType)point.spawnType, delay);
        spawner.SetPosition(place, spawner is EnemyBushSpawner ? 1 : FacingToTarget(place.X));
        spawner.onFailed = OnSpawnFailed;
        spawners.Add(spawner);
        return spawner;
    }

    /// <summary>Direction from x to the enemies' target: 1 to the right, -1 to the left.</summary>
    static int FacingToTarget(float x) => Controller.Target is { } target && target.GetTransfrom().Position.X > x ? 1 : -1;

    /// <summary>Counts the death of an enemy. Those that a boss has called do not count.</summary>
    void OnDie(Character victim, Character? attacker, int skillSource)
    {
        if (victim is not PlayerController && !victim.isAdditionalMonster) CountDeath();
    }

    /// <summary>Counts an enemy that could not be spawned as dead, so that the walls open.</summary>
    void OnSpawnFailed()
    {
        if (isActive) CountDeath();
    }

    /// <summary>Counts the death of an enemy, which may spawn others or end the fight.</summary>
    void CountDeath()
    {
        if (isSequence) CountDeathInSequence();
        else CountDeathInWave();
    }

    // Music

    static BattleMusic? Music => SoundManager.Instance?.Battle;

    /// <summary>Changes to the boss music when a boss spawns.</summary>
    static void OnSpawn(Character fighter)
    {
        if (fighter.isBoss) Music?.Play(SoundManager.Instance!.soundPrefab.bossBattleThemes);
    }
}

/// <summary>A cut scene before a fight.</summary>
public interface ICutScene
{
    /// <summary>Plays the scene, then calls back.</summary>
    void SetUp(Action onEnded);
}
