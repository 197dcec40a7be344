using Game.Data;

namespace Game.Moves;

/// <summary>Rovo sets a row of fire pits into the ground.</summary>
public sealed class BowSkill2_Remake : SkillScriptableObject
{
    /// <summary>Seconds that a pit burns.</summary>
    [Cell(1, 8)] public float timeAlive = 2;

    /// <summary>Seconds between two pits.</summary>
    [Cell(1, 9)] public float delayTime = 0.3f;

    /// <summary>From the hunter to the first pit, and from pit to pit.</summary>
    [Cell(1, 10)] public float startDistance;
    [Cell(1, 11)] public float distance = 0.5f;
}
