using Engine;
using Engine.Objects;
using Engine.Sound;
using Engine.Storage;
using Engine.Time;
using Game.Shell.Sound;

namespace Game.Tests.Shell;

public sealed class SoundTests : IDisposable
{
    readonly World world = new();
    readonly Tape tape = new();

    public void Dispose()
    {
        world.Dispose();
        tape.Dispose();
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
    public void Two_sheets_that_open_at_once_rustle_once()
    {
        var sound = Manager();
        for (var time = 0; time < 2; time++)
        {
            sound.PlaySFX("paper", 0.5f);
            sound.PlaySFX("paper", 0.5f);
            Run(0.1);
        }
        Assert.Equal(["paper", "paper"], tape.Played);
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
        Assert.Equal("effects/ambience/forge.ogg:0.4 music/blacksmith_embers.ogg:0.5", tape.Heard);
        forge.Hide();
        Run(3);
        Assert.Equal("village:0.5", tape.Heard);

        forge.Show();
        Run(0.2);
        forge.Hide();
        Run(6);
        Assert.Equal("village:0.5", tape.Heard);

        forge.Show();
        Run(3);
        forge.Hide();
        Run(0.5);   // its theme still fades
        forge.Show();
        Run(3);
        forge.Hide();
        Run(6);
        Assert.Equal("village:0.5", tape.Heard);

        forge.Show();
        Run(3);
        SoundManager.Instance!.ChangeMusic("holiday", 0.5f);
        forge.Hide();
        Run(6);
        Assert.Equal("holiday:0.5", tape.Heard);
    }

    [Fact]
    public void Whoever_runs_in_and_out_hears_no_more_of_it_afterwards()
    {
        SoundCatalogue.Open(Path.Combine(ContentFolder.Path, "sounds", "catalogue.csv"));
        Manager().PlayMusic("village", 0.5f);
        var forge = new GameObject("Forge", shown: false);
        forge.Add(new Ambience { of = "BlackSmithPanel" });
        for (var visit = 0; visit < 5; visit++)
        {
            forge.Show();
            Run(0.8);
            forge.Hide();
            Run(0.8);
        }
        Run(3);
        for (var second = 0; second < 8; second++)
        {
            Run(1);
            Assert.Equal("village:0.5", tape.Heard);
        }
    }

    [Fact]
    public void The_village_falls_silent_in_a_room_that_has_its_own_sound()
    {
        SoundCatalogue.Open(Path.Combine(ContentFolder.Path, "sounds", "catalogue.csv"));
        Manager();
        new GameObject("Village").Add(new Ambience { of = "HomeController", isOutside = true });
        Run(1);
        Assert.Equal("effects/ambience/village.ogg:0.5", tape.Heard);

        var hall = new GameObject("Hall", shown: false);
        hall.Add(new Ambience { of = "DiduzaClanPanel" });
        hall.Show();
        Run(1);
        Assert.Equal("effects/ambience/village.ogg:0.0 effects/ambience/clan_hall.ogg:0.7", tape.Heard);

        hall.Hide();
        Run(1);
        Assert.Equal("effects/ambience/village.ogg:0.5", tape.Heard);
    }

    [Fact]
    public void A_fight_has_its_own_theme_and_the_place_waits_for_its_end()
    {
        var music = Manager();
        music.PlayMusic("forest", 0.2f);
        music.Battle.Play(["drums"]);
        Run(1);
        Assert.Equal("drums:0.5", tape.Heard);

        music.MusicShare = 0.2f;
        Run(0.1);
        Assert.Equal("drums:0.1", tape.Heard);
        music.MusicShare = 1;

        music.Battle.Play(["boss"]);
        Run(1);
        Assert.Equal("boss:0.5", tape.Heard);
        music.Battle.Hush(true);
        Run(1);
        Assert.Equal("", tape.Heard);
        music.Battle.Hush(false);

        music.Battle.End();
        Run(4);
        Assert.Equal("forest:0.2", tape.Heard);
    }

    [Fact]
    public void Without_music_everything_is_silent_and_the_switch_brings_back_what_belongs_there()
    {
        var music = Manager();
        music.PlayMusic("forest", 0.2f);
        SoundManager.isMusicEnabled = false;
        Assert.Equal("", tape.Heard);
        music.Battle.Play(["drums"]);
        Run(1);
        Assert.Equal("", tape.Heard);

        SoundManager.isMusicEnabled = true;
        Run(0.1);
        Assert.Equal("drums:0.5", tape.Heard);
        SoundManager.isMusicEnabled = false;
        Run(0.1);
        Assert.Equal("", tape.Heard);

        music.Battle.End();
        Run(4);
        music.ChangeMusic("village", 0.3f);
        Run(4);
        Assert.Equal("", tape.Heard);
        SoundManager.isMusicEnabled = true;
        Assert.Equal("village:0.3", tape.Heard);
    }

    [Fact]
    public void The_switch_of_the_effects_reaches_fires_that_burn_already()
    {
        var fire = new GameObject("Fire").Add<SoundHandler>();
        fire.PlayLoop("crackle", 0.5f);
        SoundManager.isSFXEnabled = false;
        Assert.Equal("", tape.Heard);
        SoundManager.isSFXEnabled = true;
        Assert.Equal("crackle:0.5", tape.Heard);

        SoundManager.isSFXEnabled = false;
        fire.StopLoopFade(2);
        Run(1);
        SoundManager.isSFXEnabled = true;
        Assert.Equal("", tape.Heard);
    }

    [Fact]
    public void No_fire_roars_on_in_a_paused_fight()
    {
        Manager();
        var fire = new GameObject("Fire").Add<SoundHandler>();
        fire.PlayLoop("roar", 0.5f);
        Clock.Scale = 0;
        Run(0.1);
        Assert.Equal("", tape.Heard);
        Clock.Scale = 1;
        Run(0.1);
        Assert.Equal("roar:0.5", tape.Heard);
    }

    [Fact]
    public void A_battle_theme_goes_on_where_it_was_left_and_never_comes_twice_running()
    {
        var music = Manager();
        string[] themes = ["one", "two"];
        var last = "";
        for (var fight = 0; fight < 6; fight++)
        {
            music.Battle.Play(themes);
            Run(1);
            var heard = tape.Heard.Split(':')[0];
            Assert.NotEqual(last, heard);
            Assert.Equal(fight / 2 * 10, tape.Position(tape.Last));
            last = heard;
            tape.Seek(tape.Last, (fight / 2 + 1) * 10);
            music.Battle.End();
            Run(4);
        }
    }
}
