using Engine;

namespace Game.Shell.Sound;

/// <summary>The voice and the noises of one kind of fighter. Lists give one clip at random, unless their order has a meaning.</summary>
public sealed class CharacterSoundDataSO
{
    public string[] attackSFXs = [], finalAttackSFXs = [], attackHitTargetSFXs = [], chargeFinalAttackSFXs = [], tauntSFXs = [];
    public string[] jumpWhooshSFXs = [], jumpSFXs = [], doubleJumpSFXs = [], zapSFXs = [], dashSFXs = [], landSFXs = [], stepSFXs = [];
    public string[] parrySFXs = [], hurtSFXs = [], dieSFXs = [], healSFXs = [], growlSFXs = [];
    public string? swapSFX, appearSFX;

    static readonly Dictionary<string, CharacterSoundDataSO> sets = [];

    /// <summary>The set of a fighter by its name in the catalogue: "Zeduz", "goblin_soldier".</summary>
    public static CharacterSoundDataSO Of(string fighter)
    {
        if (!sets.TryGetValue(fighter, out var set))
            sets[fighter] = set = SoundCatalogue.Fill(new CharacterSoundDataSO(), fighter + " soundData");
        return set;
    }

    public static string? GetRandom(string[]? clips) => clips is { Length: > 0 } ? Dice.Pick(clips) : null;
}
