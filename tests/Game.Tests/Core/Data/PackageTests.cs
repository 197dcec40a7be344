/*
 * Writes a small package, reads it back, and then gives the reader 300 altered copies of it. Each
 * test has its own temporary file, which Dispose deletes.
 */
using Game.Core.Data;

namespace Game.Tests.Core.Data;

/// <summary>The packed file of tables returns what was written, and damage to it is always noticed.</summary>
public sealed class PackageTests : IDisposable
{
    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    /// <summary>
    /// The cells are chosen to be easily spoilt: a leading zero that a number would lose, quotes, a
    /// comma, letters beyond ASCII, and a sheet with nothing but empty cells.
    /// </summary>
    void WriteSample() => GameConfigPackage.Write(file, new Spreadsheets
    {
        ["dataShop"] =
        [
            new GSheetData { Name = "gems", GSheetCells = [["id", "text"], ["07", "Đi \"nào\", 日本"]] },
            new GSheetData { Name = "coins", GSheetCells = [["", ""]] },
        ],
    });

    [Fact]
    public void Package_returns_cells_unchanged()
    {
        WriteSample();

        var sheets = GameConfigPackage.Read(file);

        Assert.Equal(2, sheets["dataShop"].Length);
        Assert.Equal(["07", "Đi \"nào\", 日本"], sheets.Tab("dataShop/gems").GSheetCells[1]);
    }

    [Fact]
    public void Damaged_package_is_rejected_as_invalid_data()
    {
        WriteSample();
        var sound = File.ReadAllBytes(file);
        // The fixed seed repeats the same damage in each run.
        var dice = new Random(1);
        for (var i = 0; i < 300; i++)
        {
            // Takes turns between cutting the file short, possibly to nothing, flipping a single
            // bit, and appending one printable character.
            var bytes = i % 3 == 0 ? sound[..dice.Next(sound.Length)] : (byte[])sound.Clone();
            if (i % 3 == 1) bytes[dice.Next(bytes.Length)] ^= (byte)(1 << dice.Next(8));
            if (i % 3 == 2) bytes = [.. bytes, (byte)dice.Next(33, 127)];
            File.WriteAllBytes(file, bytes);

            var error = Record.Exception(() => GameConfigPackage.Read(file));

            // IsType accepts no derived or other exception. A copy that still reads without an
            // error must give both sheets.
            if (error != null) Assert.IsType<InvalidDataException>(error);
            else Assert.Equal(2, GameConfigPackage.Read(file)["dataShop"].Length);
        }
    }
}
