using Engine.Objects;
using Game.Core.Data.Remote;

namespace Game.Village.Shop.Holidays;

/// <summary>On what belongs to one holiday alone, in a stall that all of them share: its scenery, its candy.</summary>
public sealed class HolidayPart : Component
{
    public HolidayEventType holiday;

    public static void Show(Component stall, Holiday today)
    {
        foreach (var part in stall.AllBelow<HolidayPart>(includeHidden: true)) part.Object.Shown = part.holiday == today.Event;
    }
}
