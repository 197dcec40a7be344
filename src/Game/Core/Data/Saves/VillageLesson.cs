namespace Game.Core.Data.Saves;

/// <summary>
/// The current lesson in the village. Wishing, crafting and enhancing have two steps each: finding the screen, which
/// gives a gift, and using it.
/// </summary>
public enum VillageLesson
{
    /// <summary>The player has finished all lessons.</summary>
    Over = -1,

    /// <summary>Waits for the end of the first dungeon run, after which the lessons begin.</summary>
    FirstRun = 0,

    FindWishes, Wish,
    FindCraft, Craft,
    FindEnhance, Enhance,
    Equip,
    Farewell,
}
