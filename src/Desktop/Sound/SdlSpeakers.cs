/*
 * Plays sounds through one SDL device and hands out a number for each, by which callers control it
 * later. Loops and music come from Streams, whose own thread feeds them; other sounds become a
 * ShortVoice over a clip that is read once and then shared. Update has to be called regularly: it
 * starts short sounds whose clip has arrived and removes voices that have ended. A number that is
 * no longer known is ignored, so callers need not track when a sound ends.
 */
using Engine;
using Engine.Sound;
using SDL;
using static SDL.SDL3;

namespace Desktop.Sound;

/// <summary>Plays the game's sounds. Clips are read in the background, so that a sound's first use never stalls the game.</summary>
sealed class SdlSpeakers : ISpeakers, IDisposable
{
    const float Headroom = 0.707f;   // lower volume, so that many sounds at once do not clip

    readonly string folder;
    readonly SDL_AudioDeviceID device;
    readonly Dictionary<string, Task<Clip?>> clips = [];
    readonly Dictionary<int, Voice> voices = [];
    readonly List<int> ended = [];
    readonly Streams streams;
    /// <summary>
    /// Raised before use, so the first voice is 1 and the 0 that Play returns for a skipped sound
    /// matches no voice.
    /// </summary>
    int lastVoice;
    bool allPaused, isWindowMinimised;

    SdlSpeakers(string folder, SDL_AudioDeviceID device) => (this.folder, this.device, streams) = (folder, device, new Streams(device));

    /// <summary>Opens the machine's sound device, or returns silent speakers if it has none.</summary>
    public static unsafe ISpeakers Open(string folder)
    {
        AlsaNoise.Silence();
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2048"u8);   // a smaller buffer causes gaps when the machine is busy
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO) && SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null) is var device and not 0)
        {
            SDL_SetAudioDeviceGain(device, Headroom);
            return new SdlSpeakers(folder, device);
        }
        Log.Warning($"no sound card answers; the game stays silent ({SDL_GetError()})");
        return new SilentSpeakers();
    }

    public int Play(string clip, float volume, bool loop, bool music, float pitch)
    {
        if (isWindowMinimised && !loop && !music) return 0;
        var path = Path.Combine(folder, clip);
        Voice voice = loop || music ? streams.Open(path, loop) : new ShortVoice(device, Find(clip, path));
        (voice.Volume, voice.Pitch) = (volume, pitch);
        // Set even before the voice has an SDL stream: Voice keeps the state and applies it on
        // opening, so a sound begun during a general pause waits for its end.
        voice.Held = allPaused;
        voices[++lastVoice] = voice;
        return lastVoice;
    }

    /// <summary>
    /// Keeps the task, not the clip, so a second request during reading joins the first. A file
    /// that could not be read stays cached as null and is not tried again.
    /// </summary>
    Task<Clip?> Find(string clip, string path) =>
        clips.TryGetValue(clip, out var known) ? known : clips[clip] = Task.Run(() => Clip.Read(path));

    public void Stop(int voice)
    {
        if (voices.Remove(voice, out var ending)) ending.Dispose();
    }

    public void SetVolume(int voice, float volume)
    {
        if (voices.TryGetValue(voice, out var playing)) playing.Volume = volume;
    }

    public void Pause(int voice)
    {
        if (voices.TryGetValue(voice, out var playing)) playing.Paused = true;
    }

    public void Resume(int voice)
    {
        if (voices.TryGetValue(voice, out var playing)) playing.Paused = false;
    }

    /// <summary>
    /// A voice held by AllPaused still counts as playing, and so does a short sound whose clip is
    /// still being read.
    /// </summary>
    public bool IsPlaying(int voice) => voices.TryGetValue(voice, out var playing) && playing is { HasEnded: false, Paused: false };

    public float Position(int voice) => voices.TryGetValue(voice, out var playing) ? playing.Position : 0;

    /// <summary>
    /// Only streams can jump; a short sound inherits the empty Seek of Voice.
    /// </summary>
    public void Seek(int voice, float seconds)
    {
        if (voices.TryGetValue(voice, out var playing)) playing.Seek(seconds);
    }

    public bool AllPaused
    {
        get => allPaused;
        set
        {
            allPaused = value;
            // Held is kept apart from Paused, so a voice that was paused by itself stays paused
            // when the others go on.
            foreach (var voice in voices.Values) voice.Held = value;
        }
    }

    public bool IsWindowMinimised
    {
        set
        {
            if (isWindowMinimised == value) return;
            isWindowMinimised = value;
            // Pauses the device as a whole, music included; the voices keep their queues and
            // continue from there.
            _ = value ? SDL_PauseAudioDevice(device) : SDL_ResumeAudioDevice(device);
        }
    }

    public void Update()
    {
        foreach (var (number, voice) in voices)
        {
            voice.Update();
            if (voice.HasEnded) ended.Add(number);
        }
        foreach (var number in ended) Stop(number);
        ended.Clear();
    }

    public void Dispose()
    {
        foreach (var voice in voices.Values) voice.Dispose();
        // Joins the feeder thread, so that it no longer uses the device when that is closed.
        streams.Dispose();
        SDL_CloseAudioDevice(device);
    }
}
