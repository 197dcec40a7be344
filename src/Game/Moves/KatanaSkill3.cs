namespace Game.Moves;

/// <summary>Zeduz' ultimate: one cut through everything in front.</summary>
public sealed class KatanaSkill3 : SkillScriptableObject;
