namespace Engine.Objects;

// A component implements these interfaces to be called regularly. The calls come only while it is active, and never
// before its start hook has run.

/// <summary>Called once per frame, even while game time stands still.</summary>
public interface IFrame { void Frame(); }

/// <summary>Called once per physics step, before the bodies move.</summary>
public interface IFixedStep { void Step(float seconds); }

/// <summary>Called once per frame, after all objects have moved and all figures are posed.</summary>
public interface ILateFrame { void LateFrame(); }

/// <summary>Called once per frame after the frame hooks: animation controllers, then timelines, then skeletons.</summary>
public interface IAnimated
{
    AnimationPhase Phase { get; }
    void Animate();
}

public enum AnimationPhase { Controllers, Timelines, Skeletons }
