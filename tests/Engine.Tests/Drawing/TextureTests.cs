using Engine.Drawing;

namespace Engine.Tests.Drawing;

public sealed class TextureTests
{
    /// <summary>Letters are added while the game runs. Every changed row must reach the device, or a letter stays blank.</summary>
    [Fact]
    public void Changed_rows_add_up_until_the_next_upload()
    {
        var letters = new Texture("letters", 8, 100, static () => new Pixels(new byte[3200]));
        letters.RowsChanged(40, 50);
        letters.RowsChanged(10, 20);
        letters.RowsChanged(30, 35);
        Assert.Equal((10, 50), letters.ChangedRows);

        letters.ChangedRows = (0, 0);   // the device has uploaded them
        letters.RowsChanged(60, 70);
        Assert.Equal((60, 70), letters.ChangedRows);
    }

    [Fact]
    public void Texture_is_read_again_after_an_error_of_the_disk()
    {
        var attempts = 0;
        var scenery = new Texture("scenery", 1, 1, () => ++attempts < 3 ? throw new IOException("busy") : new Pixels(new byte[4]));
        Assert.Equal(4, scenery.ReadPixels().Length);
    }
}
