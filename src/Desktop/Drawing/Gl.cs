/*
 * Finds OpenGL's functions through SDL and keeps them as typed function pointers, beside the
 * constants they take. All pointers are filled by static initializers through Find, so a context
 * must be current before the first one is read. One missing function makes the whole class
 * unusable. The signatures are not checked against the driver: a wrong one corrupts the call
 * instead of failing to compile.
 */
using System.Runtime.InteropServices;
using SDL;
using unsafe Call1 = delegate* unmanaged<int, void>;
using unsafe Call2 = delegate* unmanaged<int, int, void>;
using unsafe Call3 = delegate* unmanaged<int, int, int, void>;
using unsafe Call4 = delegate* unmanaged<int, int, int, int, void>;
using unsafe Numbers = delegate* unmanaged<int, int*, void>;
using unsafe Pixels = delegate* unmanaged<int, int, int, int, int, int, int, int, void*, void>;

namespace Desktop.Drawing;

/// <summary>
/// The functions of OpenGL 3.3 that the game needs, named as in its manual. Use them only after a window with a context
/// was created.
/// </summary>
static unsafe class Gl
{
    public const int ColorBuffer = 0x4000, StencilBuffer = 0x400;
    public const int StencilTest = 0x0B90, ScissorTest = 0x0C11, Blend = 0x0BE2;
    /// <summary>
    /// Tests for StencilFunc: QuadDrawer writes a mask with Always, then draws inside it with Equal
    /// or outside it with NotEqual.
    /// </summary>
    public const int Always = 0x0207, Equal = 0x0202, NotEqual = 0x0205;
    /// <summary>
    /// StencilOp takes three of these: for a failed stencil test, a failed depth test, and a pass.
    /// </summary>
    public const int Keep = 0x1E00, Replace = 0x1E01;
    /// <summary>
    /// Together these blend premultiplied colours: source + target * (1 - source alpha). A source
    /// with alpha 0 is therefore simply added.
    /// </summary>
    public const int One = 1, OneMinusSourceAlpha = 0x0303;

    /// <summary>
    /// Further texture units count up from FirstTexture, while a sampler uniform takes the bare
    /// number: unit 1 is FirstTexture + 1 for ActiveTexture but 1 for Uniform.
    /// </summary>
    public const int Texture2D = 0x0DE1, FirstTexture = 0x84C0;
    public const int MagFilter = 0x2800, MinFilter = 0x2801, WrapS = 0x2802, WrapT = 0x2803;
    public const int LastLevel = 0x813D, SwizzleRed = 0x8E42, SwizzleAlpha = 0x8E45, LevelBias = 0x8501;
    /// <summary>
    /// LinearOfNearestLevel is valid only for MinFilter, since enlarging does not use smaller
    /// levels.
    /// </summary>
    public const int Linear = 0x2601, LinearOfNearestLevel = 0x2701, Repeat = 0x2901, ClampToEdge = 0x812F;
    /// <summary>
    /// Red and Rgba describe pixels in memory, Red8 and Rgba8 how the card stores them.
    /// </summary>
    public const int Red = 0x1903, Rgba = 0x1908, Red8 = 0x8229, Rgba8 = 0x8058;

    public const int ArrayBuffer = 0x8892, ElementBuffer = 0x8893, StaticDraw = 0x88E4, DynamicDraw = 0x88E8;
    /// <summary>
    /// UnsignedShort indices reach 65536 vertices, which is why QuadBuffer splits its quads into
    /// views.
    /// </summary>
    public const int UnsignedByte = 0x1401, UnsignedShort = 0x1403, Float = 0x1406, Triangles = 4;
    const int Renderer = 0x1F01;
    public const int FragmentShader = 0x8B30, VertexShader = 0x8B31, LinkStatus = 0x8B82;

    public static readonly Call1 Clear = (Call1)Find("glClear"), Enable = (Call1)Find("glEnable"), Disable = (Call1)Find("glDisable");
    public static readonly Call2 BlendFunc = (Call2)Find("glBlendFunc");
    public static readonly Call3 StencilFunc = (Call3)Find("glStencilFunc"), StencilOp = (Call3)Find("glStencilOp");
    /// <summary>
    /// Viewport and Scissor count y from the bottom. In a window 100 high, a clip 30 high at 10
    /// from the top starts at 100 - 10 - 30 = 60. ColorMask takes 0 or 1 for each channel.
    /// </summary>
    public static readonly Call4 Viewport = (Call4)Find("glViewport"), Scissor = (Call4)Find("glScissor"), ColorMask = (Call4)Find("glColorMask");
    /// <summary>
    /// Native calls pass floats differently from ints, so Call4 would not do here.
    /// </summary>
    public static readonly delegate* unmanaged<float, float, float, float, void> ClearColor =
        (delegate* unmanaged<float, float, float, float, void>)Find("glClearColor");
    public static readonly delegate* unmanaged<int, int, int, int, int, int, void*, void> ReadPixels =
        (delegate* unmanaged<int, int, int, int, int, int, void*, void>)Find("glReadPixels");

