namespace Game.Fight.Combat.Fighters;

/// <summary>The stats of one enemy at one level.</summary>
public sealed class BaseStatData
{
    public int id;
    public int level;   // not used: see EnemyController.enemyLevel
    public int atk, hp, def;

    /// <summary>Poise. In the table it is a percentage of health; Apply converts it to an amount.</summary>
    public int knockBackHp;

    public float critRate;   // chance of a critical hit in percent
    public float critDamage;   // damage of a critical hit, in percent of a normal one
    public float moveSpeed;   // units per second

    /// <summary>Percentage points added to each hit from behind. Only counts for enemies with reduceDmg.</summary>
    public int increaseDmgBehind;

    /// <summary>Percentage points subtracted from each hit from the front.</summary>
    public int reduceDmg;

    public BaseStatData Copy() => (BaseStatData)MemberwiseClone();

    /// <summary>
    /// Raises level 1 stats to a level, and converts the poise to an amount: call it only once. The growth is added once for
    /// every level above 1.
    /// </summary>
    public void Apply(int level, EnemyStatIncreasementData growth)
    {
        atk += growth.attackInc * (level - 1);
        def += growth.defInc * (level - 1);
        hp += growth.hpInc * (level - 1);
        knockBackHp = (int)((long)knockBackHp * hp / 100);
    }

    public override string ToString() => $"{id} {level} {atk}";
}

/// <summary>What an enemy gains for every level above 1, if its own level is in a certain bracket of 25 levels.</summary>
public sealed record EnemyStatIncreasementData(int attackInc, int hpInc, int defInc);
