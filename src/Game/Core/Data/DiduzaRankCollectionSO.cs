using Engine.Drawing;
using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Core.Data;

/// <summary>One hunter rank and what it takes to reach it.</summary>
public sealed class DiduzaRankSO
{
    public int rank;
    public string rankName = "Unranked";
    public int requiredLevel, requiredHonorPoint;

    /// <summary>The rank's name as players read it.</summary>
    public string Title => LocalizationHandler.GetText($"DiduzaClan/Rank{rank}", rankName);

    /// <summary>What it gives, in words.</summary>
    public string Benefit
    {
        get
        {
            var info = SheetDataManager.Instance.gameInfo;
            return string.Format(LocalizationHandler.GetText($"DiduzaClan/BenefitRank{rank}"),
                info.autoLimit.ElementAtOrDefault(rank), info.bonusEXPRates.ElementAtOrDefault(rank));
        }
    }

    /// <summary>Its picture.</summary>
    public static Sprite Medal(int rank) => SpriteLibrary.Get($"icons/ranks/{rank}");
}

/// <summary>The hunter ranks, lowest first.</summary>
public sealed class DiduzaRankCollectionSO : TableData
{
    public List<DiduzaRankSO> list = [];

    public DiduzaRankSO Get(int rank) => list[rank];

    protected internal override void Read(Spreadsheets sheets) =>
        list = [.. sheets.Rows("dataDiduzaClan/ranks").Select(static row => new DiduzaRankSO
        {
            rank = row.Int("rank"), rankName = row["name"], requiredHonorPoint = row.Int("honour"), requiredLevel = row.Int("level"),
        })];
}
