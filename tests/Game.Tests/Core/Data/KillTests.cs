using System.Diagnostics;
using System.Globalization;
using Game.Core.Data;
using Game.Core.Data.Wallet;

namespace Game.Tests.Core.Data;

/// <summary>
/// Kills a game that saves without pause, again and again. The script tests/kill-while-saving does it for longer.
/// </summary>
public class KillTests
{
    const string LongRun = "SAVES_UNDER_FIRE";

    [Fact]
    public void A_killed_game_never_costs_more_than_the_save_in_progress()
    {
        var wanted = int.TryParse(Environment.GetEnvironmentVariable(LongRun), out var number) ? number : 25;
        var folder = Directory.CreateTempSubdirectory("save").FullName;
        var random = new Random();
        var (kept, kills) = (0, 0);

        for (; kept < wanted; kills++)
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

    /// <summary>Answers the number of the last save that the game had finished for sure.</summary>
    static int KillWhileSaving(string folder, int saves, TimeSpan more)
    {
        using var game = Process.Start(new ProcessStartInfo("dotnet", [typeof(KillTests).Assembly.Location, folder]) { RedirectStandardOutput = true })!;
        var last = 0;
        for (var line = 0; line <= saves; line++) last = Number(game.StandardOutput.ReadLine());
        Thread.Sleep(more);
        game.Kill();
        while (game.StandardOutput.ReadLine() is { Length: > 0 } line && line.EndsWith('.')) last = Number(line);
        game.WaitForExit();
        return last;
    }

    static int Number(string? line) => int.Parse(line!.TrimEnd('.'), CultureInfo.InvariantCulture);

    /// <summary>Runs the tests; with a folder of saves alone it is the victim.</summary>
    static int Main(string[] arguments)
    {
        if (arguments is not [var folder] || !Directory.Exists(folder))
            return Xunit.Runner.InProc.SystemConsole.ConsoleRunner.Run(arguments).GetAwaiter().GetResult();
        EarnAndSave(folder);
        return 0;
    }

    /// <summary>The victim: earns a coin, saves, says so, and so on.</summary>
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
