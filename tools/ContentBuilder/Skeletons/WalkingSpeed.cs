using ContentBuilder.Art;
using Engine.Skeletons;

namespace ContentBuilder.Skeletons;

/// <summary>
/// Measures the walking speed of a clip: how fast the feet on the ground move backwards. At this speed, they do not slide
/// over the ground.
/// </summary>
sealed class WalkingSpeed
{
    const int Moments = 120;   // at which the feet are measured, per clip
    const float HeightOffGround = 14;   // drawing units above its position at rest; a foot that never gets lower is not walked on
    const float HeightOnGround = 3;   // drawing units above a foot's lowest position; below this height it is on the ground
    const float SlowestWalk = 0.25f;   // world units per second: a slower clip does not count as walking

    readonly FigureJoints joints;
    readonly int[] feet;   // indices of their pieces

    public WalkingSpeed(JointedDrawing drawing, FigureJoints joints)
    {
        this.joints = joints;
        int[] Named(string start) => [.. Enumerable.Range(0, joints.Count).Where(i => drawing.Pieces[i].Name.StartsWith(start, StringComparison.Ordinal))];
        // For a rider, the mount's feet count.
        feet = Named("turtle-foot-") is { Length: > 0 } mount ? mount : Named("foot-");
    }

    /// <summary>World units per second for a figure of scale 1; 0 for a clip that does not walk.</summary>
    public float SpeedOf(ClipText clip)
    {
        var rest = joints.Play(new ClipText(clip.Line, "rest", 1, loops: false));
        var motion = joints.Play(clip);
        var speeds = new List<float>();
        foreach (var foot in feet)
        {
            var path = Enumerable.Range(0, Moments + 1).Select(i => motion.OnStage(foot, clip.Length * i / Moments)).ToArray();
            var lowest = path.Max(place => place.Y);
            if (lowest < rest.OnStage(foot, 0).Y - HeightOffGround) continue;
            for (var i = 0; i < Moments; i++)
                if (Math.Min(path[i].Y, path[i + 1].Y) > lowest - HeightOnGround) speeds.Add((path[i].X - path[i + 1].X) * Moments / clip.Length);
        }
        if (speeds.Count == 0) return 0;

        speeds.Sort();
        var speed = speeds[speeds.Count / 2] / Skeleton.UnitsPerWorldUnit;
        return speed > SlowestWalk ? speed : 0;
    }
}
