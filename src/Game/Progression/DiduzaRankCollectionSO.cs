using Engine.Templates;
using Game.Data;
using Game.Data.Localization;

namespace Game.Progression;

/// <summary>One hunter rank and what it takes to reach it.</summary>
public sealed class DiduzaRankSO
{
    public int rank;
    public string rankName = "Unranked";
    public int requiredLevel, requiredHonorPoint;

    /// <summary>The rank's name as players read it.</summary>
    public string Title => LocalizationHandler.GetText($"DiduzaClan/Rank{rank}", rankName);
}

/// <summary>The hunter ranks, lowest first.</summary>
public sealed class DiduzaRankCollectionSO : DataAsset
{
    public List<DiduzaRankSO> list = [];

    public DiduzaRankSO Get(int rank) => list[rank];

    public void Apply(List<RowData> rows) =>
        list = [.. rows.Skip(1).Select(static row => new DiduzaRankSO { rank = row.Int(0), rankName = row[1], requiredHonorPoint = row.Int(2), requiredLevel = row.Int(3) })];
}
