/*
 * Checks sound sources, music, ambience, battle themes and the switches for sound by what reaches
 * the speakers. A test builds its objects in the world, lets time pass with Run and compares the
 * recorder's Heard, which lists running voices with volumes rounded to one decimal. As xUnit
 * creates the class anew for each test, world and recorder start fresh every time. Catalogue,
 * clock and the two switches are static and are set by the tests themselves.
 */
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
    readonly SoundRecorder recorder = new();

    public void Dispose()
    {
        // The world goes first, while the recorder is still the current speakers, so that whatever
        // its objects stop on the way out is recorded there.
        world.Dispose();
        recorder.Dispose();
    }

    void Run(double seconds)
    {
        // A frame is a sixtieth of a second: Run(0.1) makes 6 frames. A fraction left over would
        // cost one frame more.
        for (var frame = seconds * 60; frame > 0; frame--) world.Frame();
    }

    /// <summary>
    /// Builds the object while it is hidden, so that both sources already lie below it when the
    /// manager is added and everything is shown at once.
    /// </summary>
    static SoundManager Manager()
    {
        var home = new GameObject("Music", shown: false);
        for (var i = 0; i < 2; i++) new GameObject("Source", home).Add<SoundSource>();
        var music = home.Add<SoundManager>();
        home.Show();
        return music;
    }

    [Fact]
    public void Short_sounds_overlap_and_hiding_their_source_stops_them_all()
    {
        var source = new GameObject("Bell").Add(new SoundSource { Clip = "hum", Loop = true });
        source.Play();
        source.PlayOneShot("ding", 0.5f);
        source.PlayOneShot("ding", 1.15f);
        // A missing clip must start no voice; otherwise a fourth entry would appear in the line
        // below. The volume 1.15 is expected to be capped at 1.0.
        source.PlayOneShot(null);
        Assert.Equal("hum:1.0 ding:0.5 ding:1.0", recorder.Heard);

        source.Pause();
        Assert.False(source.IsPlaying);
        source.Resume();
        Assert.True(source.IsPlaying);

        // The recorder lets no clip run out, so the two short sounds vanish from Heard only if the
        // source stops them along with its loop.
        source.Object.Hide();
        Assert.Equal("", recorder.Heard);
    }

    [Fact]
    public void Sound_played_twice_at_the_same_time_is_heard_once()
    {
        var sound = Manager();
        // Four calls give two voices: the second call of each round falls into the same frame and
        // is dropped, while the six frames between the rounds let the clip be played again.
        for (var time = 0; time < 2; time++)
        {
            sound.PlaySFX("paper", 0.5f);
            sound.PlaySFX("paper", 0.5f);
            Run(0.1);
        }
        Assert.Equal(["paper", "paper"], recorder.Played);
    }

    [Fact]
    public void Music_fades_from_track_to_track_and_further_changes_wait()
    {
        var music = Manager();
        music.PlayMusic("village", 0.5f);
        music.ChangeMusic("village", 0.4f);   // the same track only changes its volume
        // Two changes in a row: "forest" starts the fade and "boss" has to wait until it is over.
        music.ChangeMusic("forest", 0.6f);
        music.ChangeMusic("boss", 2);
        // Half a second into the fade "village" has dropped from 0.4 to 0.2, and "forest" is not
        // yet heard: the tracks follow each other instead of overlapping.
        Run(0.5);
        Assert.Equal("village:0.2", recorder.Heard);
        Run(1.6);
        Assert.Equal("forest:0.6", recorder.Heard);
        Run(2.2);
        // The requested volume of 2 arrives as 1.0.
        Assert.Equal("boss:1.0", recorder.Heard);

        music.ChangeMusic("village", 0.5f);
        Run(2.2);
        Assert.Equal("village:0.5", recorder.Heard);
    }

    [Fact]
    public void Ambience_starts_and_ends_with_its_place_even_during_a_fade()
    {
        // The test itself names neither the expected ambience and theme nor their volumes, so it
        // depends on the entries of this catalogue.
        SoundCatalogue.Open(Path.Combine(ContentFolder.Path, "sounds", "catalogue.csv"));
        Manager().PlayMusic("village", 0.5f);
        var forge = new GameObject("Forge", shown: false);
        forge.Add(new Ambience { of = "BlackSmithPanel" });
        forge.Show();
        Run(3);
        // The ambience comes first because its voice was started before the theme, which had to
        // wait for "village" to fade.
        Assert.Equal("effects/ambience/forge.ogg:0.4 music/blacksmith_embers.ogg:0.5", recorder.Heard);
        forge.Hide();
        Run(3);
        Assert.Equal("village:0.5", recorder.Heard);

        forge.Show();
        // Leaves after 12 frames, while the change of music is still under way; the village must
        // return all the same.
        Run(0.2);
        forge.Hide();
        Run(6);
        Assert.Equal("village:0.5", recorder.Heard);

        forge.Show();
        Run(3);
        forge.Hide();
        Run(0.5);   // its theme still fades
        forge.Show();
        Run(3);
        forge.Hide();
        Run(6);
        Assert.Equal("village:0.5", recorder.Heard);

        forge.Show();
        Run(3);
        // A change requested inside the forge outranks the return to the earlier track: after
        // leaving, "holiday" plays and not "village".
        SoundManager.Instance!.ChangeMusic("holiday", 0.5f);
        forge.Hide();
        Run(6);
        Assert.Equal("holiday:0.5", recorder.Heard);
    }

    [Fact]
    public void Quick_visits_leave_no_ambience_behind()
    {
        SoundCatalogue.Open(Path.Combine(ContentFolder.Path, "sounds", "catalogue.csv"));
        Manager().PlayMusic("village", 0.5f);
        var forge = new GameObject("Forge", shown: false);
        forge.Add(new Ambience { of = "BlackSmithPanel" });
        // Stays and absences of 0.8 seconds are meant to cut into the fades, so that changes pile
        // up over five visits.
        for (var visit = 0; visit < 5; visit++)
        {
            forge.Show();
            Run(0.8);
            forge.Hide();
            Run(0.8);
        }
        Run(3);
        // Looks once a second for eight seconds, because a delayed change could bring the forge
        // back after the first correct result.
        for (var second = 0; second < 8; second++)
        {
            Run(1);
            Assert.Equal("village:0.5", recorder.Heard);
        }
    }

    [Fact]
    public void Room_with_its_own_ambience_mutes_that_of_the_village()
    {
        SoundCatalogue.Open(Path.Combine(ContentFolder.Path, "sounds", "catalogue.csv"));
        Manager();
        new GameObject("Village").Add(new Ambience { of = "HomeController", isOutside = true });
        Run(1);
        Assert.Equal("effects/ambience/village.ogg:0.5", recorder.Heard);

        var hall = new GameObject("Hall", shown: false);
        hall.Add(new Ambience { of = "DiduzaClanPanel" });
        hall.Show();
        Run(1);
        // The outer ambience keeps running at volume 0 instead of being stopped, which is why it
        // is still listed, and first.
        Assert.Equal("effects/ambience/village.ogg:0.0 effects/ambience/clan_hall.ogg:0.7", recorder.Heard);

        hall.Hide();
        Run(1);
        Assert.Equal("effects/ambience/village.ogg:0.5", recorder.Heard);
    }

    [Fact]
    public void Battle_theme_replaces_the_music_of_the_place_until_the_fight_ends()
    {
        var music = Manager();
        music.PlayMusic("forest", 0.2f);
        music.Battle.Play(["drums"]);
        Run(1);
        Assert.Equal("drums:0.5", recorder.Heard);

        // The factor multiplies the theme's own volume: 0.5 * 0.2 = 0.1. It goes back to 1
        // afterwards, as the next theme is expected at 0.5.
        music.MusicVolumeFactor = 0.2f;
        Run(0.1);
        Assert.Equal("drums:0.1", recorder.Heard);
        music.MusicVolumeFactor = 1;

        music.Battle.Play(["boss"]);
        Run(1);
        Assert.Equal("boss:0.5", recorder.Heard);
        // A paused fight is silent altogether; the music of the place must not creep back in
        // before End.
        music.Battle.SetPaused(true);
        Run(1);
        Assert.Equal("", recorder.Heard);
        music.Battle.SetPaused(false);

        music.Battle.End();
        Run(4);
        Assert.Equal("forest:0.2", recorder.Heard);
    }

    [Fact]
    public void Muted_music_follows_all_changes_and_continues_with_the_right_track()
    {
        var music = Manager();
        music.PlayMusic("forest", 0.2f);
        SoundManager.isMusicEnabled = false;
        // No frame has passed since the switch, so it must act at once.
        Assert.Equal("", recorder.Heard);
        music.Battle.Play(["drums"]);
        Run(1);
        Assert.Equal("", recorder.Heard);

        SoundManager.isMusicEnabled = true;
        Run(0.1);
        Assert.Equal("drums:0.5", recorder.Heard);
        SoundManager.isMusicEnabled = false;
        Run(0.1);
        Assert.Equal("", recorder.Heard);

        // The fight ends and the track changes while nothing can be heard. When the music is
        // switched on, "village" must play immediately, neither "drums" nor "forest".
        music.Battle.End();
        Run(4);
        music.ChangeMusic("village", 0.3f);
        Run(4);
        Assert.Equal("", recorder.Heard);
        SoundManager.isMusicEnabled = true;
        Assert.Equal("village:0.3", recorder.Heard);
    }

    [Fact]
    public void Switch_for_sound_effects_applies_to_loops_that_already_play()
    {
        var fire = new GameObject("Fire").Add<SoundHandler>();
        fire.PlayLoop("crackle", 0.5f);
        SoundManager.isSFXEnabled = false;
        Assert.Equal("", recorder.Heard);
        SoundManager.isSFXEnabled = true;
        Assert.Equal("crackle:0.5", recorder.Heard);

        SoundManager.isSFXEnabled = false;
        // Only one of the two seconds of the fade has passed when the effects are switched on
        // again. A loop told to stop while muted must not return even then.
        fire.StopLoopFade(2);
        Run(1);
        SoundManager.isSFXEnabled = true;
        Assert.Equal("", recorder.Heard);
    }

    [Fact]
    public void Sound_loops_stop_while_the_game_is_paused()
    {
        Manager();
        var fire = new GameObject("Fire").Add<SoundHandler>();
        fire.PlayLoop("roar", 0.5f);
        // With the clock at 0 frames still go by, but game time stands still. The loop falls
        // silent and later continues at its old volume.
        Clock.Scale = 0;
        Run(0.1);
        Assert.Equal("", recorder.Heard);
        Clock.Scale = 1;
        Run(0.1);
        Assert.Equal("roar:0.5", recorder.Heard);
    }

    [Fact]
    public void Battle_themes_alternate_and_continue_where_they_stopped()
    {
        var music = Manager();
        string[] themes = ["one", "two"];
        // The empty text also catches silence in the first fight, since nothing heard would equal
        // it.
        var last = "";
        for (var fight = 0; fight < 6; fight++)
        {
            music.Battle.Play(themes);
            Run(1);
            var heard = recorder.Heard.Split(':')[0];
            Assert.NotEqual(last, heard);
            // Whole division pairs the fights: each theme has its turn in 0 and 1, 2 and 3, 4 and
            // 5, and is expected at 0, 10 and 20 seconds.
            Assert.Equal(fight / 2 * 10, recorder.Position(recorder.Last));
            last = heard;
            // Pretends that the theme has played on to this point, as the recorder's positions do
            // not move by themselves.
            recorder.Seek(recorder.Last, (fight / 2 + 1) * 10);
            music.Battle.End();
            Run(4);
        }
    }
}
