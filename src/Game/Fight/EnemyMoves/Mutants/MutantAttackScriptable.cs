using Game.Core.Data;
using Game.Fight.EnemyMoves.Shared;

namespace Game.Fight.EnemyMoves.Mutants;

/// <summary>A move of a mutant or boss.</summary>
public abstract class MutantAttackScriptable : EnemyMove
{
    /// <summary>Chance in percent that the move is kept when the distance has chosen it.</summary>
    public int rateAttack = 100;

    public override void ApplyData(List<RowData> rows)
    {
        attackName = rows[1][1];
        rateAttack = rows[1].Int(7);
        hitNumber = rows[1].Int(2);
        range = rows[1].Dec(3);
        listHits = EnemyHitCells.Read(rows, hitNumber);
        Cells.Fill(this, rows);
    }
}
