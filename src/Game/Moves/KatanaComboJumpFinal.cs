namespace Game.Moves;

/// <summary>The plunge that ends the katana combo in the air.</summary>
public sealed class KatanaComboJumpFinal : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    public string comboName = "jump_attack/combo_4_";
}
