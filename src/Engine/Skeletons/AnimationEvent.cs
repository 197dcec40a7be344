namespace Engine.Skeletons;

/// <summary>A moment in a clip at which game code acts: an attack hits, a foot touches the ground.</summary>
public sealed record AnimationEvent(float Time, string Name, string Text, int Int, float Float);
