namespace Engine.Time;

/// <summary>
/// The clocks that game code reads. A frame always lasts 1/60 s and a step 0.02 s, however fast the machine is;
/// game time is multiplied by <see cref="Scale"/>, real time is not.
/// </summary>
public static class Clock
{
    public const float RealFrameSeconds = 1 / 60f;
    public const float StepSeconds = 0.02f;

    static double realStart;
    static float scale = 1;

    /// <summary>0 stands still, 1 is full speed.</summary>
    public static float Scale
    {
        get => scale;
        set => scale = Math.Clamp(value, 0, 1);
    }

    /// <summary>Game time of this frame.</summary>
    public static float FrameSeconds => RealFrameSeconds * Scale;

    /// <summary>Game time since the program's start.</summary>
    public static double Now { get; private set; }

    /// <summary>Game time since the scene was activated; above 0 from its first frame on.</summary>
    public static double SceneSeconds { get; private set; }

    /// <summary>Real seconds since the program's start; goes on while the game stands still.</summary>
    public static double RealNow => RealTime() - realStart;

    public static long Frames { get; private set; }

    /// <summary>Local date and time. Tests set their own calendar.</summary>
    public static Func<DateTime> Calendar { get; set; } = () => DateTime.Now;

    public static DateTime Today => Calendar();

    /// <summary>Seconds of any steady clock. Tests that need whole hours set their own.</summary>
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
