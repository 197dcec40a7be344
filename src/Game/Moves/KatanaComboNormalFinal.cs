namespace Game.Moves;

/// <summary>The last step of the katana combo: several slashes.</summary>
public sealed class KatanaComboNormalFinal : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    public string comboName = "combo_5";
}
