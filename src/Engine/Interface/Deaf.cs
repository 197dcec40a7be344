using Engine.Objects;

namespace Engine.Interface;

/// <summary>Nothing below its object answers taps and keys, and nothing that lies behind it either.</summary>
public sealed class Deaf : Component;
