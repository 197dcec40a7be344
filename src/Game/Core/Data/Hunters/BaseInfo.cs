namespace Game.Core.Data.Hunters;

/// <summary>The stats of a fighter.</summary>
public class BaseInfo
{
    public int attack = 1;

    /// <summary>In percent: the chance of a critical hit, and its damage, where 100 is a normal hit.</summary>
    public float critRate, critDmg;

    public int def, hp;

    /// <summary>Poise: the damage a fighter takes before it staggers.</summary>
    public int knockBackHp;

    public float movementSpeed = 10;

    /// <summary>Less damage from the front and more from behind, in percentage points. If the first is 0, the second is ignored.</summary>
    public int reduceDmgFront, increaseDmgBehind = 100;
}
