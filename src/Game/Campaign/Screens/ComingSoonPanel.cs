using Game.Shell.Panels;

namespace Game.Campaign.Screens;

/// <summary>Stands where a part of the game is still being made.</summary>
public sealed class ComingSoonPanel : Panel
{
    public override void Close() => Deactive();
}
