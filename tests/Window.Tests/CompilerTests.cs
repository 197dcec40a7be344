/*
 * Checks that Compiler.Compile leaves nothing for the just-in-time compiler to do when an
 * interface method of the given type is first called.
 */
using System.Runtime;
using Desktop;

namespace Window.Tests;

public sealed class CompilerTests
{
    [Fact]
    public void Methods_that_implement_an_interface_are_compiled_ahead()
    {
        IDisposable sample = new Sample();
        var before = CompiledMethods();
        Compiler.Compile(typeof(Sample));
        Assert.True(CompiledMethods() > before);

        // Counted afresh, so that only a compilation caused by the Dispose call could raise it.
        before = CompiledMethods();
        sample.Dispose();
        Assert.Equal(before, CompiledMethods());
    }

    static long CompiledMethods() => JitInfo.GetCompiledMethodCount(currentThread: true);

    sealed class Sample : IDisposable
    {
        int calls;
        public void Dispose() => calls++;
    }
}
