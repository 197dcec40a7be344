using System.Reflection;
using System.Runtime.CompilerServices;
using Game.Fight.Combat.Flow;
using Game.Shell.Overlays;

namespace Desktop;

/// <summary>
/// Compiles the code of fights on another thread while the first one loads. The runtime would otherwise compile each method
/// within the frame that first calls it, and the first hits, dashes and skills would stutter.
/// </summary>
static class FightCompiler
{
    static readonly string[] storeys = ["Game.Fight", "Game.Journey"];

    static bool isStarted;

    /// <summary>Starts as soon as a loading screen is shown, and only once. Not earlier, since the village needs less memory without it.</summary>
    public static void Update()
    {
        if (isStarted || LevelLoading.Instance is not { IsShown: true }) return;
        isStarted = true;
        new Thread(Compile) { IsBackground = true, Priority = ThreadPriority.BelowNormal, Name = "compiler" }.Start();
    }

    static void Compile()
    {
        foreach (var type in typeof(Controller).Assembly.GetTypes())
            if (!type.ContainsGenericParameters && storeys.Any(storey => type.Namespace?.StartsWith(storey, StringComparison.Ordinal) == true)) Compile(type);
    }

    static void Compile(Type type)
    {
        const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var method in type.GetMembers(Own).OfType<MethodBase>())
        {
            if (method.IsAbstract || method.ContainsGenericParameters) continue;
            try { RuntimeHelpers.PrepareMethod(method.MethodHandle); }
            catch (Exception) { }   // it is then compiled when it is called
        }
    }
}
