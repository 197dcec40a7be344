/*
 * Builds the three programs that draw quads: plain, full with its effects, and mask. All share one
 * vertex shader, which gains an extra output for the full one. The constructor compiles, links and
 * sets the texture units once; after that, Use selects the program and tells it the window's size
 * when that has changed. A context must exist before any is created.
 */
using System.Text;

namespace Desktop.Drawing;

/// <summary>A shader program for quads, with the locations of its uniforms.</summary>
sealed unsafe class Shader
{
    /// <summary>Attribute locations of a vertex, the same in all shaders.</summary>
    public const int Position = 0, Uv = 1, Color = 2, Look = 3;

    /// <summary>
    /// The window uniform holds 2 / size, so in a window 800 wide x = 0 lands at -1 and x = 800 at
    /// 1; y is turned over because OpenGL points up. With look.a at 1 the alpha becomes 0, and
    /// blending then adds the colour to what is there.
    /// </summary>
    const string Vertex = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 uv;
        layout(location = 2) in vec4 color;
        layout(location = 3) in vec4 look;
        uniform vec2 window;
        noperspective out vec2 place;
        noperspective out vec4 tint;
        #ifdef FULL
        flat out vec3 change;
        #endif
        void main()
        {
            gl_Position = vec4(position.x * window.x - 1.0, 1.0 - position.y * window.y, 0.0, 1.0);
            place = uv;
            tint = vec4(color.rgb, color.a * (1.0 - look.a));   // light without alpha adds up
        #ifdef FULL
            change = look.rgb;
        #endif
        }
        """;

    const string Plain = """
        #version 330
        noperspective in vec2 place;
        noperspective in vec4 tint;
        uniform sampler2D picture;
        out vec4 pixel;
        void main()
        {
            pixel = texture(picture, place) * tint;
        }
        """;

    /// <summary>Flash towards white, grey-out, and dissolving along a noise with a glowing edge.</summary>
    const string Full = """
        #version 330
        noperspective in vec2 place;
        noperspective in vec4 tint;
        flat in vec3 change;
        uniform sampler2D picture;
        uniform sampler2D noise;
        out vec4 pixel;
        void main()
        {
            vec4 paint = texture(picture, place);
            float grey = dot(paint.rgb, vec3(0.30, 0.59, 0.11));
            paint.rgb = mix(paint.rgb, vec3(grey), change.y);
            paint.rgb = mix(paint.rgb, vec3(paint.a), change.x);
            paint *= tint;
            if (change.z > 0.0)
            {
                float grain = texture(noise, place * vec2(textureSize(picture, 0)) / 256.0).r;
                float left = grain - change.z * 1.08 + 0.04;     // the edge starts before the first grain and ends after the last
                float ember = 1.0 - smoothstep(0.0, 0.09, left);
                vec3 glow = mix(vec3(1.0, 0.36, 0.08), vec3(1.0, 0.93, 0.62), ember * ember);
                paint.rgb = mix(paint.rgb, glow * paint.a, ember * step(0.004, change.z));
                paint *= smoothstep(-0.02, 0.0, left);
            }
            pixel = paint;
        }
        """;

    /// <summary>Marks pixels where the texture is at least half opaque; colours are not written.</summary>
    const string Mask = """
        #version 330
        noperspective in vec2 place;
        noperspective in vec4 tint;
        uniform sampler2D picture;
        out vec4 pixel;
        void main()
        {
            pixel = texture(picture, place) * tint;
            if (pixel.a < 0.5) discard;
        }
        """;

    readonly int id, window;
    (int Width, int Height) knownWindow;

    Shader(string fragment, bool full = false)
    {
        // GLSL wants the version before all else, so the define goes right after it, not at the
        // front.
        var vertex = full ? Vertex.Replace("#version 330", "#version 330\n#define FULL") : Vertex;
        id = Gl.CreateProgram();
        Add(Gl.VertexShader, vertex);
        Add(Gl.FragmentShader, fragment);
        Gl.LinkProgram(id);
        int linked;
        Gl.GetProgram(id, Gl.LinkStatus, &linked);
        // Shaders that failed to compile are noticed here too, because a program cannot link with
        // them.
        if (linked == 0) throw new NoGraphicsException("the graphics driver refuses the game's shaders (OpenGL 3.3 is needed)");

        window = Find("window");
        Gl.UseProgram(id);
        // Unit 0 holds the picture and unit 1 the noise, as QuadDrawer binds them. The values stay
        // in the program.
        Gl.Uniform(Find("picture"), 0);
        if (full) Gl.Uniform(Find("noise"), 1);
    }

    void Add(int kind, string code)
    {
        var part = Gl.CreateShader(kind);
        // Null lengths mean that the text ends at a zero byte, hence the one added. OpenGL copies
        // the text during the call, so it need not stay pinned.
        fixed (byte* text = Encoding.ASCII.GetBytes(code + '\0')) Gl.ShaderSource(part, 1, &text, null);
        Gl.CompileShader(part);
        Gl.AttachShader(id, part);
        Gl.DeleteShader(part);   // OpenGL deletes it when the program no longer needs it
    }

    public static Shader CreatePlain() => new(Plain);
    /// <summary>
    /// Dissolving runs over change.z from 0 to 1. At 1 even the brightest grain has 1 - 1.08 + 0.04
    /// = -0.04 left, below the -0.02 where paint vanishes.
    /// </summary>
    public static Shader CreateFull() => new(Full, full: true);
    public static Shader CreateMask() => new(Mask);

    public void Use(int width, int height)
    {
        Gl.UseProgram(id);
        // Each program keeps its own uniforms, so the size is sent again only if this one has not
        // seen it last.
        if (knownWindow == (width, height)) return;
        knownWindow = (width, height);
        Gl.Uniform2(window, 2f / width, 2f / height);
    }

    /// <summary>
    /// Gives -1 for a uniform that the linked program does not have, and OpenGL ignores values set
    /// there.
    /// </summary>
    int Find(string name)
    {
        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0')) return Gl.GetUniformLocation(id, text);
    }
}
