using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;

namespace Engine.Skeletons;

/// <summary>Shows a figure on its object and keeps it moving. Hidden, it stands still and raises nothing.</summary>
public class SkeletonRenderer : Renderer, IAnimated
{
    Skeleton? skeleton;
    int libraryVersion;
    int heldFrames, framesToHold;

    /// <summary>The figure's name in content/skeletons. Takes effect with <see cref="Rebuild"/>.</summary>
    [NamesFigure] public string figure = "";

    /// <summary>The skin that it is built with.</summary>
    public string skin = Skeleton.PlainSkin;

    /// <summary>Played from the start, as a loop.</summary>
    [NamesClip] public string animation = "";

    /// <summary>Moves the figure apart from its object: the trembling of a hit.</summary>
    public Vector2 offset;

    /// <summary>Sizes the figure apart from its object.</summary>
    public Vector2 size = Vector2.One;

    /// <summary>Goes on at time scale 0, as figures on screens do.</summary>
    protected bool unscaledTime;

    /// <summary>Raised after every update, when the bones have their places: here weapon looks are put into their slots.</summary>
    public event Action<SkeletonRenderer>? PoseUpdated;

    /// <summary>As <see cref="Skeleton.Moved"/>, whatever skeleton is shown.</summary>
    internal event Action? BonesMoved;

    public AnimationPhase Phase => AnimationPhase.Skeletons;

    public Skeleton Skeleton => skeleton ??= Build();

    public AnimationPlayer Animation => Skeleton.Animation;

    /// <summary>Leads from the figure's own space, world units with y up, to the object's.</summary>
    public virtual Matrix3x2 ToObject
    {
        get
        {
            var scale = Skeleton.Data.Scale * size;
            return new Matrix3x2(scale.X, 0, 0, scale.Y, offset.X, offset.Y);
        }
    }

    /// <summary>Begins anew with the figure and skin that the fields name; animation and handlers are gone.</summary>
    public void Rebuild()
    {
        skeleton = Build();
        BonesMoved?.Invoke();
    }

    /// <summary>Stands still for some frames, from its next pose on: the moment in which a blow lands.</summary>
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

    /// <summary>The drawings or clips were packed anew while the game runs.</summary>
    void Renew()
    {
        var playing = Skeleton.Animation.Current;
        Rebuild();
        if (playing is { Name: not "" }) Animation.Set(playing.Name, playing.Loops);
    }
}
