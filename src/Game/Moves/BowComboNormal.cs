namespace Game.Moves;

/// <summary>A shot from the ground.</summary>
public sealed class BowComboNormal : PlayerAttackScriptable
{
    /// <summary>The animation's name.</summary>
    public string comboName = "combo_1";
}
