using Game.Data;

namespace Game.EnemyMoves;

/// <summary>Bombs that turn into goblin bombers.</summary>
public sealed class MutantBomberSummoningHelp : MutantAttackScriptable
{
    [Cell(1, 10)] public float timeToSum = 3;
    [Cell(1, 11)] public int maxSum = 5;

    /// <summary>Degrees of even and odd throws.</summary>
    public float[] bombAngles = [20, 30];

    public override void ApplyData(List<RowData> rows)
    {
        base.ApplyData(rows);
        bombAngles = [rows[1].Dec(8), rows[2].Dec(8)];
    }
}
