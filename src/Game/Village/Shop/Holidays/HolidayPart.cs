using Engine.Objects;
using Game.Core.Data.Remote;

namespace Game.Village.Shop.Holidays;

/// <summary>Marks objects that belong to one holiday, in panels that all holidays share.</summary>
public sealed class HolidayPart : Component
{
    public HolidayEventType holiday;

    /// <summary>Shows the parts of a panel that belong to this holiday, and hides those of others.</summary>
    public static void Show(Component panel, Holiday shown)
    {
        foreach (var part in panel.AllBelow<HolidayPart>(includeHidden: true)) part.Object.Shown = part.holiday == shown.Event;
    }
}
