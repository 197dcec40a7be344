using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class TextureTests
{
    /// <summary>Letters are painted while the game runs: whatever the device has not seen yet must reach it, or it stays blank.</summary>
    [Fact]
    public void All_rows_that_changed_since_the_last_look_are_told()
    {
        var letters = new Texture("letters", 8, 100, static () => new Pixels(new byte[3200]));
        letters.RowsChanged(40, 50);
        letters.RowsChanged(10, 20);
        letters.RowsChanged(30, 35);
        Assert.Equal((10, 50), letters.ChangedRows);

        letters.ChangedRows = (0, 0);   // the device has looked
        letters.RowsChanged(60, 70);
        Assert.Equal((60, 70), letters.ChangedRows);
    }
}
