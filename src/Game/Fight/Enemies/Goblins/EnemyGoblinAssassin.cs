namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin assassin, small or giant.</summary>
public sealed class EnemyGoblinAssassin : EnemyController
{
    /// <summary>Nobody can touch it while it hides; its feet stay on the ground.</summary>
    public void SetTouchable(bool touchable)
    {
        if (!isDead) getDmgBox.IsOn = touchable;
        SetVisible(touchable, isQuick: true);
    }
}
