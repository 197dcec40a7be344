using SDL;

namespace Desktop.Sound;

/// <summary>
/// Music and loops, which are read while they play. A separate thread opens and feeds them, so that they continue while
/// the game is loading, and the game never waits for them.
/// </summary>
sealed class Streams : IDisposable
{
    const int FeedEveryMilliseconds = 20;
    const int MostPartsAtOnce = 64;   // read for one stream before it is the others' turn, about 3 s of music
    const float SecondsAhead = 0.3f;   // more than a sound card requests at once, and longer than any pause of the program

    readonly SDL_AudioDeviceID speakers;
    readonly HashSet<string> missing = [];
    readonly short[] part = new short[4096];
    readonly Thread feeder;
    volatile StreamVoice[] playing = [];   // replaced by the game's thread, but never changed
    volatile bool ends;

    public Streams(SDL_AudioDeviceID speakers)
    {
        this.speakers = speakers;
        feeder = new Thread(Feed) { IsBackground = true, Name = "music" };
        feeder.Start();
    }

    public StreamVoice Open(string path, bool loop)
    {
        var voice = new StreamVoice(this, path, loop);
        playing = [.. playing, voice];
        return voice;
    }

    void Feed()
    {
        while (!ends)
        {
            var areFed = true;
            foreach (var voice in playing) areFed &= voice.Feed();
            if (areFed) Thread.Sleep(FeedEveryMilliseconds);
        }
    }

    internal sealed class StreamVoice(Streams owner, string path, bool loop) : Voice(owner.speakers)
    {
        const float NoJump = -1;

        SoundFile? file;   // used by the feeder only
        float length, secondsRead, startsAt;   // in seconds; written by the feeder only
        volatile float jumpsTo = NoJump;   // where the feeder has to continue, in seconds
        volatile bool isReadToEnd, isMissing;

        // The order matters, since a jump clears isReadToEnd before jumpsTo.
        public override bool HasEnded => isMissing || jumpsTo == NoJump && isReadToEnd && Ahead == 0;

        public override float Position
        {
            get
            {
                if (jumpsTo is not NoJump and var next) return next;
                var ahead = Ahead;   // first: if the feeder adds more now, the result must not lie before the beginning
                var heard = Math.Max(secondsRead, startsAt) - ahead;
                return heard >= 0 ? heard : Math.Max(0, heard + length);   // it has already looped, but that is not audible yet
            }
        }

        public override void Seek(float seconds) => jumpsTo = Math.Max(0, seconds);

        /// <summary>Reads until enough is queued. Returns false if it is not yet, so that other streams need not wait.</summary>
        public bool Feed()
        {
            if (IsDisposed || isMissing || file == null && !OpenFile()) return true;
            if (jumpsTo is not NoJump and var next) JumpTo(next);
            for (var parts = 0; parts < MostPartsAtOnce; parts++)
            {
                if (IsDisposed || isReadToEnd || Ahead >= SecondsAhead) return true;
                FeedPart(file!);
            }
            return false;
        }

        /// <summary>Returns false if there is no such file, which is logged only once.</summary>
        bool OpenFile()
        {
            if (!owner.missing.Contains(path)) file = SoundFile.Open(path);
            if (file == null)
            {
                owner.missing.Add(path);
                isMissing = true;
                return false;
            }
            length = file.Seconds;
            Open(file.Channels, file.Rate);
            return true;
        }

        void JumpTo(float seconds)
        {
            ClearQueue();
            file!.Rewind();
            (secondsRead, startsAt, isReadToEnd) = (0, Math.Min(seconds, length), false);
            Interlocked.CompareExchange(ref jumpsTo, NoJump, seconds);   // unless there is a newer one
        }

        void FeedPart(SoundFile from)
        {
            var read = from.Read(owner.part);
            secondsRead = from.SecondsRead;
            if (read > 0)
            {
                if (secondsRead > startsAt) Queue(owner.part.AsSpan(0, read));
            }
            else if (loop && secondsRead > 0)
            {
                from.Rewind();
                startsAt = 0;
            }
            else
            {
                Finish();
                isReadToEnd = true;
            }
        }

        /// <summary>The file lies in memory and needs no closing: the feeder may still be reading it.</summary>
        public override void Dispose()
        {
            owner.playing = [.. owner.playing.Where(voice => voice != this)];
            base.Dispose();
        }
    }

    public void Dispose()
    {
        ends = true;
        feeder.Join();
    }
}
