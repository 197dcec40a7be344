namespace Game.Moves;

/// <summary>A step of the katana combo on the ground.</summary>
public sealed class KatanaComboNormal : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    public string comboName = "combo_1";
}
