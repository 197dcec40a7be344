using Engine.Skeletons;
using Game.Shell.Kit;

namespace Game.Village.Shop.Pass;

/// <summary>The name, drawings and outfits of a season.</summary>
public readonly record struct SeasonLook(BattlePassType Type, BattlePassSeasonData Season)
{
    /// <summary>The levels whose second reward is a skin: for the katana, the bow, Zeduz and Rovo.</summary>
    static readonly int[] SkinLevels = [1, 10, 20, 30];

    /// <summary>"free" or "premium", as in the names of the drawings.</summary>
    string Kind => Type.ToString().ToLowerInvariant();

    /// <summary>The text key of the season's name.</summary>
    public string NameKey => $"BattlePass/{Type}Season{Season.seasonId}";

    /// <summary>The drawing of the banner itself.</summary>
    public string Cloth => $"shop/season-cloth-{Kind}-{Season.seasonId}";

    /// <summary>The drawing of the emblem on the banner.</summary>
    public string Crest => Season.bannerIcon;

    /// <summary>The drawing of the ribbon behind the season's name.</summary>
    public string Ribbon => Season.bannerTitle;

    /// <summary>The item ids of the skins for katana, bow, Zeduz and Rovo; null where the tables have none.</summary>
    public string?[] Skins
    {
        get
        {
            var rows = Season.rewards;
            return [.. SkinLevels.Select(level => rows.ElementAtOrDefault(level - 1) is { Length: > 1 } row ? row[1].id : null)];
        }
    }

    /// <summary>Shows both hunters in the season's outfits. Does nothing for a season without outfits.</summary>
    public void Dress(SkeletonRenderer zeduz, SkeletonRenderer rovo)
    {
        if (Skins is not [var katana, var bow, { } outfit, { } other]) return;
        HunterOutfit.Dress(zeduz, outfit, katana ?? "");
        HunterOutfit.Dress(rovo, other, bow ?? "");
    }

    /// <summary>Whether a level brings a skin.</summary>
    public static bool HasSkin(int level) => SkinLevels.Contains(level);

    /// <summary>The next level with a skin, or the last such level.</summary>
    public static int NextSkinLevel(int level) => SkinLevels.FirstOrDefault(prize => prize > level, SkinLevels[^1]);
}
