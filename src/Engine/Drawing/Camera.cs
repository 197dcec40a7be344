using System.Numerics;
using Engine.Objects;

namespace Engine.Drawing;

/// <summary>
/// Moves the camera on the same object, once per frame and after everything else has moved, so that it can follow
/// figures where they are drawn.
/// </summary>
public interface ICameraRig { void Place(Camera camera); }

/// <summary>
/// Shows a part of the world. The active camera with the highest priority is used. Its height follows from the scene
/// width and the window's shape.
/// </summary>
public sealed class Camera : Component
{
    const float LeastHalfHeight = 6.5f;
    const float MostHalfHeight = 9;

    static readonly List<Camera> cameras = [];

    public int priority;

    /// <summary>Width of the view in world units, as far as the limits of its height allow.</summary>
    public float sceneWidth = 10;

    /// <summary>Above 1 shows more of the world.</summary>
    [NotAuthored] public float Zoom { get; set; } = 1;

    /// <summary>The camera in use; null if none is active.</summary>
    public static Camera? Main
    {
        get
        {
            Camera? best = null;
            foreach (var camera in cameras)
                if (best is null || camera.priority > best.priority) best = camera;
            return best;
        }
    }

    public float HalfHeight => Math.Clamp(0.5f * sceneWidth / Screen.Aspect, LeastHalfHeight, MostHalfHeight) * Zoom;
    public Vector2 HalfSize => new(HalfHeight * Screen.Aspect, HalfHeight);

    public bool Sees(Vector2 place)
    {
        var distance = Vector2.Abs(place - Object.Position);
        return distance.X < HalfSize.X && distance.Y < HalfSize.Y;
    }

    /// <summary>Transforms the world (y up) to window pixels (y down).</summary>
    public Matrix3x2 ToWindow(int width, int height)
    {
        var pixels = height / (2 * HalfHeight);
        var centre = Object.Position + Object.DrawOffset;
        return new Matrix3x2(pixels, 0, 0, -pixels, width * 0.5f - centre.X * pixels, height * 0.5f + centre.Y * pixels);
    }

    protected internal override void OnEnabled() => cameras.Add(this);
    protected internal override void OnDisabled() => cameras.Remove(this);

    /// <summary>Lets the rigs move their cameras, after everything else has moved.</summary>
    internal static void UpdateAll()
    {
        for (var i = 0; i < cameras.Count; i++)
            if (cameras[i].Get<ICameraRig>() is { } rig)
                try { rig.Place(cameras[i]); }
                catch (Exception error) { Log.Error(error, $"placing {cameras[i]}"); }
    }
}
