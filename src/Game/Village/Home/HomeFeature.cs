using Engine.Objects;
using Game.Core.Data.Remote;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Start;

namespace Game.Village.Home;

sealed class HomeFeature : Feature
{
    /// <summary>Out of the adventure and back to the village, unless the player is just riding out of it.</summary>
    public static readonly Door Village = new(static () => { if (HomeController.Instance is { IsClosing: false } home) home.SetUp(); });

    protected internal override void Register()
    {
        // The village's lessons do not keep anybody from pausing a fight.
        Teaches(static () => DataManager.Instance.userSaveData.Lesson != VillageLesson.Over && Scenes.ActiveName == SceneKey.MENU);
        Aims(0, HomeGoals.Now);

        Sample("LessonsEnd", static () => ExitTutPanel.Create(static panel => panel.SetUp()));
        Sample("Halloween", static () => HolidayEventController.ChangeEvent(HolidayEventType.Halloween, isFirst: true));
        Sample("Christmas", static () => HolidayEventController.ChangeEvent(HolidayEventType.Chirstmas, isFirst: true));
    }
}
