using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Remote;

namespace Game.Village.Home;

/// <summary>Tells the village's decorations which holiday to show.</summary>
public static class HolidayEventController
{
    /// <param name="isFirst">The holiday is shown for the first time on this machine.</param>
    public delegate void OnEventChanged(HolidayEventType holidayEvent, bool isFirst);

    /// <summary>The holiday whose decorations are shown now. Default if there are none.</summary>
    public static HolidayEventType currentEvent { get; private set; }

    /// <summary>Decorations must now show this holiday, or disappear if it is Default.</summary>
    public static event OnEventChanged? onEventChanged;

    /// <summary>Shows the decorations of this holiday only. Raises the event even if the holiday stays the same.</summary>
    /// <param name="isFirst">The holiday is shown for the first time on this machine.</param>
    public static void ChangeEvent(HolidayEventType holidayEvent, bool isFirst)
    {
        currentEvent = holidayEvent;
        onEventChanged?.Invoke(holidayEvent, isFirst);
    }
}

/// <summary>
/// Shows its object only during one holiday. The object must be shown in its template, otherwise the component never starts.
/// </summary>
public sealed class EventObjectHandler : Component
{
    public HolidayEventType eventType;

    /// <summary>Shows the object only when the holiday appears for the first time on this machine.</summary>
    public bool isFirstOnly;

    protected override void OnCreated()
    {
        HolidayEventController.onEventChanged += ShowIfCurrent;
        ShowIfCurrent(HolidayEventController.currentEvent, isFirst: false);
    }

    void ShowIfCurrent(HolidayEventType holidayEvent, bool isFirst) => Object.Shown = holidayEvent == eventType && (isFirst || !isFirstOnly);

    protected override void OnDestroyed() => HolidayEventController.onEventChanged -= ShowIfCurrent;
}

/// <summary>Changes its object's image on holidays.</summary>
public sealed class EventImageHandler : Component
{
    /// <summary>The usual sprite, then one for each holiday, in the order of <see cref="HolidayEventType"/>.</summary>
    public List<Sprite> sprites = [];

    protected override void OnCreated()
    {
        HolidayEventController.onEventChanged += ChangeSprite;
        ChangeSprite(HolidayEventController.currentEvent, isFirst: false);
    }

    void ChangeSprite(HolidayEventType holidayEvent, bool isFirst)
    {
        if (sprites.ElementAtOrDefault((int)holidayEvent) is { } sprite) Get<Image>()?.Sprite = sprite;
    }

    protected override void OnDestroyed() => HolidayEventController.onEventChanged -= ChangeSprite;
}
