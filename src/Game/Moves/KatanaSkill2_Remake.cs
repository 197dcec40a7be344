using Game.Data;

namespace Game.Moves;

/// <summary>Zeduz appears above an enemy and stamps it into the ground.</summary>
public sealed class KatanaSkill2_Remake : SkillScriptableObject
{
    /// <summary>Width of the strike.</summary>
    [Cell(1, 7)] public float dmgSize = 3;

    /// <summary>How far away the victim may stand.</summary>
    [Cell(1, 8)] public float searchRadius = 8;

    protected override bool HasTicks => false;
}
