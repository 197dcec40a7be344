using Engine.Objects;
using Game.Core.Data.Remote;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Start;

namespace Game.Village.Home;

/// <summary>Registers the village: its door, lessons and goals.</summary>
sealed class HomeFeature : Feature
{
    /// <summary>Returns from the adventure to the village, unless the player is just leaving it.</summary>
    public static readonly Door Village = new(static () => { if (HomeController.Instance is { IsClosing: false } home) home.SetUp(); });

    protected internal override void Register()
    {
        // In a fight, the back key must still open the pause during the village's lessons.
        AddLesson(static () => DataManager.Instance.userSaveData.Lesson != VillageLesson.Over && Scenes.ActiveName == SceneKey.MENU);
        AddGoals(0, HomeGoals.Now);

        AddSample("LessonsEnd", static () => ExitTutPanel.Create(static panel => panel.SetUp()));
        AddSample("Halloween", static () => HolidayEventController.ChangeEvent(HolidayEventType.Halloween, isFirst: true));
        AddSample("Christmas", static () => HolidayEventController.ChangeEvent(HolidayEventType.Chirstmas, isFirst: true));
    }
}
