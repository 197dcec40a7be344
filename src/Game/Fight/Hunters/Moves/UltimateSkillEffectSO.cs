using Engine.Drawing;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Hunters.Moves;

/// <summary>
/// How an ultimate is staged with one outfit. The scene darkens, the camera zooms in and the hunter charges; the hit ends
/// this with a flash in slow motion.
/// </summary>
public sealed class UltimateSkillEffectSO
{
    const float CloseUpZoom = 0.65f;   // zoom of the camera until the hit; below 1 is closer

    /// <summary>Seconds of darkness after the hit, most of them in slow motion.</summary>
    const float DarkSecondsAfterHit = 0.25f;

    /// <summary>Volume of the music until the hit, relative to its usual volume.</summary>
    const float MuffledVolume = 0.3f;

    /// <summary>What follows "skill3/start" in the name of the hunter's animation.</summary>
    public string animation = "";

    /// <summary>Colour of the light behind the stage at the hit.</summary>
    public Color light = Color.White;

    /// <summary>A figure that appears with the ultimate, or none.</summary>
    [NamesFigure] public string figure = "";

    /// <summary>The drawn arrow of Rovo's ultimate, or none.</summary>
    [NamesDrawnEffect] public string arrow = "";

    /// <summary>Its name in the sound catalogue, which has one clip for each outfit: "...startSFX (effect index 2)".</summary>
    [NamesSound] public string sounds = "";

    /// <summary>Effects around the hunter from the start.</summary>
    public List<ComboEffectSO> charges = [];

    /// <summary>Effects that appear shortly before the hit.</summary>
    public List<ComboEffectSO> preImpacts = [];

    /// <summary>Effects of the hit.</summary>
    public List<ComboEffectSO> impacts = [];

    DragonEffectAnim? dragon;   // the figure
    Routine routine;   // of the staging before the hit, then of the darkness after it
    IEnumerable<Wait>? staging, endingDarkness;   // DoAction and EndDarkness, reused to avoid garbage
    int effectSkin;   // the outfit's index of effects
    Dictionary<string, string?> clips = [];   // sound clips for the outfit, by the name that PlaySound takes

    /// <summary>Creates a copy with effects for one hunter.</summary>
    public UltimateSkillEffectSO Init(PlayerController hunter, int effectSkin)
    {
        var copy = (UltimateSkillEffectSO)MemberwiseClone();
        (copy.effectSkin, copy.clips) = (effectSkin, []);
        copy.charges = [.. charges.Select(effect => effect.Init(effectSkin, hunter.Object))];
        copy.preImpacts = [.. preImpacts.Select(effect => effect.Init(effectSkin))];
        copy.impacts = [.. impacts.Select(effect => effect.Init(effectSkin))];
        if (figure != "") copy.dragon = DragonEffectAnim.Make(figure);
        return copy;
    }

    /// <summary>Destroys the effects, and ends the muffling of the music.</summary>
    public void Destroy()
    {
        foreach (var effect in charges.Concat(preImpacts).Concat(impacts)) effect.Clear();
        dragon?.Object.Destroy();
        MuffleMusic(false);
    }

    /// <summary>Starts darkness, close-up, sounds and effects. Called when the cast begins.</summary>
    public void Action(Character character)
    {
        routine.Stop();
        routine = character.StartRoutine(staging ??= DoAction(character));
    }

    /// <summary>Stages the ultimate from the beginning of the cast until shortly before the hit.</summary>
    IEnumerable<Wait> DoAction(Character character)
    {
        MuffleMusic(true);
        PlaySound("startSFX");
        PlaySound("readySFX");
        PlaySound("chargeSFX");
        if (dragon != null) PlaySound("dragonSFX");
        character.soundHandler?.PlaySFX(character.soundData.tauntSFXs.FirstOrDefault(), 1);
        var camera = CameraController.Instance;
        camera?.ShowDark();
        camera?.CloseUp(CloseUpZoom);
        foreach (var effect in charges) effect.Action(character);
        dragon?.PlayEffect(character.Position, character.GetFacing());

        for (var left = 0.2f; left > 0; left -= Clock.FrameSeconds)
        {
            dragon?.Object.Facing = character.GetFacing();   // the hunter may turn right after the cast
            yield return Wait.Frame;
        }
        camera?.ShakeCam(5, 0.5f);
        yield return Wait.Seconds(0.8f);
        PlaySound("swingSFX");
        foreach (var effect in preImpacts) effect.Action(character);
    }

    /// <summary>Shows the flash and the slow motion. Called when the ultimate hits.</summary>
    public void OnImpact(Character character)
    {
        if (dragon == null) PlaySound("dragonSFX");
        PlaySound("slashSFX");
        PlaySound("impactSFX");
        foreach (var effect in charges) effect.Stop();
        foreach (var effect in impacts) effect.Action(character);
        CameraController.Instance?.CloseUp(1);
        CameraController.Instance?.Shine(light, character.GetMidPos());
        SlowMotion.Begin(0.12f, 0.7f);
        routine.Stop();
        routine = character.StartRoutine(endingDarkness ??= EndDarkness());
    }

    /// <summary>Ends the darkness and brings the music back, a moment after the hit.</summary>
    IEnumerable<Wait> EndDarkness()
    {
        yield return Wait.Seconds(DarkSecondsAfterHit);
        MuffleMusic(false);
        CameraController.Instance?.HideDark();
    }

    /// <summary>Ends everything at once. Called when the skill has ended or was cancelled.</summary>
    public void Cancel()
    {
        routine.Stop();
        foreach (var effect in charges) effect.Cancel();
        dragon?.Object.Hide();
        CameraController.Instance?.HideDark();
        CameraController.Instance?.CloseUp(1);
        MuffleMusic(false);
    }

    /// <summary>Turns the music down, or back to its usual volume.</summary>
    static void MuffleMusic(bool isMuffled) => SoundManager.Instance?.MusicVolumeFactor = isMuffled ? MuffledVolume : 1;

    /// <summary>Plays one of the sounds, in the version for the outfit.</summary>
    void PlaySound(string field)
    {
        if (!clips.TryGetValue(field, out var clip)) clips[field] = clip = EffectInSkin.SoundFor($"{sounds}.{field}", effectSkin);
        SoundManager.Instance?.PlaySFX(clip, 1);
    }
}
