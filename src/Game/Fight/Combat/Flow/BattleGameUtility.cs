namespace Game.Fight.Combat.Flow;

/// <summary>Tags by which objects on a stage recognise what has touched them.</summary>
public static class BattleGameUtility
{
    public const string PLAYER_TAG = "Player";
    public const string ENEMY_TAG = "Enemy";
    public const string NPC_TAG = "NPC";
    public const string WALL_TAG = "Wall";   // a wall at the end of a level, of a lesson, or of an arena, which is only there during its fight
}
