using Engine.Objects;

namespace Engine.Interface;

/// <summary>
/// Elements below its object are selected first only if the screen offers nothing else. For back buttons, tabs and the
/// wallet.
/// </summary>
public sealed class SelectedLast : Component;
