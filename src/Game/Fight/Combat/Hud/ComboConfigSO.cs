using Engine.Templates;
using Game.Core.Data;
using Game.Core.Registry;

namespace Game.Fight.Combat.Hud;

/// <summary>One tier of the hit counter.</summary>
public sealed class ComboConfig
{
    [NamesDrawing] public string backSprite = "";   // picture of the badge's background
    [NamesDrawing] public string comboSprite = "";   // picture of the tier's rank

    /// <summary>The longest gap in seconds between two hits of a series.</summary>
    public float cooldown = 4;

    /// <summary>Hits to the next tier.</summary>
    public int requireHit = 5;
}

/// <summary>The tiers of the hit counter, lowest first. Pictures come from the asset, numbers from the table.</summary>
public sealed class ComboConfigSO : TableData
{
    public ComboConfig[] configs = [];

    protected internal override void Read(Spreadsheets sheets)
    {
        foreach (var row in sheets.Rows("dataGameConfig/combo"))
        {
            if (row.Number > configs.Length) throw row.Fault("tier", $"there are only {configs.Length} tiers");
            configs[row.Number - 1].cooldown = row.Dec("seconds between hits");
            configs[row.Number - 1].requireHit = row.Int("hits to the next");
        }
    }
}
