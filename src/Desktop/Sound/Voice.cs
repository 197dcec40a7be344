using SDL;
using static SDL.SDL3;

namespace Desktop.Sound;

/// <summary>One playing sound. It pauses if it is paused itself or while all voices are held. A second thread may fill it.</summary>
abstract unsafe class Voice(SDL_AudioDeviceID speakers) : IDisposable
{
    readonly Lock gate = new();   // held only for calls of SDL, never while a file is read
    SDL_AudioStream* stream;
    int bytesPerSecond;
    float volume = 1, pitch = 1;
    bool paused, held;
    volatile bool isDisposed;

    public float Volume
    {
        get => volume;
        set
        {
            lock (gate)
            {
                volume = value;
                SDL_SetAudioStreamGain(stream, volume);
            }
        }
    }

    public float Pitch
    {
        set
        {
            lock (gate)
            {
                pitch = value;
                SDL_SetAudioStreamFrequencyRatio(stream, pitch);
            }
        }
    }

    public bool Paused
    {
        get => paused;
        set => SetState(value, held);
    }

    public bool Held
    {
        set => SetState(paused, value);
    }

    protected bool IsPausedOrHeld => paused || held;
    protected bool IsDisposed => isDisposed;

    /// <summary>Seconds that are queued but not yet played.</summary>
    protected float Ahead
    {
        get { lock (gate) return stream == null ? 0 : SDL_GetAudioStreamQueued(stream) / (float)bytesPerSecond; }
    }

    public abstract bool HasEnded { get; }
    public abstract float Position { get; }
    public virtual void Seek(float seconds) { }
    public virtual void Update() { }

    protected void Open(int channels, int rate)
    {
        lock (gate)
        {
            if (isDisposed) return;
            var format = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = channels, freq = rate };
            stream = SDL_CreateAudioStream(&format, null);
            bytesPerSecond = channels * rate * sizeof(short);
            SDL_SetAudioStreamGain(stream, volume);
            SDL_SetAudioStreamFrequencyRatio(stream, pitch);
            if (!IsPausedOrHeld) SDL_BindAudioStream(speakers, stream);
        }
    }

    protected void Queue(ReadOnlySpan<short> samples)
    {
        lock (gate)
            fixed (short* first = samples) SDL_PutAudioStreamData(stream, (nint)first, samples.Length * sizeof(short));
    }

    /// <summary>Ends the stream, so that the samples still held back by the conversion are played as well.</summary>
    protected void Finish()
    {
        lock (gate) SDL_FlushAudioStream(stream);
    }

    protected void ClearQueue()
    {
        lock (gate) SDL_ClearAudioStream(stream);
    }

    void SetState(bool paused, bool held)
    {
        lock (gate)
        {
            var wasPausedOrHeld = IsPausedOrHeld;
            (this.paused, this.held) = (paused, held);
            if (stream == null || IsPausedOrHeld == wasPausedOrHeld) return;
            if (IsPausedOrHeld) SDL_UnbindAudioStream(stream);
            else SDL_BindAudioStream(speakers, stream);
        }
    }

    public virtual void Dispose()
    {
        lock (gate)
        {
            isDisposed = true;
            SDL_DestroyAudioStream(stream);
            stream = null;
        }
    }
}
