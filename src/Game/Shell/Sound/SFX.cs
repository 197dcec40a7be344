namespace Game.Shell.Sound;

/// <summary>Sounds that are used in many places.</summary>
public enum SFX
{
    clickSFX, theme, popUpOpen, popUpClose, openGame, selectChapterTheme, wrong,
    clickGachaCardSFX, gachaPhase1SFX, gachaCardMove, gachaScrollShow, gachaPhase2EpicSFX,
}
