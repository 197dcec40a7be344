using Engine.Drawing;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Journey.Battlefield.Maps;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>An arena's wall of thorny vines. They shoot up when it closes, and wither when it opens.</summary>
public sealed class ArenaBoundaryVine : ArenaBoundary
{
    const float GrowSeconds = 0.35f, WitherSeconds = 0.6f;

    public PropRenderer vines = null!;
    public ParticleEffect? showPS, hidePS;

    Routine move;

    protected override void OnCreated() => vines.prop = StageTheme.Prop("arena-wall-vines");

    public override void Show()
    {
        Get<Collider>()!.IsOn = true;
        Animate(showPS, "ArenaBoundaryVine.showSFX", Grow());
    }

    public override void Hide()
    {
        Get<Collider>()!.IsOn = false;
        if (Object.IsActive) Animate(hidePS, "ArenaBoundaryVine.hideSFX", Wither());
    }

    /// <summary>Lets the vines grow or wither, with sound, particles and a shake of the camera.</summary>
    void Animate(ParticleEffect? particles, string sound, IEnumerator<Wait> animation)
    {
        CameraController.Instance?.ShakeCam(2, 0.5f);
        Get<SoundHandler>()?.Play(sound);
        particles?.Play();
        move.Stop();
        move = StartRoutine(animation);
    }

    IEnumerator<Wait> Grow()
    {
        for (vines.appeared = 0; vines.appeared < 1; vines.appeared = Math.Min(1, vines.appeared + Clock.FrameSeconds / GrowSeconds))
            yield return Wait.Frame;
    }

    IEnumerator<Wait> Wither()
    {
        for (; vines.appeared > 0; vines.appeared -= Clock.FrameSeconds / WitherSeconds) yield return Wait.Frame;
        Object.Hide();
    }
}
