using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Time;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Campaign;

namespace Game.Journey.Battlefield.Spawners;

/// <summary>A bush that grows, shakes whenever an enemy climbs out, and withers.</summary>
public sealed class EnemyBushSpawner : EnemySpawnerBase
{
    // While the bush grows or withers, its height is the sine of an angle, in radians
    const float StepAngle = MathF.PI / 10;   // by which the angle changes per frame
    const float GrownAngle = 7 * MathF.PI / 12;   // at which the bush has grown
    const float SecondsUntilWithering = 4;   // from the last enemy
    const float LeafDegrees = 120;   // by which the leaves would turn if the bush were twice as wide

    public ParticleEffect? spawnPS;   // leaves that fly whenever the bush moves
    public PropRenderer sr = null!;   // draws the bush

    bool isBusy;   // it grows, withers or shakes

    protected override SpawnerType Kind => SpawnerType.Bush;

    /// <summary>Prepares the enemies and lets the bush grow. The first enemy comes after a call of Spawn.</summary>
    /// <param name="coolDown">Seconds between two enemies.</param>
    /// <param name="firstSpawnTime">Delay between that call and the first enemy, in seconds.</param>
    public void SetUp(IEnumerable<CampaignLevel.SpawnEnemy> entries, float coolDown, float firstSpawnTime)
    {
        isBusy = false;
        Load(entries, coolDown, firstSpawnTime);
        sr.prop = StageTheme.Prop("bush");
        SetActive(true);
    }

    /// <summary>Shows the bush, which then grows, or hides it at once.</summary>
    public override void SetActive(bool active)
    {
        CancelAllCalls();
        base.SetActive(active);
        if (active) StartRoutine(Grow());
    }

    /// <summary>Toward the enemies' target.</summary>
    protected override int EnemyFacing() => Controller.Target is { } target && target.GetTransfrom().Position.X < Object.Position.X ? -1 : 1;

    protected override void OnReleased() => StartRoutine(Shake());
    protected override void OnEndSpawn() => CallLater(Hide, SecondsUntilWithering);

    /// <summary>Lets the bush wither, then hides it.</summary>
    public void Hide()
    {
        if (Object.IsActive) StartRoutine(Wither());
    }

    IEnumerator<Wait> Grow()
    {
        isBusy = true;
        spawnPS?.Play();
        for (var angle = 0f; angle <= GrownAngle; angle += StepAngle)
        {
            Scale(1, MathF.Sin(angle));
            yield return Wait.Frame;
        }
        Scale(1, 1);
        isBusy = false;
    }

    IEnumerator<Wait> Wither()
    {
        isBusy = true;
        spawnPS?.Play();
        for (var angle = GrownAngle; angle > 0; angle -= StepAngle)
        {
            Scale(1, MathF.Sin(angle));
            yield return Wait.Frame;
        }
        isBusy = false;
        SetActive(false);
    }

    /// <summary>Shakes the bush, unless it grows, withers or shakes already.</summary>
    IEnumerator<Wait> Shake()
    {
        if (isBusy) yield break;
        isBusy = true;
        spawnPS?.Play();
        var (size, offset) = (Vector2.One, 0f);
        for (var step = 0; step < 16; step++)
        {
            var goal = step < 7 ? new Vector2(1 + offset) : Vector2.One;
            size = Vector2.Lerp(size, goal, 0.4f);
            if (Vector2.Distance(size, goal) < 0.03f) offset = Dice.Range(-0.15f, 0.2f);
            Scale(size.X, size.Y);
            sr.Turn("left", -LeafDegrees * (size.X - 1));
            sr.Turn("right", LeafDegrees * (size.X - 1));
            yield return Wait.Step;
        }
        Scale(1, 1);
        isBusy = false;
    }

    void Scale(float x, float y) => sr.Object.Scale = new Vector2(x, y);
}
