using Engine.Objects;

namespace Engine.Interface;

/// <summary>
/// Keys reach what lies below its object, but do not begin there as long as the screen has anything else to choose. For
/// the way out and to other places, tabs and the wallet.
/// </summary>
public sealed class Aside : Component;
