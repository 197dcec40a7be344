using Game.Core.Data;
using Game.Core.Data.Remote;
using Game.Shell.Features;

namespace Game.Village.Shop.Holidays;

/// <summary>Registers the screens of Halloween and Christmas.</summary>
sealed class HolidaysFeature : Feature
{
    /// <summary>Opens the screen of the current holiday.</summary>
    public static readonly Door HolidayEvent = new(static () => Open(HolidayCalendar.Current));

    protected internal override void Register()
    {
        AddPlace(Place.Halloween, HolidayEvent.Open, whyClosed: static () => HolidayCalendar.WhyClosed(HolidayEventType.Halloween));
        AddPlace(Place.Christmas, HolidayEvent.Open, whyClosed: static () => HolidayCalendar.WhyClosed(HolidayEventType.Chirstmas));
        AddSample("HalloweenFair", static () => Open(HolidayEventType.Halloween));
        AddSample("ChristmasFair", static () => Open(HolidayEventType.Chirstmas));
        AddSample("Baskets", static () => HalloweenBundlePanel.Create(static panel => panel.SetUp(Holiday.Christmas)));
        AddSample("CandyCart", static () => HalloweenShopPanel.Create(static panel => panel.SetUp(Holiday.Halloween)));
    }

    /// <summary>
    /// Opens a holiday's screen. Does nothing without one: a player can return from its dungeon after the last day.
    /// </summary>
    static void Open(HolidayEventType holiday)
    {
        if (holiday == HolidayEventType.Halloween) HalloweenPanel.Create(static panel => panel.SetUp());
        else if (holiday == HolidayEventType.Chirstmas) ChristmasPanel.Create(static panel => panel.SetUp());
    }
}
