using NVorbis;
using SDL;

namespace Desktop.Sound;

/// <summary>
/// Music and loops, read while they play. A thread of their own feeds them, so that they go on while the game is
/// busy loading.
/// </summary>
sealed class Streams : IDisposable
{
    const int FeedEveryMilliseconds = 20;
    const float SecondsAhead = 0.3f;   // no sound card asks for more at once, and no pause of the program is longer

    readonly SDL_AudioDeviceID speakers;
    readonly List<StreamVoice> playing = [];
    readonly HashSet<string> missing = [];
    readonly float[] part = new float[8192];
    readonly Thread feeder;
    volatile bool ends;

    public Streams(SDL_AudioDeviceID speakers)
    {
        this.speakers = speakers;
        feeder = new Thread(Feed) { IsBackground = true, Name = "music" };
        feeder.Start();
    }

    public StreamVoice? Open(string path, bool loop)
    {
        if (missing.Contains(path)) return null;
        if (Clip.Open(path) is not { } file)
        {
            missing.Add(path);
            return null;
        }
        var voice = new StreamVoice(this, file, loop);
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
        readonly VorbisReader file;
        readonly bool loop;
        bool isReadToEnd;

        public StreamVoice(Streams owner, VorbisReader file, bool loop) : base(owner.speakers)
        {
            (this.owner, this.file, this.loop) = (owner, file, loop);
            Open(file.Channels, file.SampleRate);
        }

        public override bool HasEnded => isReadToEnd && Ahead == 0;

        public override float Position
        {
            get
            {
                lock (owner.playing)
                {
                    var (read, length) = ((float)file.TimePosition.TotalSeconds, (float)file.TotalTime.TotalSeconds);
                    return read >= Ahead ? read - Ahead : Math.Max(0, read - Ahead + length);   // it has begun anew, but that is not heard yet
                }
            }
        }

        public override void Seek(float seconds)
        {
            lock (owner.playing)
            {
                Forget();
                file.TimePosition = TimeSpan.FromSeconds(Math.Clamp(seconds, 0, file.TotalTime.TotalSeconds));
                isReadToEnd = false;
            }
        }

        public void Feed()
        {
            while (!isReadToEnd && Ahead < SecondsAhead)
                if (file.ReadSamples(owner.part, 0, owner.part.Length) is var read and > 0) Put(owner.part.AsSpan(0, read));
                else if (loop) file.SamplePosition = 0;
                else
                {
                    isReadToEnd = true;
                    Finish();
                }
        }

        public override void Dispose()
        {
            lock (owner.playing)
            {
                owner.playing.Remove(this);
                base.Dispose();
                file.Dispose();
            }
        }
    }

    public void Dispose()
    {
        ends = true;
        feeder.Join();
    }
}
