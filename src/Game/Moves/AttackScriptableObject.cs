using Engine.Templates;
using Game.Data;

namespace Game.Moves;

/// <summary>One move of a fighter: the template that the tables fill. Each fighter plays a clone of its own.</summary>
public abstract class AttackScriptableObject : DataAsset
{
    /// <summary>The place in the combo, handed on to the hit.</summary>
    public int id;

    /// <summary>Reach in units.</summary>
    public float range = 1.6f;

    public int hitNumber = 1;
    public List<ComboHit> listHits = [];
    public string attackName = "";

    /// <summary>Fills the move from the rows of its own tab.</summary>
    public virtual void ApplyData(List<RowData> rows) { }
}
