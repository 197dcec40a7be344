using Game.Data;

namespace Game.Moves;

/// <summary>A move of a hunter. All moves of a weapon share one tab, a row each.</summary>
public abstract class PlayerAttackScriptable : AttackScriptableObject
{
    /// <summary>Fills the move from one row.</summary>
    public void ApplyDataNew(List<RowData> rows, int id)
    {
        var row = rows[id];
        attackName = row[0];
        hitNumber = row.Int(4);
        listHits = HitCells.Read(row, damage: 1, hitNumber, effects: 5);
    }
}
