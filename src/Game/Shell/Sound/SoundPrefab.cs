namespace Game.Shell.Sound;

/// <summary>The sounds for <see cref="SFX"/>, and lists to choose from at random.</summary>
public sealed class SoundPrefab
{
    readonly string?[] clips = [.. Enum.GetNames<SFX>().Select(static name => SoundCatalogue.Clip("SoundPrefab.clips " + name))];

    public readonly string[] menuThemes = SoundCatalogue.Clips("SoundPrefab.menuThemes");   // the village's music
    public readonly string[] battleThemes = SoundCatalogue.Clips("SoundPrefab.battleThemes");
    public readonly string[] bossBattleThemes = SoundCatalogue.Clips("SoundPrefab.bossBattleThemes");

    /// <summary>The village's music on each holiday, in the order of the holidays.</summary>
    public readonly string[] menuEventThemes = SoundCatalogue.Clips("SoundPrefab.menuEventThemes");

    readonly string[] coinClips = SoundCatalogue.Clips("SoundPrefab.coinClips");
    readonly string[] winClips = SoundCatalogue.Clips("SoundPrefab.winClips");
    readonly string[] loseClips = SoundCatalogue.Clips("SoundPrefab.loseClips");

    public string? GetClip(SFX name) => clips[(int)name];
    public string? GetCoinClip() => CharacterSoundDataSO.GetRandom(coinClips);
    public string? GetWinClip() => CharacterSoundDataSO.GetRandom(winClips);
    public string? GetLoseClip() => CharacterSoundDataSO.GetRandom(loseClips);
}
