using Engine.Drawing;
using Engine.Templates;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Shell.Sound;

namespace Game.Fight.Moves;

/// <summary>
/// How an ultimate is staged in one dress. The world darkens, the camera comes close and power gathers on the hunter;
/// at the strike everything lets go at once, and time holds its breath.
/// </summary>
public sealed class UltimateSkillEffectSO
{
    const float CloseUp = 0.65f;

    /// <summary>Seconds of darkness after the strike, most of them in slow motion.</summary>
    const float Afterglow = 0.25f;

    /// <summary>What is left of the music until the strike has sounded.</summary>
    const float Hushed = 0.3f;

    /// <summary>The ending of the hunter's animation.</summary>
    public string animation = "";

    /// <summary>What the lamp behind the stage shines in at the strike.</summary>
    public Color light = Color.White;

    /// <summary>A figure that comes to help, or none.</summary>
    [NamesFigure] public string figure = "";

    /// <summary>The drawn arrow of the bow's ultimate, or none.</summary>
    [NamesDrawnEffect] public string arrow = "";

    /// <summary>Whose sounds the catalogue lists, one for each dress: "...startSFX (effect index 2)".</summary>
    [NamesSound] public string sounds = "";

    /// <summary>Shown from the first moment on, around the hunter.</summary>
    public List<ComboEffectSO> charges = [];

    /// <summary>Called up a moment before the strike, which cuts them or sends them off.</summary>
    public List<ComboEffectSO> visions = [];

    /// <summary>Shown at the strike.</summary>
    public List<ComboEffectSO> impacts = [];

    DragonEffectAnim? dragon;
    Routine running;
    IEnumerable<Wait>? staging, lightReturns;
    int dress;
    Dictionary<string, string?> clips = [];

    /// <summary>A copy for one hunter, with effects of its own.</summary>
    public UltimateSkillEffectSO Init(PlayerController hunter, int effectSkin)
    {
        var copy = (UltimateSkillEffectSO)MemberwiseClone();
        (copy.dress, copy.clips) = (effectSkin, []);
        copy.charges = [.. charges.Select(effect => effect.Init(effectSkin, hunter.Object))];
        copy.visions = [.. visions.Select(effect => effect.Init(effectSkin))];
        copy.impacts = [.. impacts.Select(effect => effect.Init(effectSkin))];
        if (figure != "") copy.dragon = DragonEffectAnim.Make(figure);
        return copy;
    }

    public void Destroy()
    {
        foreach (var effect in charges.Concat(visions).Concat(impacts)) effect.Clear();
        dragon?.Object.Destroy();
        Hush(false);
    }

    /// <summary>The cast begins.</summary>
    public void Action(Character character)
    {
        running.Stop();
        running = character.StartRoutine(staging ??= DoAction(character));
    }

    IEnumerable<Wait> DoAction(Character character)
    {
        Hush(true);
        Sound("startSFX");
        Sound("readySFX");
        Sound("chargeSFX");
        if (dragon != null) Sound("dragonSFX");
        character.soundHandler?.PlaySFX(character.soundData.tauntSFXs.FirstOrDefault(), 1);
        var camera = CameraController.Instance;
        camera?.ShowDark();
        camera?.CloseUp(CloseUp);
        foreach (var effect in charges) effect.Action(character);
        dragon?.PlayEffect(character.Position, character.GetFacing());

        yield return Wait.Seconds(0.2f);
        camera?.ShakeCam(5, 0.5f);
        yield return Wait.Seconds(0.8f);
        Sound("swingSFX");
        foreach (var effect in visions) effect.Action(character);
    }

    /// <summary>The strike.</summary>
    public void OnImpact(Character character)
    {
        if (dragon == null) Sound("dragonSFX");
        Sound("slashSFX");
        Sound("impactSFX");
        foreach (var effect in charges) effect.Stop();
        foreach (var effect in impacts) effect.Action(character);
        CameraController.Instance?.CloseUp(1);
        CameraController.Instance?.Shine(light, character.GetMidPos());
        SlowMotion.Begin(0.12f, 0.7f);
        running.Stop();
        running = character.StartRoutine(lightReturns ??= LetLightIn());
    }

    IEnumerable<Wait> LetLightIn()
    {
        yield return Wait.Seconds(Afterglow);
        Hush(false);
        CameraController.Instance?.HideDark();
    }

    /// <summary>The cast is over, or was broken off.</summary>
    public void Cancel()
    {
        running.Stop();
        foreach (var effect in charges) effect.Cancel();
        dragon?.Object.Hide();
        CameraController.Instance?.HideDark();
        CameraController.Instance?.CloseUp(1);
        Hush(false);
    }

    static void Hush(bool isHushed) => SoundManager.Instance?.MusicShare = isHushed ? Hushed : 1;

    void Sound(string field)
    {
        if (!clips.TryGetValue(field, out var clip)) clips[field] = clip = EffectInSkin.Sound($"{sounds}.{field}", dress);
        SoundManager.Instance?.PlaySFX(clip, 1);
    }
}
