using Engine.Objects;
using Engine.Sound;
using Engine.Time;

namespace Game.Shell.Sound;

/// <summary>
/// The theme of a fight, while the place's music waits. None comes twice running, and one that comes again goes on where
/// it was left: few fights last as long as their theme.
/// </summary>
public sealed class BattleMusic : Component, IFrame
{
    const float Full = 0.5f;
    const float SecondsIn = 0.25f, SecondsOut = 3;   // it may begin in the middle of a note

    readonly SoundSource source = new() { IsMusic = true, Loop = true };
    readonly Dictionary<string, float> leftAt = [];
    float risen;
    bool isFight, isHushed;

    static SoundManager Sound => SoundManager.Instance!;

    protected override void OnCreated() => new GameObject("Battle", Object).Add(source);

    /// <summary>A fight begins, or it gets another theme: one of these, unless one of them plays already.</summary>
    public void Play(string[] themes)
    {
        if (isFight && themes.Contains(source.Clip)) return;
        Stop();
        if ((source.Clip = CharacterSoundDataSO.GetRandom(themes)) == null) return;
        isFight = true;
        Sound.PauseMusic();
        source.Volume = 0;
        source.Play();
        source.PlayPosition = leftAt.GetValueOrDefault(source.Clip);
        Settle();
    }

    /// <summary>The fight is over: the theme fades, then the place's music goes on.</summary>
    public void End() => isFight = false;

    /// <summary>It waits while something else is to be heard.</summary>
    public void Hush(bool isHushed) => this.isHushed = isHushed;

    /// <summary>At once: the stage is left.</summary>
    public void Stop()
    {
        if (source.PlayPosition is > 0 and var at) leftAt[source.Clip!] = at;
        source.Stop();
        (isFight, isHushed, risen) = (false, false, 0);
    }

    public void Frame()
    {
        if (!isFight && risen == 0) return;
        risen = Math.Clamp(risen + Clock.RealFrameSeconds / (isFight ? SecondsIn : -SecondsOut), 0, 1);
        source.Volume = Full * risen * Sound.MusicShare;
        Settle();
        if (risen > 0) return;
        Stop();
        if (!Sound.IsMusicPlaying()) Sound.ContinueMusic();
    }

    void Settle()
    {
        if (SoundManager.isMusicEnabled && !isHushed) source.Resume();
        else source.Pause();
    }
}
