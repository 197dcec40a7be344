using Engine.Drawing;
using Engine.Objects;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

/// <summary>The glowing spot that starts a stage's fight a moment after the hunters enter it.</summary>
public sealed class DungeonStartPoint : Component
{
    const float ShakePower = 2, ShakeSeconds = 0.8f;   // of the camera, when the hunters enter the spot
    const float SecondsUntilFight = 0.7f;

    public PointTrigger area = null!;
    public PropRenderer look = null!;   // the spot's drawing
    public ParticleEffect? ps;   // plays when the hunters enter the spot

    /// <summary>Shows the spot at an X position.</summary>
    public void SetUp(float x)
    {
        Object.LocalPosition = Object.LocalPosition with { X = x };
        look.state = "";
        Object.Hide();
        Object.Show();
        area.Register(OnEntered);
        area.SetActive(true);
        SoundManager.Play("DungeonStartPoint.appearSFX");
        SoundManager.Play("DungeonStartPoint.appearSFX2");
    }

    /// <summary>Called when the hunters enter the spot. The fight starts a moment later.</summary>
    void OnEntered()
    {
        look.state = "active";
        ps?.Play();
        SoundManager.Play("DungeonStartPoint.activeSFX");
        CameraController.Instance?.ShakeCam(ShakePower, ShakeSeconds);
        CallLater(OnLoad, SecondsUntilFight);
    }

    /// <summary>Starts the fight. If the hunters have died meanwhile, waits until they are revived.</summary>
    void OnLoad()
    {
        if (BattleDungeonController.Instance is not { } run || !Object.IsActive) return;
        if (run.isLost)
        {
            CallLater(OnLoad, SecondsUntilFight);
            return;
        }
        CameraController.Instance?.ShakeCam(6, 0.5f);
        SoundManager.Play("DungeonStartPoint.loadSFX");
        Object.Hide();
        run.StartChallenge();
    }
}
