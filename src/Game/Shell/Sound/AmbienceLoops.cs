using Engine.Objects;
using Engine.Sound;
using Engine.Time;

namespace Game.Shell.Sound;

/// <summary>
/// Fades background loops in and out in half a second, even after the screen that started them is gone. Loops from outside
/// are silent while one from inside plays.
/// </summary>
sealed class AmbienceLoops : Component, IFrame
{
    /// <summary>A background loop with its full volume.</summary>
    sealed class Loop(SoundSource source, float full)
    {
        public SoundSource Source => source;
        public float Full => full;
        public int Listeners;   // calls of Start without one of End; the loop is only heard above 0
    }

    const float FadeSeconds = 0.5f;

    readonly Dictionary<(string Clip, bool IsOutside), Loop> loops = [];

    public static AmbienceLoops Of(SoundManager sound) => sound.Get<AmbienceLoops>() ?? sound.Object.Add<AmbienceLoops>();

    /// <summary>Plays a loop until each call has been followed by one of <see cref="End"/>.</summary>
    public void Start(string clip, bool isOutside, float volume)
    {
        if (!loops.TryGetValue((clip, isOutside), out var loop))
        {
            var source = new GameObject(clip, Object).Add(new SoundSource { Clip = clip, Loop = true, Volume = 0 });
            loops[(clip, isOutside)] = loop = new Loop(source, volume);
        }
        if (loop.Listeners++ == 0 && !loop.Source.IsPlaying) loop.Source.Play();
    }

    /// <summary>Takes back one call of <see cref="Start"/>. The loop fades out after the last one.</summary>
    public void End(string clip, bool isOutside)
    {
        if (loops.TryGetValue((clip, isOutside), out var loop)) loop.Listeners--;
    }

    public void Frame()
    {
        var isInside = false;
        foreach (var (place, loop) in loops) isInside |= !place.IsOutside && loop.Listeners > 0;
        foreach (var (place, loop) in loops)
        {
            var isShutOut = place.IsOutside && isInside;
            var isHeard = loop.Listeners > 0 && SoundManager.isSFXEnabled && !isShutOut;
            var goal = isHeard ? loop.Full : 0;
            if (loop.Source.Volume == goal) continue;
            var step = loop.Full * Clock.RealFrameSeconds / FadeSeconds;
            loop.Source.Volume += Math.Clamp(goal - loop.Source.Volume, -step, step);
            if (loop.Source.Volume == 0 && loop.Listeners == 0) loop.Source.Stop();
        }
    }
}
