namespace Game.Shell.Sound;

/// <summary>The shared library: one clip per key, and lists to choose from at random.</summary>
public sealed class SoundPrefab
{
    readonly string?[] clips = [.. Enum.GetNames<SFX>().Select(static name => SoundCatalogue.Clip($"SoundPrefab.clips {name}"))];

    public readonly string[] menuThemes = List("menuThemes");
    public readonly string[] battleThemes = List("battleThemes");
    public readonly string[] bossBattleThemes = List("bossBattleThemes");

    /// <summary>One for each holiday, by its number less 1.</summary>
    public readonly string[] menuEventThemes = List("menuEventThemes");

    readonly string[] coinClips = List("coinClips"), winClips = List("winClips"), loseClips = List("loseClips");

    public string? GetClip(SFX name) => clips[(int)name];
    public string? GetCoinClip() => CharacterSoundDataSO.GetRandom(coinClips);
    public string? GetWinClip() => CharacterSoundDataSO.GetRandom(winClips);
    public string? GetLoseClip() => CharacterSoundDataSO.GetRandom(loseClips);

    static string[] List(string name) => SoundCatalogue.Clips($"SoundPrefab.{name}");
}
