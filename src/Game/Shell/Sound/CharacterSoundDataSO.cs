using Engine;

namespace Game.Shell.Sound;

/// <summary>The sounds of one kind of fighter. One sound of a list is chosen at random, unless their order has a meaning.</summary>
public sealed class CharacterSoundDataSO
{
    public string[] attackSFXs = [];   // for some bosses one for each attack, in order
    public string[] finalAttackSFXs = [];   // the last attack of a hunter's combo
    public string[] attackHitTargetSFXs = [];   // an attack lands
    public string[] chargeFinalAttackSFXs = [];   // Rovo draws the bow for the last attack of a combo, or Zeduz stomps
    public string[] tauntSFXs = [];   // a hunter begins an ultimate, or Zeduz the last attack in the air
    public string[] jumpWhooshSFXs = [];   // heard at each jump of a hunter
    public string[] jumpSFXs = [], doubleJumpSFXs = [];   // of hunters: their voices, heard at every second jump on average
    public string[] zapSFXs = [];   // the electric crackle of a hunter's second jump
    public string[] dashSFXs = [], landSFXs = [], stepSFXs = [];
    public string[] parrySFXs = [];   // played when a hit staggers the hunter, not for parries
    public string[] hurtSFXs = [], dieSFXs = [], healSFXs = [];
    public string[] growlSFXs = [];   // of enemies, when they appear and now and then
    public string[] winSFXs = [];
    public string? swapSFX;
    public string? appearSFX;   // the puff of smoke in which a hunter appears or disappears

    static readonly Dictionary<string, CharacterSoundDataSO> sets = [];   // by fighter

    /// <summary>For each clip, the value of <see cref="playCount"/> when it was last chosen.</summary>
    static readonly Dictionary<string, long> lastPlayed = [];
    static long playCount;   // how many clips have been chosen

    /// <summary>The sounds of a fighter by its name in the catalogue: "Zeduz", "goblin_soldier".</summary>
    public static CharacterSoundDataSO Of(string fighter)
    {
        if (sets.TryGetValue(fighter, out var existing)) return existing;
        var set = sets[fighter] = new CharacterSoundDataSO();
        foreach (var field in typeof(CharacterSoundDataSO).GetFields())
        {
            var clips = SoundCatalogue.Clips(fighter + " soundData." + field.Name);
            field.SetValue(set, field.FieldType == typeof(string) ? clips.FirstOrDefault() : clips);
        }
        return set;
    }

    /// <summary>Returns a random clip, but not the one of them that was chosen last. Null if there are none.</summary>
    public static string? GetRandom(string[]? clips)
    {
        if (clips is not { Length: > 0 }) return null;
        var last = 0;
        for (var i = 1; i < clips.Length; i++)
            if (lastPlayed.GetValueOrDefault(clips[i]) > lastPlayed.GetValueOrDefault(clips[last])) last = i;
        var next = Dice.Range(0, clips.Length - 1);
        if (clips.Length > 1 && next >= last) next++;
        lastPlayed[clips[next]] = ++playCount;
        return clips[next];
    }
}
