namespace Game.Core.Data.Hunters;

/// <summary>The stats of a fighter.</summary>
public class BaseInfo
{
    public int attack = 1;
    public float critRate;   // chance of a critical hit, in percent
    public float critDmg;   // damage of a critical hit in percent of a normal one
    public int def;   // defence
    public int hp;   // maximum health

    /// <summary>Poise: the damage a fighter takes before it staggers.</summary>
    public int knockBackHp;

    public float movementSpeed = 10;   // in units per second

    /// <summary>How much less damage the fighter takes from the front, in percentage points.</summary>
    public int reduceDmgFront;

    /// <summary>
    /// How much more damage the fighter takes from behind, in percentage points. Ignored if <see cref="reduceDmgFront"/> is 0.
    /// </summary>
    public int increaseDmgBehind = 100;
}
