using SDL;

namespace Desktop.Sound;

/// <summary>
/// Music and loops, which are read while they play. A separate thread feeds them, so that they continue while the game
/// is loading.
/// </summary>
sealed class Streams : IDisposable
{
    const int FeedEveryMilliseconds = 20;
    const float SecondsAhead = 0.3f;   // more than a sound card requests at once, and longer than any pause of the program

    readonly SDL_AudioDeviceID speakers;
    readonly List<StreamVoice> playing = [];
    readonly HashSet<string> missing = [];
    readonly short[] part = new short[4096];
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
        if (SoundFile.Open(path) is not { } file)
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
        readonly SoundFile file;
        readonly bool loop;
        float startsAt;
        bool isReadToEnd;

        public StreamVoice(Streams owner, SoundFile file, bool loop) : base(owner.speakers)
        {
            (this.owner, this.file, this.loop) = (owner, file, loop);
            Open(file.Channels, file.Rate);
        }

        public override bool HasEnded => isReadToEnd && Ahead == 0;

        public override float Position
        {
            get
            {
                lock (owner.playing)
                {
                    var heard = Math.Max(file.SecondsRead, startsAt) - Ahead;
                    return heard >= 0 ? heard : Math.Max(0, heard + file.Seconds);   // it has already looped, but that is not audible yet
                }
            }
        }

        public override void Seek(float seconds)
        {
            lock (owner.playing)
            {
                ClearQueue();
                file.Rewind();
                (startsAt, isReadToEnd) = (Math.Clamp(seconds, 0, file.Seconds), false);
            }
        }

        public void Feed()
        {
            while (!isReadToEnd && Ahead < SecondsAhead)
                if (file.Read(owner.part) is var read and > 0)
                {
                    if (file.SecondsRead > startsAt) Queue(owner.part.AsSpan(0, read));
                }
                else if (loop && file.SecondsRead > 0)
                {
                    file.Rewind();
                    startsAt = 0;
                }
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
