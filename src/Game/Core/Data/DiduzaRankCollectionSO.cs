using Engine.Drawing;
using Game.Core.Data.Localization;
using Game.Core.Registry;

namespace Game.Core.Data;

/// <summary>A hunter rank and its requirements.</summary>
public sealed class DiduzaRankSO
{
    public int rank;   // 0 is the lowest
    public string rankName = "Unranked";   // in English; players see the title
    public int requiredLevel;   // account level
    public int requiredHonorPoint;

    /// <summary>The rank's name in the player's language.</summary>
    public string Title => LocalizationHandler.GetText($"DiduzaClan/Rank{rank}", rankName);

    /// <summary>A text that tells the player what the rank gives.</summary>
    public string Benefit
    {
        get
        {
            var info = SheetDataManager.Instance.gameInfo;
            return string.Format(LocalizationHandler.GetText($"DiduzaClan/BenefitRank{rank}"),
                info.autoLimit.ElementAtOrDefault(rank), info.bonusEXPRates.ElementAtOrDefault(rank));
        }
    }

    /// <summary>The picture of a rank.</summary>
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
