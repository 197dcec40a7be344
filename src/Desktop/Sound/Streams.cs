using Engine;
using Raylib_cs;

namespace Desktop.Sound;

/// <summary>
/// Music and loops, read while they play. A thread of their own feeds them, so that they go on while the game is
/// busy loading.
/// </summary>
sealed class Streams : IDisposable
{
    const int FeedEveryMilliseconds = 20;
    const int SamplesAhead = 8192;   // read twice ahead: no sound card asks for more at once

    readonly List<StreamVoice> playing = [];
    readonly HashSet<string> missing = [];
    readonly Thread feeder;
    volatile bool ends;

    public Streams()
    {
        Raylib.SetAudioStreamBufferSizeDefault(SamplesAhead);
        feeder = new Thread(Feed) { IsBackground = true, Name = "music" };
        feeder.Start();
    }

    public StreamVoice? Open(string path, bool loop)
    {
        if (missing.Contains(path)) return null;
        var music = File.Exists(path) ? Raylib.LoadMusicStream(path) : default;
        if (!Raylib.IsMusicValid(music))
        {
            missing.Add(path);
            Log.Error($"there is no sound at {path}");
            return null;
        }
        music.Looping = loop;
        var voice = new StreamVoice(this, music);
        lock (playing) playing.Add(voice);
        return voice;
    }

    void Feed()
    {
        while (!ends)
        {
            lock (playing)
                foreach (var voice in playing) voice.Feed();
            Thread.Sleep(FeedEveryMilliseconds);
        }
    }

    sealed internal class StreamVoice : Voice
    {
        readonly Streams owner;
        readonly Music music;
        bool hasEnded;

        public StreamVoice(Streams owner, Music music)
        {
            (this.owner, this.music) = (owner, music);
            Raylib.PlayMusicStream(music);
        }

        public override bool HasEnded => hasEnded;
        public override float Position { get { lock (owner.playing) return Raylib.GetMusicTimePlayed(music); } }

        public override void Seek(float seconds)
        {
            lock (owner.playing) Raylib.SeekMusicStream(music, Math.Clamp(seconds, 0, Raylib.GetMusicTimeLength(music)));
        }

        public void Feed()
        {
            if (Stands || hasEnded) return;
            Raylib.UpdateMusicStream(music);
            hasEnded = !Raylib.IsMusicStreamPlaying(music);
        }

        protected override void SendVolume(float volume)
        {
            lock (owner.playing) Raylib.SetMusicVolume(music, volume);
        }

        protected override void SendStanding()
        {
            lock (owner.playing)
                if (Stands) Raylib.PauseMusicStream(music);
                else Raylib.ResumeMusicStream(music);
        }

        public override void Dispose()
        {
            lock (owner.playing)
            {
                owner.playing.Remove(this);
                Raylib.UnloadMusicStream(music);
            }
        }
    }

    public void Dispose()
    {
        ends = true;
        feeder.Join();
    }
}
