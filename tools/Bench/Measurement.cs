using System.Globalization;

namespace Bench;

/// <summary>A measurement with one or more results, such as "battle" with "battle.logic_ms".</summary>
abstract class Measurement
{
    /// <summary>Repeats nothing: the results are inaccurate, but show that all measurements still work.</summary>
    public static bool IsShort { get; set; }

    /// <summary>Selects the measurement on the command line, and begins the names of its results.</summary>
    public abstract string Name { get; }

    public abstract IEnumerable<Result> Run();

    /// <summary>The usual number, but 1 if <see cref="IsShort"/> is set.</summary>
    protected static int Repeats(int usual) => IsShort ? 1 : usual;

    protected static double Median(IEnumerable<double> values) => values.Order().ElementAt(values.Count() / 2);
}

/// <summary>A measured value. As text, it is a line of the output: "name value unit".</summary>
readonly record struct Result(string Name, double Value, string Unit)
{
    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name} {Math.Round(Value, 3)} {Unit}");
}
