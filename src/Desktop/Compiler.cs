using System.Reflection;
using System.Runtime.CompilerServices;
using Engine;
using Engine.Physics;
using Engine.Time;
using Game.Core.Registry;

namespace Desktop;

/// <summary>
/// Compiles the game's code on another thread while the title is shown. The runtime would otherwise compile each method
/// within the frame that first calls it, and the first scenes, panels and hits would stutter.
/// </summary>
static class Compiler
{
    const int FramesBefore = 10;   // the first picture appears sooner without it

    public static async Task Start()
    {
        await Tasks.Frames(FramesBefore);
        new Thread(Compile) { IsBackground = true, Name = "compiler" }.Start();
    }

    static void Compile()
    {
        foreach (var layer in (Assembly[])[typeof(World).Assembly, PhysicsWorld.Library, typeof(DataManager).Assembly])
            foreach (var type in layer.GetTypes())
                if (!type.ContainsGenericParameters) Compile(type);
    }

    /// <summary>Compiles all methods of a class, but no generic ones.</summary>
    internal static void Compile(Type type)
    {
        const BindingFlags Own = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        foreach (var method in type.GetMembers(Own).OfType<MethodBase>())
        {
            if (method.IsAbstract || method.ContainsGenericParameters) continue;
            try
            {
                method.MethodHandle.GetFunctionPointer();   // without it, PrepareMethod skips most methods that implement an interface
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
            }
            catch (Exception) { }   // it is then compiled when it is called
        }
    }
}
