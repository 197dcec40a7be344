using Engine;

namespace Game.Tests;

/// <summary>Lets frames pass until something has happened that files and other threads have a part in.</summary>
static class Patience
{
    const int Milliseconds = 30_000;
    const int FramesInOneGo = 10;   // then the others get a moment

    public static void Wait(World world, Func<bool> happened)
    {
        var began = Environment.TickCount64;
        for (var frame = 1; !happened(); frame++)
        {
            if (Environment.TickCount64 - began > Milliseconds) throw new TimeoutException("it does not happen");
            world.Frame();
            if (frame % FramesInOneGo == 0) Thread.Sleep(1);
        }
    }
}
