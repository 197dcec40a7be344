using Engine.Drawing;
using Engine.Objects;

namespace Game.Journey.Battlefield.Maps;

/// <summary>The platforms, cover and traps for one fight on a dungeon map. At most one set of a map is shown.</summary>
public sealed class StageSet : Component
{
    const float MaxHangingWidth = 20;   // wider ground does not hang on threads, in units

    /// <summary>The shown set; null if the map shows none.</summary>
    public static StageSet? Current { get; private set; }

    /// <summary>Time of day in the map's theme, such as "dusk". Each set has its own light.</summary>
    public string hour = "";

    /// <summary>Makes this the current set, changes the time of day and lowers the set's parts.</summary>
    protected override void OnEnabled()
    {
        Current = this;
        Owner<StageTheme>()?.SetTimeOfDay(hour);
        foreach (var piece in Object.Children)
            if (piece.Get<SetPartEntrance>() is { } again) again.IsOn = true;
            else if (HangsOnThreads(piece)) piece.Add<SetPartEntrance>();
    }

    protected override void OnDisabled() { if (Current == this) Current = null; }

    /// <summary>Whether a part of the set is lowered on threads: everything visible, except wide ground.</summary>
    static bool HangsOnThreads(GameObject piece) => piece.Below<Renderer>() != null && piece.Get<StageGround>() is not { Width: > MaxHangingWidth };

    /// <summary>
    /// Shows one set of a map, counted from 0, and hides all others. Numbers after the last set start over; null hides all.
    /// </summary>
    public static void Change(GameObject place, int? number)
    {
        var sets = place.AllBelow<StageSet>(includeHidden: true);
        foreach (var (index, set) in sets.Index()) set.Object.Shown = index == number % sets.Count;
    }
}
