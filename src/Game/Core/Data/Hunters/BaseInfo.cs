namespace Game.Core.Data.Hunters;

/// <summary>The stats that every fighter carries.</summary>
public class BaseInfo
{
    public int attack = 1;

    /// <summary>Percent.</summary>
    public float critRate, critDmg;

    public int def, hp;

    /// <summary>Poise: the damage it absorbs before it staggers.</summary>
    public int knockBackHp;

    public float movementSpeed = 10;

    /// <summary>Percentage points off for hits from the front, and on top for hits from behind; front 0 means no difference.</summary>
    public int reduceDmgFront, increaseDmgBehind = 100;
}
