using Game.Data;

namespace Game.Moves;

/// <summary>Zeduz throws a spinning sword that cuts everything on its way.</summary>
public sealed class KatanaSkill1_Remake : SkillScriptableObject
{
    /// <summary>Seconds that the sword goes on cutting at a wall.</summary>
    [Cell(1, 7)] public float timeAliveStop = 1;

    /// <summary>Seconds between two cuts.</summary>
    [Cell(1, 8)] public float timeDelayTakeDmg = 0.3f;

    /// <summary>Units per frame.</summary>
    [Cell(1, 9)] public float swordSpeed = 0.5f;
    [Cell(1, 10)] public float maxDistance = 10;

    protected override bool HasTicks => false;
}
