using Game.Core.Services;

namespace Game.Tests.Core.Services;

public class NotesTests
{
    [Fact]
    public void A_crash_is_noted_and_told_once()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        _ = new LocalNotes(folder);
        CrashReports.Open(folder);
        Assert.Null(CrashReports.Untold);

        CrashReports.Note(new InvalidOperationException("the curtain fell"));
        CrashReports.Open(folder);
        Assert.Contains("the curtain fell", File.ReadAllText(CrashReports.Untold!));
        CrashReports.Told();
        CrashReports.Open(folder);
        Assert.Null(CrashReports.Untold);
    }

    [Fact]
    public void Notes_leave_the_players_folders_out()
    {
        var folder = Directory.CreateTempSubdirectory().FullName;
        var notes = new LocalNotes(folder);
        notes.Log("item", [("path", Environment.GetFolderPath(Environment.SpecialFolder.UserProfile) + "/save")]);
        Assert.Contains("item path=~/save", File.ReadAllText(Path.Combine(folder, "notes.log")));
    }
}
