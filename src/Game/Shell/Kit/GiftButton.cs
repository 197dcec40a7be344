using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Services;

namespace Game.Shell.Kit;

/// <summary>On a button for a gift of the day. When today's are taken, it says when they come back.</summary>
public sealed class GiftButton : Component
{
    /// <param name="gift">As the table of gifts names it.</param>
    public void SetUp(string gift) => SetUp(GiftsOfTheDay.AvailableAgain(gift), () => SetUp(gift));

    /// <param name="comesBack">When there is something again; null while there is.</param>
    public void SetUp(DateTime? comesBack, Action whenBack)
    {
        var words = Object.AllBelow<LocalizationTextUI>(includeHidden: true)[0];
        var clock = words.Get<Countdown>() ?? words.Object.Add<Countdown>();
        Get<TagLook>()!.lockIcon = SpriteLibrary.Get("ui/icon-gift");
        Get<Button>()!.Clickable = comesBack is null;
        if (comesBack is { } moment) clock.Until(moment, whenBack);
        else
        {
            clock.Stop();
            words.textID = words.textID;   // in place of the time
        }
    }
}
