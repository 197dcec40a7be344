/*
 * Turns the command line into values that the rest of the program reads. Parse goes through the
 * arguments once, checks sizes and times with SizeOf and Seconds, and stores the results through
 * private setters, so other classes cannot change them. Wrong input throws an ArgumentException,
 * whose message Program.Main prints before it returns WrongArguments.
 */
using System.Globalization;
using Engine.Storage;

namespace Desktop;

/// <summary>The command-line options. Players need none of them.</summary>
sealed class Options
{
    /// <summary>What <c>--help</c> prints. <c>./play --help</c> shows the same file without a build.</summary>
    public static string Help
    {
        get
        {
            using var text = new StreamReader(typeof(Options).Assembly.GetManifestResourceStream("options.txt")!);
            return text.ReadToEnd();
        }
    }

    public string? Scene { get; private set; }
    public (int Width, int Height)? Size { get; private set; }
    public bool FullScreen { get; private set; }
    public string? Content { get; private set; }
    string? SaveFolder { get; set; }
    /// <summary>
    /// Worked out at each read: a relative folder is resolved against the working directory of that
    /// moment.
    /// </summary>
    public string Saves => Path.GetFullPath(SaveFolder ?? UserFolder.Default("ZeduzRovo"));
    public string Source { get; private set; } = "";
    public bool NoLessons { get; private set; }
    public bool Silent { get; private set; }
    public string? Picture { get; private set; }
    public double? After { get; private set; }
    public string? Walk { get; private set; }
    public bool NoLimit { get; private set; }
    public bool WantsHelp { get; private set; }

    /// <summary>
    /// If an option is repeated, the last value wins. --help does not end the loop, so a wrong
    /// argument after it still throws.
    /// </summary>
    public static Options Parse(string[] arguments)
    {
        var options = new Options();
        for (var i = 0; i < arguments.Length; i++)
        {
            var name = arguments[i];
            // Moves the loop's own index, so that the loop skips the value. The next argument is
            // taken whatever it looks like: "--scene --silent" sets Scene to "--silent" and leaves
            // Silent false.
            string Value() => ++i < arguments.Length ? arguments[i] : throw new ArgumentException($"{name} needs a value");
            switch (name)
            {
                case "--scene": options.Scene = Value(); break;
                case "--size": options.Size = SizeOf(Value()); break;
                case "--full-screen": options.FullScreen = true; break;
                case "--content": options.Content = Value(); break;
                case "--save-folder": options.SaveFolder = Value(); break;
                case "--source": options.Source = Value(); break;
                case "--no-lessons": options.NoLessons = true; break;
                case "--silent": options.Silent = true; break;
                case "--picture": options.Picture = Value(); break;
                case "--after": options.After = Seconds(Value()); break;
                case "--walk": options.Walk = Value(); break;
                case "--no-limit": options.NoLimit = true; break;
                case "--help" or "-h": options.WantsHelp = true; break;
                default: throw new ArgumentException($"{name} is unknown; --help lists all options");
            }
        }
        return options;
    }

    /// <summary>
    /// "1280x720" gives two parts and (1280, 720). "1280x720x2" gives three parts and "0x720" is
    /// below the range, so both throw.
    /// </summary>
    static (int, int) SizeOf(string text)
    {
        var parts = text.Split('x');
        if (parts.Length == 2 && int.TryParse(parts[0], out var width) && int.TryParse(parts[1], out var height)
            && width is > 0 and <= 16384 && height is > 0 and <= 16384) return (width, height);
        throw new ArgumentException($"--size {text}: write it like 1280x720");
    }

    /// <summary>
    /// The invariant culture reads 2.5 alike where a decimal comma is usual. NaN fails the
    /// comparison and is rejected like a negative number.
    /// </summary>
    static double Seconds(string text) =>
        double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds) && seconds >= 0
            ? seconds
            : throw new ArgumentException($"--after {text}: write seconds like 2.5");
}
