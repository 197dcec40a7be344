namespace Game.Moves;

/// <summary>A shot in the air.</summary>
public sealed class BowComboJump : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    public string comboName = "combo_1";
}
