using System.Diagnostics;
using System.Globalization;
using Game.Core.Data;
using Game.Core.Data.Wallet;

namespace Game.Tests.Core.Data;

/// <summary>
/// Kills a game that saves continuously, many times. The script tests/kill-while-saving does so for longer.
/// </summary>
public class KillTests
{
    const string LongRun = "SAVES_UNDER_FIRE";

    [Fact]
    public void Killed_game_loses_at_most_the_save_in_progress()
    {
        var wantedSaves = int.TryParse(Environment.GetEnvironmentVariable(LongRun), out var number) ? number : 25;
        var folder = Directory.CreateTempSubdirectory("save").FullName;
        var random = new Random();
        var (kept, kills) = (0, 0);

        for (; kept < wantedSaves; kills++)
        {
            var reported = KillWhileSaving(folder, random.Next(12), TimeSpan.FromMilliseconds(random.NextDouble() * 8));
            using var player = new Player(folder);
            var save = player.Load(out var damaged);
            Assert.False(damaged);
            Assert.InRange(save!.currency.coin, Math.Max(kept, reported), reported + 1);
            kept = save.currency.coin;
        }
        Console.WriteLine($"{kept} saves, killed {kills} times, nothing lost");
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Returns the number of the last save that the game had reported as finished.</summary>
    static int KillWhileSaving(string folder, int saves, TimeSpan delay)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(KillTests).Assembly.Location, folder]) { RedirectStandardOutput = true })!;
        var last = 0;
        for (var line = 0; line <= saves; line++) last = Number(game.StandardOutput.ReadLine());
        Thread.Sleep(delay);
        game.Kill();
        while (game.StandardOutput.ReadLine() is { Length: > 0 } line && line.EndsWith('.')) last = Number(line);
        game.WaitForExit();
        return last;
    }

    static int Number(string? line) => int.Parse(line!.TrimEnd('.'), CultureInfo.InvariantCulture);

    /// <summary>Runs the tests. With a folder of saves as the only argument, runs the game that is to be killed.</summary>
    static int Main(string[] arguments)
    {
        if (arguments is not [var folder] || !Directory.Exists(folder))
            return Xunit.Runner.InProc.SystemConsole.ConsoleRunner.Run(arguments).GetAwaiter().GetResult();
        EarnAndSave(folder);
        return 0;
    }

    /// <summary>Earns a coin, saves and reports it, in an endless loop.</summary>
    static void EarnAndSave(string folder)
    {
        Console.SetError(TextWriter.Null);
        using var player = Player.Start(folder);
        while (true)
        {
            CurrencyKind.Coin.Add(1, Place.Quest);
            if (!player.Save.SaveNow()) return;
            Console.WriteLine($"{player.Save.currency.coin}.");
        }
    }
}
