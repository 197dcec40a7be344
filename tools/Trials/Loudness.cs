namespace Trials;

/// <summary>The perceived loudness of a recording in LUFS (ITU-R BS.1770), and its highest peak.</summary>
sealed class Loudness(int rate)
{
    const double Silence = -70;   // LUFS; softer parts are ignored
    const double BelowMean = -10;   // LUFS relative to the mean of the others; softer parts are ignored, too

    /// <summary>The power of each 100 ms. Four in a row make a block.</summary>
    readonly List<double> parts = [];
    readonly Filter[] left = Filters(rate), right = Filters(rate);
    readonly int partLength = rate / 10;   // samples
    double sum;   // of the squared samples in the current part
    int count;   // samples in the current part
    float peak;   // the highest amplitude so far; 1 is full scale

    /// <summary>The highest peak in decibels; 0 is the loudest possible sample.</summary>
    public double PeakDb => Decibel(peak) * 2;
    public double Seconds => parts.Count / 10.0;

    /// <summary>Adds a sample of the left and the right channel, from -1 to 1.</summary>
    public void Add(float l, float r)
    {
        peak = Math.Max(peak, Math.Max(Math.Abs(l), Math.Abs(r)));
        var (a, b) = (Filtered(left, l), Filtered(right, r));
        sum += a * a + b * b;
        if (++count < partLength) return;
        parts.Add(sum / partLength);
        (sum, count) = (0, 0);
    }

    /// <summary>The loudness; negative infinity if all was silent.</summary>
    public double Lufs
    {
        get
        {
            var blocks = Enumerable.Range(0, Math.Max(0, parts.Count - 3)).Select(first => parts.Skip(first).Take(4).Average())
                .Where(static power => Level(power) > Silence).ToArray();
            if (blocks.Length == 0) return double.NegativeInfinity;
            var least = Level(blocks.Average()) + BelowMean;
            return Level(blocks.Where(power => Level(power) > least).Average());
        }
    }

    /// <summary>The loudness in LUFS of a mean power.</summary>
    static double Level(double power) => Decibel(power) - 0.691;
    static double Decibel(double power) => 10 * Math.Log10(power);

    static double Filtered(Filter[] filters, double sample)
    {
        foreach (var filter in filters) sample = filter.Pass(sample);
        return sample;
    }

    /// <summary>The filters of the standard: people hear high tones louder and low tones softer.</summary>
    static Filter[] Filters(int rate)
    {
        var (k, q, gain) = (Math.Tan(Math.PI * 1681.974 / rate), 0.70718, Math.Pow(10, 3.99984 / 20));
        var middle = Math.Pow(gain, 0.49967);
        var head = new Filter(
            gain + middle * k / q + k * k, 2 * (k * k - gain), gain - middle * k / q + k * k,
            1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k);
        (k, q) = (Math.Tan(Math.PI * 38.13547 / rate), 0.50033);
        var whole = 1 + k / q + k * k;
        return [head, new Filter(whole, -2 * whole, whole, whole, 2 * (k * k - 1), 1 - k / q + k * k)];
    }

    /// <summary>Changes the loudness of some pitches, sample by sample.</summary>
    sealed class Filter(double b0, double b1, double b2, double a0, double a1, double a2)
    {
        double x1, x2, y1, y2;   // the last two samples before (x) and after the filter (y)

        public double Pass(double x)
        {
            var y = (b0 * x + b1 * x1 + b2 * x2 - a1 * y1 - a2 * y2) / a0;
            (x2, x1, y2, y1) = (x1, x, y1, y);
            return y;
        }
    }
}
