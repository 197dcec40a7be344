using Engine;
using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Game.Shell.Sound;

namespace Game.Tests.Shell;

public sealed class SoundTests : IDisposable
{
    /// <summary>Speakers on which every clip lasts until it is stopped.</summary>
    sealed class Tape : ISpeakers
    {
        readonly List<(string Clip, float Volume, bool Runs)> voices = [];

        public string Heard => string.Join(" ", voices.Where(static voice => voice.Runs).Select(static voice => $"{voice.Clip}:{voice.Volume:0.0}"));

        public int Play(string clip, float volume, bool loop, bool music)
        {
            voices.Add((clip, volume, true));
            return voices.Count;
        }

        void Set(int voice, bool runs) { if (voice > 0) voices[voice - 1] = voices[voice - 1] with { Runs = runs }; }
        public void Stop(int voice) => Set(voice, false);
        public void Pause(int voice) => Set(voice, false);
        public void Resume(int voice) => Set(voice, true);
        public void SetVolume(int voice, float volume) { if (voice > 0) voices[voice - 1] = voices[voice - 1] with { Volume = volume }; }
        public bool IsPlaying(int voice) => voice > 0 && voices[voice - 1].Runs;
        public float Position(int voice) => 0;
        public void Seek(int voice, float seconds) { }
        public bool AllPaused { get; set; }
        public void Update() { }
    }

    readonly World world = new();
    readonly Tape tape = new();

    public SoundTests() => Speakers.Current = tape;

    public void Dispose()
    {
        world.Dispose();
        Speakers.Current = new SilentSpeakers();
    }

    void Run(double seconds)
    {
        for (var frame = seconds * 60; frame > 0; frame--) world.Frame();
    }

    static SoundManager Manager()
    {
        var home = new GameObject("Music", shown: false);
        for (var i = 0; i < 2; i++) new GameObject("Source", home).Add<SoundSource>();
        var music = home.Add<SoundManager>();
        home.Show();
        return music;
    }

    [Fact]
    public void Short_sounds_never_cut_each_other_and_a_stop_ends_them_all()
    {
        var source = new GameObject("Bell").Add(new SoundSource { Clip = "hum", Loop = true });
        source.Play();
        source.PlayOneShot("ding", 0.5f);
        source.PlayOneShot("ding", 1.15f);
        source.PlayOneShot(null);
        Assert.Equal("hum:1.0 ding:0.5 ding:1.0", tape.Heard);

        source.Pause();
        Assert.False(source.IsPlaying);
        source.Resume();
        Assert.True(source.IsPlaying);

        source.Object.Hide();
        Assert.Equal("", tape.Heard);
    }

    [Fact]
    public void Music_fades_from_track_to_track_and_further_changes_wait()
    {
        var music = Manager();
        music.PlayMusic("village", 0.5f);
        music.ChangeMusic("village", 0.4f);   // the same track only becomes softer
        music.ChangeMusic("forest", 0.6f);
        music.ChangeMusic("boss", 2);
        Run(0.5);
        Assert.Equal("village:0.2", tape.Heard);
        Run(1.6);
        Assert.Equal("forest:0.6", tape.Heard);
        Run(2.2);
        Assert.Equal("boss:1.0", tape.Heard);

        music.ChangeMusic("village", 0.5f);
        Run(2.2);
        Assert.Equal("village:0.5", tape.Heard);
    }

    [Fact]
    public void A_place_brings_its_sound_and_music_and_takes_them_along_however_soon_it_is_left()
    {
        SoundCatalogue.Open(Path.Combine(ContentFolder.Path, "sounds", "catalogue.csv"));
        Manager().PlayMusic("village", 0.5f);
        var forge = new GameObject("Forge", shown: false);
        forge.Add(new Ambience { of = "BlackSmithPanel" });
        forge.Show();
        Run(3);
        Assert.Equal("effects/ambience/forge.ogg:0.4 music/blacksmith_embers.ogg:0.2", tape.Heard);
        forge.Hide();
        Run(3);
        Assert.Equal("village:0.5", tape.Heard);

        forge.Show();
        Run(0.2);
        forge.Hide();
        Run(6);
        Assert.Equal("village:0.5", tape.Heard);
    }
}
