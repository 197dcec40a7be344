using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Saves;

namespace Game.Shell.Overlays;

/// <summary>A small icon that spins for a second whenever the game saves.</summary>
public sealed class SaveIndicator : Component, IFrame
{
    const float VisibleSeconds = 1;

    public GameObject? icon;

    /// <summary>How far the icon turns per frame, in degrees.</summary>
    public float rot = -6;

    float time = VisibleSeconds;   // seconds left

    protected override void OnCreated()
    {
        SaveStatus.Saving += SetUp;
        if (Object.Parent is null) Object.Survives = true;
    }

    protected override void OnStart() => Object.Hide();
    protected override void OnDestroyed() => SaveStatus.Saving -= SetUp;

    /// <summary>Shows the icon. Called when the game saves.</summary>
    public void SetUp()
    {
        if (icon is not null) icon.Rotation = 0;
        time = VisibleSeconds;
        Object.Show();
    }

    public void Frame()
    {
        if (icon is not null) icon.Rotation += rot;
        time -= Clock.RealFrameSeconds;
        if (time <= 0) Object.Hide();
    }
}
