using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;

namespace Game.Fight.Enemies.Bars;

/// <summary>
/// Gives every enemy that enters the stage a health bar. Bosses have one on the screen instead. All bars fade out while the stage
/// is darkened for an ultimate or a boss's roar.
/// </summary>
public sealed class HealthBarSpawner : Component, IFrame
{
    const float FadeSeconds = 0.15f;   // for the bars to fade out when the stage darkens, or in again

    public static HealthBarSpawner? Instance { get; private set; }

    /// <summary>The bar's template.</summary>
    [NamesTemplate] public string bar = "EnemyHealthBar";

    Pool? pool;
    FadeGroup darkFade = null!;   // fades the health bars out while the stage is dark

    protected override void OnCreated()
    {
        Instance = this;
        darkFade = Object.Add<FadeGroup>();
    }

    protected override void OnEnabled()
    {
        Character.onSpawn -= OnSpawn;
        Character.onSpawn += OnSpawn;
    }

    protected override void OnDisabled() => Character.onSpawn -= OnSpawn;

    /// <summary>Hides all bars, at the end of a stage.</summary>
    public void ClearAll() => pool?.HideAll();

    /// <summary>One frame: fades all bars out while the stage is dark, or in again.</summary>
    public void Frame()
    {
        var goal = CameraController.Instance is { IsStageDarkened: true } ? 0 : 1;
        darkFade.alpha = Interpolation.MoveToward(darkFade.alpha, goal, Clock.RealFrameSeconds / FadeSeconds);
    }

    void OnSpawn(Character character)
    {
        if (character is not PlayerController && !character.isBoss) GiveBar(character);
    }

    /// <summary>Puts a bar above a fighter's head. Bosses get one only if another boss takes the bar on the screen.</summary>
    internal void GiveBar(Character character)
    {
        pool ??= new Pool(bar, Object);
        pool.TakeNow().Get<EnemyHealthBar>()!.Register(character);
    }
}
