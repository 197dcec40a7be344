using Game.Core.Data;
using Game.Core.Registry;
using Game.Journey.Campaign.Screens;
using Game.Shell.Features;
using Game.Shell.Sound;

namespace Game.Journey.Campaign;

/// <summary>Registers the door to the chapters, the red dot for star chests, and samples for the developers' overview.</summary>
sealed class CampaignFeature : Feature
{
    public static readonly Door Campaign = Door.To<CampaignModePanel>(static panel => panel.SetUp(CampaignModePanel.Chapters));

    const float MusicVolume = 0.2f;   // 1 is full volume

    protected internal override void Register()
    {
        AddLesson(static () => !DataManager.Instance.campaignSaveData.isTutorialFinished);
        AddPlace(Place.Adventure, static () => OpenWithMusic(Campaign));
        AddNotice(NoticeType.StarChest, static () =>
            SheetDataManager.Instance.chapterData.chapterInfos.Sum(DataManager.Instance.campaignSaveData.CountFullStarChests));
        AddSample("Chapters", Campaign.Open);
        AddSample("LevelLost", static () => CampaignLosePanel.Create(static panel =>
            panel.SetUp(SheetDataManager.Instance.chapterData.Find("1-1-1")!, "DefeatAdvice/Dash")));
    }

    /// <summary>Opens a door and plays the music of the overworld map.</summary>
    public static void OpenWithMusic(Door door)
    {
        SoundManager.Instance?.PlayMusic(SFX.selectChapterTheme, MusicVolume);
        door.Open();
    }
}
