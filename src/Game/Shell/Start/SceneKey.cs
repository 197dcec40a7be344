namespace Game.Shell.Start;

/// <summary>The names of the scenes' templates.</summary>
public static class SceneKey
{
    public const string FIRST = "FirstScene";   // the title
    public const string LOADING = "LoadingScene";   // the loading screen at start-up
    public const string MENU = "MainScene";   // the village
    public const string CAMPAIGN = "LevelBuilder";   // a level of the campaign
    public const string DUNGEON = "DungeonScene";   // a run through a dungeon
    public const string TRIAL_SKIN = "TrialSkinScene";   // a map to try on skins
}
