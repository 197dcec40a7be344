/*
 * Turns a task's number into the pictures that stand for it and into the door that leads to where
 * it can be done. The two lookups share nothing but that number: one uses it as an index into a
 * table, the other matches it in a switch. Renumbering tasks therefore means changing both.
 */
using Game.Shell.Features;

namespace Game.Village.Progression.Objectives;

/// <summary>How a task is drawn: a small sign in lists, and for enemies a figure on posters. In the order of the tasks.</summary>
static class TaskSigns
{
    /// <summary>
    /// The position is the task number, counted from 0, so an entry inserted in the middle shifts
    /// all later ones away from the numbers in DoorTo. Entries 0 to 14 have a figure, 15 to 33 have
    /// null; 17, for example, is the scroll, whose door is "Combine".
    /// </summary>
    static readonly (string Sign, string? Figure)[] signs =
    [
        ("ui/icon-sword", "goblin-soldier"), ("ui/icon-katana", "goblin-soldier"), ("ui/icon-bow", "goblin-archer"),
        ("icons/skills/0", "goblin-mage-alone"), ("icons/places/boss", "giant-soldier"), ("ui/icon-shield", "goblin-ogre-warrior"),
        ("icons/places/boss", "goblin-samurai"), ("ui/icon-sword", "goblin-soldier"), ("ui/icon-sword", "goblin-soldier"),
        ("ui/icon-bow", "goblin-archer"), ("ui/icon-sword", "goblin-assassin"), ("icons/skills/10", "goblin-mage-alone"),
        ("icons/cards/19", "goblin-bomber"), ("ui/icon-shield", "goblin-ogre-warrior"), ("ui/icon-shield", "goblin-ogre-guardian"),
        ("ui/icon-time", null), ("ui/icon-time", null),
        ("ui/icon-scroll", null), ("ui/icon-forge", null), ("ui/icon-forge", null), ("ui/icon-enhance", null), ("ui/icon-enhance", null), ("ui/icon-ring", null),
        ("ui/icon-wish", null),
        ("icons/card-frames/back", null), ("icons/places/dungeon", null), ("icons/places/0", null), ("ui/icon-star", null),
        ("ui/icon-quest", null), ("ui/icon-quest", null), ("ui/icon-calendar", null),
        ("icons/places/dungeon", null), ("icons/chests/golden", null), ("ui/icon-shield", null),
    ];

    /// <summary>
    /// Throws for a number outside 0 to 33, whereas DoorTo answers "Campaign" for any number it
    /// does not list.
    /// </summary>
    public static (string Sign, string? Figure) Of(int task) => signs[task];

    /// <summary>Behind this door it can be done.</summary>
    public static Door DoorTo(int task) => Door.Parse(task switch
    {
        16 or 24 or 25 or 31 => "Dungeons",
        17 => "Combine",
        18 or 19 => "Craft",
        20 => "Enhance",
        21 => "Evolve",
        22 => "Reforge",
        23 => "Gacha",
        28 or 29 or 30 => "DiduzaClan",
        _ => "Campaign",
    });
}
