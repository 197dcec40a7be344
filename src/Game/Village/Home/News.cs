using Engine.Drawing;
using Engine.Templates;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Shell.Features;

namespace Game.Village.Home;

/// <summary>What the village's card tells about the game itself, a piece a day. The pieces stand in News.xml.</summary>
public sealed class News : DataAsset
{
    public List<Piece> pieces = [];

    public sealed class Piece
    {
        /// <summary>Keys of its texts.</summary>
        [NamesText] public string title = "", text = "";
        public List<Sprite> pictures = [];

        /// <summary>A tap leads there.</summary>
        public Door door = null!;
    }

    /// <summary>Today's piece, written like any other card; null without news.</summary>
    public static NativeAd? Today()
    {
        var pieces = Assets.Has(nameof(News)) ? Assets.Data<News>(nameof(News)).pieces : [];
        if (pieces.Count == 0) return null;
        var piece = pieces[GameDay.StartOf(TimeManager.GetCurrentTime()).DayOfYear % pieces.Count];
        return new NativeAd(LocalizationHandler.GetText(piece.title), LocalizationHandler.GetText(piece.text), piece.pictures, piece.door.Open);
    }
}
