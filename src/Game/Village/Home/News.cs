using Engine.Drawing;
using Engine.Templates;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Shell.Features;

namespace Game.Village.Home;

/// <summary>The news on the village's card, one piece per day in turn. They are listed in News.xml.</summary>
public sealed class News : DataAsset
{
    public List<Piece> pieces = [];

    /// <summary>The news of a day.</summary>
    public sealed class Piece
    {
        [NamesText] public string title = "", text = "";   // text keys
        public List<Sprite> pictures = [];   // shown in turn

        /// <summary>What a click opens.</summary>
        public Door door = null!;
    }

    /// <summary>Today's piece of news, as a card like those of advertisements; null if there are none.</summary>
    public static NativeAd? Today()
    {
        var pieces = Assets.Has(nameof(News)) ? Assets.Data<News>(nameof(News)).pieces : [];
        if (pieces.Count == 0) return null;
        var piece = pieces[GameDay.StartOf(TimeManager.GetCurrentTime()).DayOfYear % pieces.Count];
        return new NativeAd(LocalizationHandler.GetText(piece.title), LocalizationHandler.GetText(piece.text), piece.pictures, piece.door.Open);
    }
}
