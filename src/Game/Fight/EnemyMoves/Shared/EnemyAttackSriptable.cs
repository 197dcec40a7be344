using Game.Core.Data;
using Game.Fight.Combat.Fighters;
using Game.Fight.Moves;

namespace Game.Fight.EnemyMoves.Shared;

/// <summary>A goblin's move. One tab serves goblins of normal size and giants.</summary>
public abstract class EnemyAttackSriptable : EnemyMove
{
    /// <summary>Chance in percent that the move is kept when the distance has chosen it.</summary>
    public int rateTrueAttackNormal = 100, rateTrueAttackGiant = 100;

    /// <summary>Reach in units.</summary>
    public float rangeNormal = 1, rangeGiant = 1;

    public override void ApplyData(List<RowData> rows)
    {
        attackName = rows[1][1];
        hitNumber = rows[1].Int(2);
        rangeNormal = rows[1].Dec(3);
        rateTrueAttackNormal = rows[1].Int(7);
        rateTrueAttackGiant = rows[2].Int(7);
        rangeGiant = rows[2].Dec(3, whenBlank: rangeGiant);
        listHits = EnemyHitCells.Read(rows, hitNumber);
        Cells.Fill(this, rows);
    }

    public override AttackScriptableObject InitNew(Character character, AttackHolderScriptableObject owner)
    {
        var clone = base.InitNew(character, owner);
        clone.range = character.isGiant ? rangeGiant : rangeNormal;
        return clone;
    }
}
