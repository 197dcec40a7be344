namespace Game.Fight.Combat.Flow;

/// <summary>Names that battles share.</summary>
public static class BattleGameUtility
{
    public const string PLAYER_TAG = "Player";
    public const string ENEMY_TAG = "Enemy";
    public const string NPC_TAG = "NPC";
    public const string HOME_SCENE = "MainScene";
    public const string CAMPAIGN_SCENE = "LevelBuilder";
    public const string DUNGEON_SCENE = "DungeonScene";
    public const string LOADING_SCENE = "LoadingScene";
    public const string TRIAL_SKIN = "TrialSkinScene";
    public const int MAX_REWARD_CHEST = 25;

    /// <summary>The scene of a loader's number; null for an unknown one.</summary>
    public static string? GetScene(int sceneId) => sceneId switch
    {
        1 => LOADING_SCENE, 2 => HOME_SCENE, 3 => CAMPAIGN_SCENE, 4 => DUNGEON_SCENE, 5 => TRIAL_SKIN, _ => null,
    };
}
