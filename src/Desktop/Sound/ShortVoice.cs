using SDL;

namespace Desktop.Sound;

/// <summary>A short sound that plays once, as soon as its clip has been read.</summary>
sealed class ShortVoice(SDL_AudioDeviceID speakers, Task<Clip?> reading) : Voice(speakers)
{
    float length;

    public override bool HasEnded => length > 0 ? Ahead == 0 : reading is { IsCompletedSuccessfully: true, Result: null };
    public override float Position => length - Ahead;

    public override void Update()
    {
        if (length > 0 || IsPausedOrHeld || !reading.IsCompletedSuccessfully || reading.Result is not { } clip) return;
        Open(clip.Channels, clip.Rate);
        Queue(clip.Samples);
        Finish();
        length = Ahead;
    }
}
