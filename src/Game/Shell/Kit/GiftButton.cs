using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Services;

namespace Game.Shell.Kit;

/// <summary>Belongs on a button for a gift of the day. When today's gifts are used up, shows when there are new ones.</summary>
public sealed class GiftButton : Component
{
    /// <summary>Enables the button if the gift is available, otherwise shows the time until the next one.</summary>
    /// <param name="gift">The gift's name in the table of gifts.</param>
    public void SetUp(string gift) => SetUp(GiftsOfTheDay.AvailableAgain(gift), () => SetUp(gift));

    /// <summary>Enables the button if there is a gift, otherwise shows the time until the next one.</summary>
    /// <param name="availableAt">When the next gift comes; null if there is one now.</param>
    /// <param name="onAvailable">Called at that time. It has to set the button up again.</param>
    public void SetUp(DateTime? availableAt, Action onAvailable)
    {
        var label = Object.AllBelow<LocalizationTextUI>(includeHidden: true)[0];
        var clock = label.Get<Countdown>() ?? label.Object.Add<Countdown>();
        Get<TagLook>()!.lockIcon = SpriteLibrary.Get("ui/icon-gift");
        Get<Button>()!.Clickable = availableAt is null;
        if (availableAt is { } moment) clock.Until(moment, onAvailable);
        else
        {
            clock.Stop();
            label.textID = label.textID;   // replaces the time
        }
    }
}
