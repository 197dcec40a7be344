namespace Game.Moves;

/// <summary>A step of the katana combo in the air.</summary>
public sealed class KatanaComboJump : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    public string comboName = "combo_1";
}
