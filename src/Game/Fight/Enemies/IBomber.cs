namespace Game.Fight.Enemies;

/// <summary>Whose death is a blast.</summary>
public interface IBomber
{
    /// <summary>He has burst. Once per death.</summary>
    void OnDead();
}
