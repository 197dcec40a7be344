using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Engine;
using Raylib_cs;

namespace Desktop;

/// <summary>
/// Brings the library's warnings into the game's log. While the window opens, a failure ends the program with a
/// message for the player: the library itself would go on and crash.
/// </summary>
static unsafe class RaylibLog
{
    /// <summary>No display, no OpenGL, too old a version of it, no fitting colours.</summary>
    static readonly string[] Fatal = ["Error: 65542", "Error: 65543", "Error: 65545", "Error: 65550", "Failed to initialize"];

    static bool isOpening;

    public static void Listen()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Write);
    }

    public static void WhileOpening(Action open)
    {
        isOpening = true;
        open();
        isOpening = false;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Write(int level, sbyte* format, sbyte* arguments)
    {
        var line = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (isOpening && Fatal.Any(line.Contains))
        {
            Program.SayThatNoWindowOpens($"there is no display, or its driver offers no OpenGL 3.3 ({line})");
            Environment.Exit(Program.CannotPlay);
        }
        if (level >= (int)TraceLogLevel.Error) Log.Error(line);
        else Log.Warning(line);
    }
}
