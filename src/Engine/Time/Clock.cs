namespace Engine.Time;

/// <summary>
/// The game's clocks. A frame always lasts 1/60 s and a physics step 0.02 s, however fast the machine is.
/// <see cref="Scale"/> slows down game time, but not real time.
/// </summary>
public static class Clock
{
    public const float RealFrameSeconds = 1 / 60f;
    public const float StepSeconds = 0.02f;

    static double realStart;
    static float scale = 1;

    /// <summary>Speed of game time, from 0 (stopped) to 1 (normal).</summary>
    public static float Scale
    {
        get => scale;
        set => scale = Math.Clamp(value, 0, 1);
    }

    /// <summary>Seconds of game time in this frame.</summary>
    public static float FrameSeconds => RealFrameSeconds * Scale;

    /// <summary>Seconds of game time since the program started.</summary>
    public static double Now { get; private set; }

    /// <summary>Seconds of game time since the scene was activated; above 0 from its first frame on.</summary>
    public static double SceneSeconds { get; private set; }

    /// <summary>Real seconds since the program started. Keeps running while game time is stopped.</summary>
    public static double RealNow => RealTime() - realStart;

    public static long Frames { get; private set; }

    /// <summary>Source of the local date and time. Tests replace it.</summary>
    public static Func<DateTime> Calendar { get; set; } = () => DateTime.Now;

    public static DateTime Today => Calendar();

    /// <summary>Source of real time, in seconds from any steady clock. Tests replace it to skip hours.</summary>
    public static Func<double> RealTime
    {
        get;
        set
        {
            field = value;
            realStart = value();
        }
    } = SystemSeconds;

    static double SystemSeconds() => System.Diagnostics.Stopwatch.GetTimestamp() / (double)System.Diagnostics.Stopwatch.Frequency;

    internal static void Reset()
    {
        scale = 1;
        Now = SceneSeconds = 0;
        Frames = 0;
        Calendar = () => DateTime.Now;
        RealTime = SystemSeconds;
    }

    internal static void BeginFrame()
    {
        Frames++;
        Now += FrameSeconds;
        SceneSeconds += FrameSeconds;
    }

    internal static void BeginScene() => SceneSeconds = 0;
}
