using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Remote;

namespace Game.Village.Home;

/// <summary>Which holiday dresses the game at present.</summary>
public static class HolidayEventController
{
    public delegate void OnEventChanged(HolidayEventType holidayEvent, bool isFirst);

    public static HolidayEventType currentEvent { get; private set; }

    public static event OnEventChanged? onEventChanged;

    /// <param name="isFirst">This machine sees the holiday for the first time.</param>
    public static void ChangeEvent(HolidayEventType holidayEvent, bool isFirst)
    {
        currentEvent = holidayEvent;
        onEventChanged?.Invoke(holidayEvent, isFirst);
    }
}

/// <summary>Seen during one holiday only. Must be shown in its template: it hides itself.</summary>
public sealed class EventObjectHandler : Component
{
    public HolidayEventType eventType;

    /// <summary>Only when the holiday is greeted for the first time.</summary>
    public bool isFirstOnly;

    protected override void OnCreated()
    {
        HolidayEventController.onEventChanged += Follow;
        Follow(HolidayEventController.currentEvent, isFirst: false);
    }

    void Follow(HolidayEventType holidayEvent, bool isFirst) => Object.Shown = holidayEvent == eventType && (isFirst || !isFirstOnly);

    protected override void OnDestroyed() => HolidayEventController.onEventChanged -= Follow;
}

/// <summary>A picture that looks different on holidays: one sprite for each, the usual one first.</summary>
public sealed class EventImageHandler : Component
{
    public List<Sprite> sprites = [];

    protected override void OnCreated()
    {
        HolidayEventController.onEventChanged += Follow;
        Follow(HolidayEventController.currentEvent, isFirst: false);
    }

    void Follow(HolidayEventType holidayEvent, bool isFirst)
    {
        if (sprites.ElementAtOrDefault((int)holidayEvent) is { } sprite) Get<Image>()?.Sprite = sprite;
    }

    protected override void OnDestroyed() => HolidayEventController.onEventChanged -= Follow;
}
