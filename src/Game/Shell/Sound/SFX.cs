namespace Game.Shell.Sound;

/// <summary>Sounds that the whole game shares, by key.</summary>
public enum SFX
{
    clickSFX, theme, popUpOpen, popUpClose, backhome, nextLevel, openGame, restart, endgame, endgamefail,
    firework, clap, purchase, menutheme, homeClick, winSfx, dieSfx, unlockSkin, spin, endSpin,
    boxBroken, trueAnswer, falseAnswer, drawSfx, slice, clickAnswer, selectChapterTheme, wrong, clickGachaCardSFX, gachaPhase1SFX,
    gachaPhase2SFX, gachaCardMove, gachaScrollShow, gachaPhase2EpicSFX,
}
