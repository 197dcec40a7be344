using System.Globalization;

namespace Bench;

/// <summary>One thing that is measured; it may yield several figures. Named like its figures' first part: "battle".</summary>
abstract class Measurement
{
    public abstract string Name { get; }

    public abstract IEnumerable<Figure> Run();

    protected static double Median(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);
}

readonly record struct Figure(string Name, double Value, string Unit)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name} {Math.Round(Value, 3)} {Unit}");
}
