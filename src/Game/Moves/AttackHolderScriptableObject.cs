using Engine.Templates;

namespace Game.Moves;

/// <summary>The moves of a fighter, in combo order.</summary>
public abstract class AttackHolderScriptableObject : DataAsset
{
    public List<AttackScriptableObject> listAttacks = [];
}
