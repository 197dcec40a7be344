namespace Engine.Skeletons;

/// <summary>A mark in a clip at which game code acts: a strike lands, a foot touches the ground.</summary>
public sealed record AnimationEvent(float Time, string Name, string Text, int Int, float Float);
