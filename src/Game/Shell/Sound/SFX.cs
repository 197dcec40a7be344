namespace Game.Shell.Sound;

/// <summary>Sounds that the whole game shares, by key.</summary>
public enum SFX
{
    clickSFX, theme, popUpOpen, popUpClose, openGame, selectChapterTheme, wrong,
    clickGachaCardSFX, gachaPhase1SFX, gachaCardMove, gachaScrollShow, gachaPhase2EpicSFX,
}
