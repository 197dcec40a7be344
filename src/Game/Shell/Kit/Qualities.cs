using Engine.Interface;
using Game.Core.Data;
using Game.Core.Data.Localization;

namespace Game.Shell.Kit;

/// <summary>The names of the qualities.</summary>
public static class Qualities
{
    public static string NameOf(EquipRank rank) => LocalizationHandler.GetText($"Common/Rarity/{rank}");

    /// <summary>Writes the name of a quality, in its colour.</summary>
    public static void ShowQuality(this Label label, EquipRank rank) => (label.Text, label.color) = (NameOf(rank), Palette.Of(rank));
}
