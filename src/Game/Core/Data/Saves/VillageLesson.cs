namespace Game.Core.Data.Saves;

/// <summary>
/// How far the village's lessons have come. Wishes, the anvil and its fire have two steps each: until the player finds
/// the screen, where a gift waits, and until he has used it.
/// </summary>
public enum VillageLesson
{
    Over = -1,

    /// <summary>They begin after the first run through a dungeon.</summary>
    FirstRun = 0,

    FindWishes, Wish,
    FindCraft, Craft,
    FindEnhance, Enhance,
    Equip,
    Farewell,
}
