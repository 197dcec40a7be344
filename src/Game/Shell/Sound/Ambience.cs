using Engine.Objects;

namespace Game.Shell.Sound;

/// <summary>
/// The background sounds and music of a place while its screen is visible: the catalogue's ambienceSFX and theme of that
/// place. The theme replaces the music that played before.
/// </summary>
public sealed class Ambience : Component
{
    /// <summary>The place's name in the catalogue, such as "BlackSmithPanel".</summary>
    [NamesSound] public string of = "";

    /// <summary>Outdoor sounds: muted while a place indoors plays its own background sounds.</summary>
    public bool isOutside;

    /// <summary>The place whose theme replaces the village's music now.</summary>
    static Ambience? playing;

    string? clip, theme;   // of this place: background sounds and music; null if it has none
    (string? Clip, float Volume) musicBefore;   // the music that follows when the player leaves the place

    protected override void OnEnabled()
    {
        if (SoundManager.Instance is not { } sound) return;
        if ((clip = SoundCatalogue.Clip($"{of}.ambienceSFX")) != null)
            AmbienceLoops.Of(sound).Start(clip, isOutside, SoundCatalogue.Volume($"{of}.ambienceSFX"));
        if ((theme = SoundCatalogue.Clip($"{of}.theme")) == null) return;
        musicBefore = sound.RequestedTrack;   // not the one that is heard: the last place's theme may still be fading out
        sound.ChangeMusic(theme, SoundCatalogue.Volume($"{of}.theme"));
        playing = this;
    }

    /// <summary>Changes the village's music. While a place plays its own theme, the new track starts when the player leaves it.</summary>
    public static void ChangeMusicOutside(string? clip, float volume)
    {
        if (playing is not null) playing.musicBefore = (clip, volume);
        else SoundManager.Instance?.ChangeMusic(clip, volume);
    }

    protected override void OnDisabled()
    {
        if (ReferenceEquals(playing, this)) playing = null;
        if (SoundManager.Instance is not { IsDestroyed: false } sound) return;
        if (clip != null) AmbienceLoops.Of(sound).End(clip, isOutside);
        // Not if the music has changed meanwhile, or is paused because a fight begins.
        if (theme != null && sound.RequestedTrack.Clip == theme && !sound.IsMusicPaused) sound.ChangeMusic(musicBefore.Clip, musicBefore.Volume);
    }
}
