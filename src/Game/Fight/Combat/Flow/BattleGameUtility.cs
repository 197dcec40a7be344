namespace Game.Fight.Combat.Flow;

/// <summary>Tags by which the things of a stage tell who touches them.</summary>
public static class BattleGameUtility
{
    public const string PLAYER_TAG = "Player";
    public const string ENEMY_TAG = "Enemy";
    public const string NPC_TAG = "NPC";
}
