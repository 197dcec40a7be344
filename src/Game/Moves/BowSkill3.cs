namespace Game.Moves;

/// <summary>Rovo's ultimate: one giant arrow.</summary>
public sealed class BowSkill3 : SkillScriptableObject;
