using Engine.Objects;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>The whole dungeon is cleared.</summary>
public sealed class FinishDungeonPanel : SinglePanel<FinishDungeonPanel>
{
    [NotAuthored] public string medalSFX = "", fanfareSFX = "";

    protected override void OnCreated() => SoundCatalogue.Fill(this, nameof(FinishDungeonPanel));

    public void SetUp(Action onDone)
    {
        WhenClosed(onDone);
        Show();
        SoundManager.Instance?.PlaySFX(medalSFX, 1);
        SoundManager.Instance?.PlaySFX(fanfareSFX, 1);
    }
}
