using Engine.Objects;

namespace Game.Shell.Sound;

/// <summary>
/// What a place sounds like while its screen is seen: the catalogue's ambienceSFX of that owner, softly coming and going,
/// and its theme in place of the music that played before.
/// </summary>
public sealed class Ambience : Component
{
    /// <summary>The owner in the catalogue, as "BlackSmithPanel".</summary>
    [NamesSound] public string of = "";

    /// <summary>Not heard in rooms that have a sound of their own.</summary>
    public bool isOutside;

    /// <summary>The place whose theme plays in place of the village's music.</summary>
    static Ambience? visited;

    string? clip, theme;
    (string? Clip, float Volume) before;

    protected override void OnEnabled()
    {
        if (SoundManager.Instance is not { } sound) return;
        if ((clip = SoundCatalogue.Clip($"{of}.ambienceSFX")) != null)
            AmbienceVoice.Of(sound).Start(clip, isOutside, SoundCatalogue.Volume($"{of}.ambienceSFX"));
        if ((theme = SoundCatalogue.Clip($"{of}.theme")) == null) return;
        before = sound.Wanted;   // what is heard may still be the place that was left just now
        sound.ChangeMusic(theme, SoundCatalogue.Volume($"{of}.theme"));
        visited = this;
    }

    /// <summary>Changes the village's music. While a place plays its own theme, the new track waits until the player leaves it.</summary>
    public static void ChangeMusicOutside(string? clip, float volume)
    {
        if (visited is not null) visited.before = (clip, volume);
        else SoundManager.Instance?.ChangeMusic(clip, volume);
    }

    protected override void OnDisabled()
    {
        if (ReferenceEquals(visited, this)) visited = null;
        if (SoundManager.Instance is not { IsDestroyed: false } sound) return;
        if (clip != null) AmbienceVoice.Of(sound).End(clip, isOutside);
        // A holiday may have begun meanwhile, and who leaves for a fight hears nothing more of the village.
        if (theme != null && sound.Wanted.Clip == theme && !sound.MusicWaits) sound.ChangeMusic(before.Clip, before.Volume);
    }
}
