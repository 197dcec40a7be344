/*
 * Checks that a folder has one holder at a time: a second take returns null and leaves a knock,
 * which the holder can read once.
 */
using Engine.Storage;

namespace Engine.Tests.Storage;

public sealed class FolderKeeperTests
{
    [Fact]
    public void Folder_is_locked_for_one_copy_which_notices_others()
    {
        var folder = Path.Combine(Directory.CreateTempSubdirectory("keeper").FullName, "new");
        using (var first = FolderKeeper.Take(folder)!)
        {
            Assert.False(first.HasKnocked());
            Assert.Null(FolderKeeper.Take(folder));
            Assert.True(first.HasKnocked());
            Assert.False(first.HasKnocked());
        }
        // Disposing the first holder has freed the folder.
        using var next = FolderKeeper.Take(folder);
        Assert.NotNull(next);
    }
}
