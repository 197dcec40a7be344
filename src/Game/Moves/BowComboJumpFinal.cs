namespace Game.Moves;

/// <summary>The shot that ends the bow combo in the air.</summary>
public sealed class BowComboJumpFinal : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    public string comboName = "jump_attack/combo_3";
}
