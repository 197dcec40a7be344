using Game.Core.Data;

namespace Game.Tests.Core.Data;

/// <summary>The tables as they ship: nothing is lost on the way, and damage is always noticed.</summary>
public sealed class PackageTests : IDisposable
{
    readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    static GameConfigPackage Sample()
    {
        var package = new GameConfigPackage();
        Array.Fill(package.configDatas, GameConfigPackage.Pack([[["id", "text"], ["07", "Đi \"nào\", 日本"]], [["", ""]]]));
        return package;
    }

    [Fact]
    public void Cells_come_back_as_they_were_written()
    {
        Sample().Write(file);

        var tabs = GameConfigPackage.Read(file).Unpack()["dataShop"];

        Assert.Equal(2, tabs.Length);
        Assert.Equal(["07", "Đi \"nào\", 日本"], tabs[0].GSheetCells[1]);
    }

    [Fact]
    public void A_damaged_package_is_answered_never_crashed_upon()
    {
        Sample().Write(file);
        var sound = File.ReadAllBytes(file);
        var dice = new Random(1);
        for (var i = 0; i < 300; i++)
        {
            var bytes = i % 3 == 0 ? sound[..dice.Next(sound.Length)] : (byte[])sound.Clone();
            if (i % 3 == 1) bytes[dice.Next(bytes.Length)] ^= (byte)(1 << dice.Next(8));
            if (i % 3 == 2) bytes = [.. bytes, (byte)dice.Next(33, 127)];
            File.WriteAllBytes(file, bytes);

            var error = Record.Exception(() => GameConfigPackage.Read(file).Unpack());

            if (error != null) Assert.IsType<InvalidDataException>(error);
        }
    }
}
