using System.Numerics;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Combat.Effects;

namespace Game.Fight.Enemies;

/// <summary>A mage without his turtle, shown only when he dies and tumbles off its back.</summary>
public sealed class TurtleRider : Component
{
    const float TumbleDistance = 1.7f;   // how far behind the turtle's middle the mage lands, in units
    const float LieSeconds = 0.5f;   // for which he lies still before he dissolves

    /// <summary>The mage's seat, relative to the turtle's feet in units.</summary>
    public Vector2 seat = new(0, 1.13f);

    SkeletonRenderer Figure => Get<SkeletonRenderer>()!;

    /// <summary>How much of the body has dissolved, from 0 to 1.</summary>
    public float Dissolved { set => Figure.Look = Figure.Look with { Dissolve = value }; }

    /// <summary>Shows the mage, who falls off the turtle and lies still for a moment.</summary>
    public IEnumerator<Wait> Tumble()
    {
        Object.LocalPosition = seat;
        Dissolved = 0;
        Object.Show();
        var fall = Figure.Animation.Set("die/mage_start").Duration;
        for (var t = 0f; t < fall; t += Clock.FrameSeconds)
        {
            var done = t / fall;
            Object.LocalPosition = new Vector2(-TumbleDistance * done, seat.Y * (1 - done * done));
            yield return Wait.Frame;
        }
        Object.LocalPosition = new Vector2(-TumbleDistance, 0);
        Figure.Animation.Set("die/mage_end");
        yield return Wait.Seconds(LieSeconds);
        EffectManager.Instance?.Get(EffectName.Dissolve).Active(Object.Position);
    }
}
