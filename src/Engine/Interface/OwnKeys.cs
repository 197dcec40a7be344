using Engine.Objects;

namespace Engine.Interface;

/// <summary>
/// Everything below its object has keys of its own, or none: keys that walk through menus pass it by. For what is on
/// screen while the same keys move fighters.
/// </summary>
public sealed class OwnKeys : Component;
