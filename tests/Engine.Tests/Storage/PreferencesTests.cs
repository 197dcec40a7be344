/*
 * Writes preferences to a temporary folder and opens them again, which stands for a new run of the
 * game. Preferences are static, so each test starts with Open and Dispose detaches them before the
 * folder is deleted. The cases cover plain saving, a save in the background, a damaged or busy
 * file and a place that can't be written.
 */
using Engine.Storage;

namespace Engine.Tests.Storage;

public sealed class PreferencesTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("preferences").FullName;

    public void Dispose()
    {
        Preferences.Open(null);
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Settings_are_kept_between_runs()
    {
        Preferences.Open(folder);
        Preferences.Set("MusicOn", 0);
        // The quotation marks must be escaped in the file to come back unchanged.
        Preferences.Set("LastRateTime", "2026-12-22 \"late\"");
        Preferences.Set("First2", 1);
        Preferences.Delete("First2");
        Preferences.Save();

        Preferences.Open(folder);
        // The stored 0 wins over the fallback 1, while the key that was never set returns the
        // fallback.
        Assert.Equal((0, 1), (Preferences.GetInt("MusicOn", 1), Preferences.GetInt("SoundOn", 1)));
        Assert.Equal("2026-12-22 \"late\"", Preferences.GetText("LastRateTime"));
        Assert.False(Preferences.Has("First2"));
    }

    [Fact]
    public void Closing_waits_for_a_save_in_the_background_and_adds_later_changes()
    {
        Preferences.Open(folder);
        Preferences.Set("MusicOn", 0);
        Preferences.SaveInBackground();
        // Changed after the background save began, so the Save below must write it too, and must
        // not be overtaken by the older state.
        Preferences.Set("Language", 3);
        Preferences.Save();

        Preferences.Open(folder);
        Assert.Equal((0, 3), (Preferences.GetInt("MusicOn", 1), Preferences.GetInt("Language")));
    }

    [Theory]
    [InlineData("{\"MusicOn\":")]
    [InlineData("[1]")]
    [InlineData("")]
    public void Damaged_file_is_renamed_and_the_previous_one_loaded(string damaged)
    {
        // Two saves are needed: the second leaves the file with 3 as the previous one, so damage
        // to the file with 4 brings back 3.
        Preferences.Open(folder);
        Preferences.Set("Language", 3);
        Preferences.Save();
        Preferences.Set("Language", 4);
        Preferences.Save();
        File.WriteAllText(Path.Combine(folder, "preferences.json"), damaged);

        Preferences.Open(folder);

        Assert.Equal(3, Preferences.GetInt("Language"));
        Assert.Single(Directory.GetFiles(folder, "*.damaged*"));
    }

    [Fact]
    public void Reading_waits_for_a_file_that_another_program_uses()
    {
        Preferences.Open(folder);
        Preferences.Set("Language", 3);
        Preferences.Save();
        var holder = new FileStream(Path.Combine(folder, "preferences.json"), FileMode.Open, FileAccess.ReadWrite, FileShare.None);
        // Releases the exclusive lock after 150 ms on another thread, while Open is expected to be
        // waiting on this one.
        using var release = new Timer(_ => holder.Dispose(), null, 150, Timeout.Infinite);

        Preferences.Open(folder);

        Assert.Equal(3, Preferences.GetInt("Language"));
    }

    [Fact]
    public void Failed_save_is_reported_and_the_game_continues()
    {
        // A file stands where the folder should be, so nothing can be created below it. The value
        // is still kept in memory.
        var blocked = Path.Combine(folder, "a file, no folder");
        File.WriteAllText(blocked, "");
        Preferences.Open(blocked);
        Preferences.Set("SoundOn", 0);
        Preferences.Save();

        Assert.False(Preferences.CanSave);
        Assert.Equal(0, Preferences.GetInt("SoundOn", 1));
    }
}
