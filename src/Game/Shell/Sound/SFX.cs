namespace Game.Shell.Sound;

/// <summary>Sounds and music that code plays by name instead of by their key in the catalogue.</summary>
public enum SFX
{
    clickSFX,
    theme,                // the music of skin trials
    popUpOpen,
    popUpClose,
    openGame,             // a level of the campaign starts
    selectChapterTheme,   // the music of the overworld map
    wrong,                // a click on something locked or disabled
    clickGachaCardSFX,    // wishes are made
    gachaPhase1SFX,       // the scroll of a single wish opens
    gachaCardMove,        // ten scrolls fly in, or the player selects a dungeon
    gachaScrollShow,      // a single scroll below epic quality opens
    gachaPhase2EpicSFX,   // a scroll of epic or higher quality opens
}
