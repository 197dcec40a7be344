namespace Game.Fight.Enemies;

/// <summary>An enemy that explodes when it dies, except as a giant.</summary>
public interface IBomber
{
    /// <summary>Ends its death after the explosion. Later calls do nothing.</summary>
    void OnDead();
}
