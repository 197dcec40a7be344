/*
 * Tests the local notes and crash reports, each in a fresh temporary folder. CrashReports is
 * static, and opening it again on the same folder imitates the next start of the game.
 */
using Game.Core.Services;

namespace Game.Tests.Core.Services;

public class NotesTests
{
    [Fact]
    public void Crash_is_recorded_and_reported_once()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        _ = new LocalLog(folder);
        CrashReports.Open(folder);
        // A folder without a crash has nothing to show.
        Assert.Null(CrashReports.UnreadLog);

        CrashReports.Report(new InvalidOperationException("the curtain fell"));
        CrashReports.Open(folder);
        Assert.Contains("the curtain fell", File.ReadAllText(CrashReports.UnreadLog!));
        // The report stays unread until this call, and only then does the next opening find none.
        CrashReports.MarkRead();
        CrashReports.Open(folder);
        Assert.Null(CrashReports.UnreadLog);
    }

    [Fact]
    public void Notes_do_not_contain_the_path_of_the_users_folder()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var notes = new LocalLog(folder);
        // The user's folder must be shortened to "~" in the written line.
        notes.Log("item", [("path", Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) + "/save")]);
        Assert.Contains("item path=~/save", File.ReadAllText(Path.Combine(folder, "notes.log")));
    }
}
