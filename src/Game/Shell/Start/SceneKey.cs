namespace Game.Shell.Start;

/// <summary>The names of the scenes' templates.</summary>
public static class SceneKey
{
    public const string FIRST = "FirstScene", LOADING = "LoadingScene", MENU = "MainScene";
    public const string CAMPAIGN = "LevelBuilder", DUNGEON = "DungeonScene", TRIAL_SKIN = "TrialSkinScene";
}
