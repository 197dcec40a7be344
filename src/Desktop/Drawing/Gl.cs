using System.Runtime.InteropServices;

namespace Desktop.Drawing;

/// <summary>
/// The few oldest calls of the graphics library that raylib does not pass on. Every system exports these by name.
/// </summary>
static unsafe class Gl
{
    public const int ColorBuffer = 0x4000, StencilBuffer = 0x400;
    public const int StencilTest = 0x0B90;
    public const int Always = 0x0207, Equal = 0x0202, NotEqual = 0x0205;
    public const int Keep = 0x1E00, Replace = 0x1E01;

    static readonly nint library = NativeLibrary.Load(
        OperatingSystem.IsWindows() ? "opengl32.dll" :
        OperatingSystem.IsMacOS() ? "/System/Library/Frameworks/OpenGL.framework/OpenGL" : "libGL.so.1");

    static readonly delegate* unmanaged<int, void> clear = (delegate* unmanaged<int, void>)Find("glClear");
    static readonly delegate* unmanaged<int, void> enable = (delegate* unmanaged<int, void>)Find("glEnable");
    static readonly delegate* unmanaged<int, void> disable = (delegate* unmanaged<int, void>)Find("glDisable");
    static readonly delegate* unmanaged<int, int, uint, void> stencilFunc = (delegate* unmanaged<int, int, uint, void>)Find("glStencilFunc");
    static readonly delegate* unmanaged<int, int, int, void> stencilOp = (delegate* unmanaged<int, int, int, void>)Find("glStencilOp");

    static nint Find(string name) => NativeLibrary.GetExport(library, name);

    public static void Clear(int buffers) => clear(buffers);
    public static void Enable(int what) => enable(what);
    public static void Disable(int what) => disable(what);
    public static void StencilFunc(int test, int value) => stencilFunc(test, value, 0xFF);
    public static void StencilOp(int onPass) => stencilOp(Keep, Keep, onPass);
}
