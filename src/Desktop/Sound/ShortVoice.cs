using System.Diagnostics;
using Raylib_cs;

namespace Desktop.Sound;

/// <summary>A short sound that plays once, as soon as its clip has been read.</summary>
sealed class ShortVoice(Task<Clip?> reading) : Voice
{
    readonly Stopwatch played = new();
    Raylib_cs.Sound sound;
    bool hasStarted;

    public override bool HasEnded =>
        hasStarted ? !Stands && !Raylib.IsSoundPlaying(sound) : reading is { IsCompletedSuccessfully: true, Result: null };

    public override float Position => (float)played.Elapsed.TotalSeconds;

    public override void Update()
    {
        if (hasStarted || Stands || !reading.IsCompletedSuccessfully || reading.Result is not { } clip) return;
        hasStarted = true;
        sound = Raylib.LoadSoundAlias(clip.Sound);
        Raylib.SetSoundVolume(sound, Volume);
        Raylib.PlaySound(sound);
        played.Start();
    }

    protected override void SendVolume(float volume)
    {
        if (hasStarted) Raylib.SetSoundVolume(sound, volume);
    }

    protected override void SendStanding()
    {
        if (!hasStarted) return;
        if (Stands)
        {
            Raylib.PauseSound(sound);
            played.Stop();
        }
        else
        {
            Raylib.ResumeSound(sound);
            played.Start();
        }
    }

    public override void Dispose()
    {
        if (!hasStarted) return;
        Raylib.StopSound(sound);
        Raylib.UnloadSoundAlias(sound);
        hasStarted = false;
    }
}
