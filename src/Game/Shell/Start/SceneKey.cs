namespace Game.Shell.Start;

/// <summary>The scenes, by the names of their templates.</summary>
public static class SceneKey
{
    public const string FIRST = "FirstScene", LOADING = "LoadingScene", MENU = "MainScene";
    public const string CAMPAIGN = "LevelBuilder", DUNGEON = "DungeonScene", TRIAL_SKIN = "TrialSkinScene";
}
