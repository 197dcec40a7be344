using System.Globalization;

namespace Bench;

/// <summary>One thing that is measured; it may yield several figures. Named like its figures' first part: "battle".</summary>
abstract class Measurement
{
    /// <summary>Everything is done once: its figures say little, but it shows that all measurements still work.</summary>
    public static bool IsShort { get; set; }

    public abstract string Name { get; }

    public abstract IEnumerable<Figure> Run();

    protected static int Times(int usual) => IsShort ? 1 : usual;

    protected static double Median(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);
}

readonly record struct Figure(string Name, double Value, string Unit)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name} {Math.Round(Value, 3)} {Unit}");
}