    /// <summary>
    /// The count comes first, then the address of that many ids.
    /// </summary>
    public static readonly Numbers GenTextures = (Numbers)Find("glGenTextures"), DeleteTextures = (Numbers)Find("glDeleteTextures");
    public static readonly Call1 ActiveTexture = (Call1)Find("glActiveTexture");
    public static readonly Call2 BindTexture = (Call2)Find("glBindTexture");
    public static readonly Call3 TexParameter = (Call3)Find("glTexParameteri");
    public static readonly delegate* unmanaged<int, int, float, void> TexParameterFloat = (delegate* unmanaged<int, int, float, void>)Find("glTexParameterf");
    /// <summary>
    /// Both fit one signature, but the arguments differ: after the level, TexImage2D takes the
    /// storage format, width, height and border, TexSubImage2D takes x, y, width and height.
    /// </summary>
    public static readonly Pixels TexImage2D = (Pixels)Find("glTexImage2D"), TexSubImage2D = (Pixels)Find("glTexSubImage2D");

    public static readonly Numbers GenSamplers = (Numbers)Find("glGenSamplers");
    /// <summary>
    /// A bound sampler overrides the texture's own filters and wrapping; 0 gives them back.
    /// </summary>
    public static readonly Call2 BindSampler = (Call2)Find("glBindSampler");
    public static readonly Call3 SamplerParameter = (Call3)Find("glSamplerParameteri");

    /// <summary>
    /// Deleting id 0 is ignored, so QuadBuffer can grow for the first time without a special case.
    /// </summary>
    public static readonly Numbers GenBuffers = (Numbers)Find("glGenBuffers"), DeleteBuffers = (Numbers)Find("glDeleteBuffers");
    public static readonly Numbers GenVertexArrays = (Numbers)Find("glGenVertexArrays"), DeleteVertexArrays = (Numbers)Find("glDeleteVertexArrays");
    /// <summary>
    /// A vertex array remembers its attributes and its element buffer, so drawing needs only this
    /// one binding.
    /// </summary>
    public static readonly Call1 BindVertexArray = (Call1)Find("glBindVertexArray"), EnableVertexAttribArray = (Call1)Find("glEnableVertexAttribArray");
    public static readonly Call2 BindBuffer = (Call2)Find("glBindBuffer");
    /// <summary>
    /// A null pointer reserves the room without filling it.
    /// </summary>
    public static readonly delegate* unmanaged<int, nint, void*, int, void> BufferData = (delegate* unmanaged<int, nint, void*, int, void>)Find("glBufferData");
    public static readonly delegate* unmanaged<int, nint, nint, void*, void> BufferSubData =
        (delegate* unmanaged<int, nint, nint, void*, void>)Find("glBufferSubData");
    /// <summary>
    /// The last argument is an offset in bytes into the bound array buffer, not an address; the
    /// fourth, if 1, scales whole numbers such as bytes to 0 to 1.
    /// </summary>
    public static readonly delegate* unmanaged<int, int, int, int, int, nint, void> VertexAttribPointer =
        (delegate* unmanaged<int, int, int, int, int, nint, void>)Find("glVertexAttribPointer");
    public static readonly delegate* unmanaged<int, int, int, nint, void> DrawElements = (delegate* unmanaged<int, int, int, nint, void>)Find("glDrawElements");

    public static readonly delegate* unmanaged<int, int> CreateShader = (delegate* unmanaged<int, int>)Find("glCreateShader");
    public static readonly delegate* unmanaged<int> CreateProgram = (delegate* unmanaged<int>)Find("glCreateProgram");
    public static readonly delegate* unmanaged<int, int, byte**, int*, void> ShaderSource =
        (delegate* unmanaged<int, int, byte**, int*, void>)Find("glShaderSource");
    public static readonly Call1 CompileShader = (Call1)Find("glCompileShader"), DeleteShader = (Call1)Find("glDeleteShader");
    public static readonly Call1 LinkProgram = (Call1)Find("glLinkProgram"), UseProgram = (Call1)Find("glUseProgram");
    /// <summary>
    /// Uniform writes to the program in use, so UseProgram has to come first.
    /// </summary>
    public static readonly Call2 AttachShader = (Call2)Find("glAttachShader"), Uniform = (Call2)Find("glUniform1i");
    public static readonly delegate* unmanaged<int, int, int*, void> GetProgram = (delegate* unmanaged<int, int, int*, void>)Find("glGetProgramiv");
    public static readonly delegate* unmanaged<int, byte*, int> GetUniformLocation = (delegate* unmanaged<int, byte*, int>)Find("glGetUniformLocation");
    public static readonly delegate* unmanaged<int, float, float, void> Uniform2 = (delegate* unmanaged<int, float, float, void>)Find("glUniform2f");

    static readonly delegate* unmanaged<int, byte*> GetString = (delegate* unmanaged<int, byte*>)Find("glGetString");

    /// <summary>True if the processor draws instead of a graphics card, whatever the driver is called.</summary>
    public static bool IsSoftware => Marshal.PtrToStringUTF8((nint)GetString(Renderer)) is { } name
        && (name.Contains("llvmpipe") || name.Contains("softpipe") || name.Contains("GDI Generic") || name.Contains("Software"));

    /// <summary>
    /// Called from static initializers, so the exception reaches the caller inside a
    /// TypeInitializationException.
    /// </summary>
    static nint Find(string name) => SDL3.SDL_GL_GetProcAddress(name) is var found and not 0
        ? found
        : throw new NoGraphicsException($"the graphics driver has no {name} (OpenGL 3.3 is needed)");
}
