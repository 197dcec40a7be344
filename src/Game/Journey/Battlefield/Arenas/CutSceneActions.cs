using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>What the animation of a cut scene can call: the actor's clips, camera, light and sounds.</summary>
public sealed class CutSceneActions : Component, IFrame
{
    public SkeletonRenderer actor = null!;

    /// <summary>The actor's name in the catalogue of sounds.</summary>
    [NamesSound] public string sounds = "";

    SoundHandler? voice;
    float actorX;   // the actor's position in the last frame

    /// <summary>Lets the actor's animation shake the picture.</summary>
    protected override void OnEnabled()
    {
        actor.Animation.Event -= ShakeAtEvent;
        actor.Animation.Event += ShakeAtEvent;
    }

    /// <summary>Adapts the actor's steps to its speed.</summary>
    public void Frame()
    {
        if (Clock.FrameSeconds > 0) actor.Animation.WalkingSpeed = Math.Abs(actor.Position.X - actorX) / Clock.FrameSeconds;
        actorX = actor.Position.X;
    }

    void ShakeAtEvent(AnimationEntry entry, AnimationEvent mark)
    {
        if (mark.Name == "shake") Shake(mark.Int);
    }

    /// <summary>Plays a clip of the actor once.</summary>
    public void Act(string animation) => actor.Animation.Set(animation, loop: false);

    /// <summary>Repeats a clip of the actor.</summary>
    public void Loop(string animation) => actor.Animation.Set(animation, loop: true);

    /// <summary>Zooms the camera; below 1 is closer.</summary>
    public void Zoom(float size) => CameraController.Instance?.CloseUp(size);

    /// <summary>Shakes the picture, and gamepads too.</summary>
    public void Shake(float power)
    {
        CameraController.Instance?.ShakeCam(power, 0.6f);
        Vibration.Boss(power);
    }
    public void Flash() => CameraController.Instance?.Flash();
    public void Darken() => CameraController.Instance?.ShowDark();
    public void Lighten() => CameraController.Instance?.HideDark();

    /// <summary>Plays a sound.</summary>
    public void Play(string clip) => Voice.PlaySFX(clip, 1);

    /// <summary>Plays a random growl of the actor. Its figure does not move.</summary>
    public void Growl() => Voice.PlaySFX(CharacterSoundDataSO.GetRandom(CharacterSoundDataSO.Of(sounds).growlSFXs), 1);

    /// <summary>Plays a random attack sound of the actor. Its figure does not move.</summary>
    public void Swing() => Voice.PlaySFX(CharacterSoundDataSO.GetRandom(CharacterSoundDataSO.Of(sounds).attackSFXs), 1);

    SoundHandler Voice => voice ??= Get<SoundHandler>() ?? Object.Add<SoundHandler>();
}
