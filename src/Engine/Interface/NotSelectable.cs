using Engine.Objects;

namespace Engine.Interface;

/// <summary>
/// Keys and gamepad cannot select anything below its object. For what is on screen while the same keys control hunters.
/// </summary>
public sealed class NotSelectable : Component;
