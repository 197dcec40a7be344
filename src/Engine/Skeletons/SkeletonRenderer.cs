using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Engine.Skeletons;

/// <summary>Shows and animates a figure. While hidden it stands still and raises no events.</summary>
public class SkeletonRenderer : Renderer, IAnimated
{
    Skeleton? skeleton;
    int libraryVersion;
    int heldFrames, framesToHold;

    /// <summary>The figure's name in content/skeletons. Takes effect with <see cref="Rebuild"/>.</summary>
    [NamesFigure] public string figure = "";

    /// <summary>The skin at the start.</summary>
    public string skin = Skeleton.PlainSkin;

    /// <summary>The animation at the start, played as a loop.</summary>
    [NamesClip] public string animation = "";

    /// <summary>Shifts the figure relative to its object, to shake it when it is hit.</summary>
    public Vector2 offset;

    /// <summary>Scales the figure relative to its object.</summary>
    public Vector2 size = Vector2.One;

    /// <summary>Animates in real time, also while the game is paused. For figures in the interface.</summary>
    protected bool unscaledTime;

    /// <summary>Raised after every update of the pose. Handlers put weapon drawings into the slots here.</summary>
    public event Action<SkeletonRenderer>? PoseUpdated;

    /// <summary>Like <see cref="Skeleton.Moved"/>, for whichever skeleton is shown.</summary>
    internal event Action? BonesMoved;

    public AnimationPhase Phase => AnimationPhase.Skeletons;

    public Skeleton Skeleton => skeleton ??= Build();

    public AnimationPlayer Animation => Skeleton.Animation;

    /// <summary>Transforms the figure's own space (world units, y up) to the object's.</summary>
    public virtual Matrix3x2 ToObject
    {
        get
        {
            var scale = Skeleton.Data.Scale * size;
            return new Matrix3x2(scale.X, 0, 0, scale.Y, offset.X, offset.Y);
        }
    }

    /// <summary>Builds the figure again from the fields. The current animation and its handlers are lost.</summary>
    public void Rebuild()
    {
        skeleton = Build();
        BonesMoved?.Invoke();
    }

    /// <summary>Freezes the figure for some frames after its next pose: the hit stop when an attack lands.</summary>
    public void Hold(int frames) => framesToHold = Math.Max(framesToHold, frames);

    protected internal override void OnEnabled()
    {
        Animation.IsSilent = false;
        heldFrames = framesToHold = 0;
    }

    protected internal override void OnDisabled()
    {
        if (skeleton != null) Animation.IsSilent = true;
    }

    public void Animate()
    {
        if (libraryVersion != SkeletonLibrary.Version) Renew();
        if (heldFrames > 0)
        {
            heldFrames--;
            return;
        }
        Skeleton.Update(unscaledTime ? Clock.RealFrameSeconds : Clock.FrameSeconds);
        (heldFrames, framesToHold) = (framesToHold, 0);
        if (IsActive) PoseUpdated?.Invoke(this);
    }

    protected internal override void Paint(DrawList list, in PaintState state) =>
        Skeleton.Paint(list, ToObject * Object.WorldMatrix * state.ToWindow, color * state.Tint, Look);

    Skeleton Build()
    {
        libraryVersion = SkeletonLibrary.Version;
        var built = new Skeleton(SkeletonLibrary.Get(figure), skin);
        built.Moved += () => BonesMoved?.Invoke();
        if (animation != "") built.Animation.Set(animation, loop: true);
        return built;
    }

    /// <summary>Reloads a figure that was packed again while the game runs. Keeps its animation and the drawings in its slots.</summary>
    void Renew()
    {
        var (playing, slots) = (Skeleton.Animation.Current, Skeleton.Slots);
        Rebuild();
        foreach (var before in slots)
            if (before.Drawing is { } drawing) Skeleton.FindSlot(before.Name)?.Attachment = drawing;
        if (playing is { Name: not "" }) Animation.Set(playing.Name, playing.Loops);
    }
}
