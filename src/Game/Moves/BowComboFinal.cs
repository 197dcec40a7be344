namespace Game.Moves;

/// <summary>The charged shot that ends the bow combo.</summary>
public sealed class BowComboFinal : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    public string comboName = "combo_3";
}
