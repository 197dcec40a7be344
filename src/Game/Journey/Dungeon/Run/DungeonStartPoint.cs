using Engine.Drawing;
using Engine.Objects;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

/// <summary>The glowing spot from which a stage's fight begins.</summary>
public sealed class DungeonStartPoint : Component
{
    const float ShakePower = 2, ShakeSeconds = 0.8f, UntilFight = 0.7f;

    public PointTrigger area = null!;
    public PropRenderer look = null!;
    public ParticleEffect? ps;

    /// <summary>It waits for the hunters.</summary>
    /// <param name="x">Its place on the road.</param>
    public void SetUp(float x)
    {
        Object.LocalPosition = Object.LocalPosition with { X = x };
        look.state = "";
        Object.Hide();
        Object.Show();
        area.Register(Begin);
        area.SetActive(true);
        SoundManager.Play("DungeonStartPoint.appearSFX");
        SoundManager.Play("DungeonStartPoint.appearSFX2");
    }

    void Begin()
    {
        look.state = "active";
        ps?.Play();
        SoundManager.Play("DungeonStartPoint.activeSFX");
        CameraController.Instance?.ShakeCam(ShakePower, ShakeSeconds);
        CallLater(OnLoad, UntilFight);
    }

    /// <summary>The spot has gathered its light. For hunters who have fallen meanwhile it keeps it.</summary>
    void OnLoad()
    {
        if (BattleDungeonController.Instance is not { } run || !Object.IsActive) return;
        if (run.isLost)
        {
            CallLater(OnLoad, UntilFight);
            return;
        }
        CameraController.Instance?.ShakeCam(6, 0.5f);
        SoundManager.Play("DungeonStartPoint.loadSFX");
        Object.Hide();
        run.StartChallenge();
    }
}
