using Engine.Objects;

namespace Game.Combat;

/// <summary>The game's long-lived guide: it knows the running stage and starts every mode.</summary>
public sealed class Controller : Component
{
    public static Controller? Instance { get; private set; }

    /// <summary>Set by each stage while it sets itself up.</summary>
    [NotAuthored] public GameController? gameController;

    /// <summary>Whom the enemies of the running stage chase; null when there is none.</summary>
    public static ITarget? Target =>
        Instance != null && Instance!.gameController != null ? Instance.gameController!.enemyTarget : null;

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }
}
