using System.Numerics;
using Engine.Drawing;

namespace Desktop.Drawing;

/// <summary>
/// Draws a <see cref="DrawList"/>. Software drivers pay for every pixel and every change of state, so the plain shader
/// only multiplies, opaque quads are not blended, and states change only when they must.
/// </summary>
sealed unsafe class QuadDrawer
{
    const int MaskedPixel = 1;

    readonly Shader plain = Shader.CreatePlain();
    readonly Shader mask = Shader.CreateMask();
    readonly Lazy<Shader> full = new(Shader.CreateFull);
    readonly Lazy<int> noise = new(Noise.Send);
    readonly TextureStore textures = new();
    readonly QuadBuffer quads = new();
    readonly int fullSizeOnly = CreateFullSizeOnly();

    // Current OpenGL state
    Shader? shader;
    int texture;
    bool readsFullSize;
    bool blending;
    MaskMode masking;
    bool isMaskUsed;
    (int X, int Y, int Width, int Height) clip;

    /// <param name="uploadTime">Milliseconds for uploading textures ahead.</param>
    /// <param name="isComplete">Waits for missing textures, which otherwise are drawn later.</param>
    public void Draw(DrawList list, double uploadTime, bool isComplete = false)
    {
        textures.BeginPicture(uploadTime);
        quads.Send(list.Vertices);
        Reset(list);

        foreach (ref readonly var command in list.UncoveredCommands)
        {
            SetMask(command.Mask);
            SetClip(command.Clip, list.Height);
            if (textures.Find(command.Texture, isNeeded: isComplete) is not { } id) continue;   // before SetTexture, because it may bind another one
            SetShader(command.Mask == MaskMode.Write ? mask : command.HasLook ? full.Value : plain, list);
            SetBlending(!command.Texture.Opaque || command.HasLook || !list.IsSolid(command));
            SetTexture(id);
            SetFullSize(NeedsFullSizeOnly(list.Vertices, command));
            quads.Draw(command.FirstQuad, command.QuadCount);
        }

        SetMask(MaskMode.None);
        SetClip(default, list.Height);
        Gl.BindVertexArray(0);
    }

    /// <summary>Starts loading everything that a picture contains, even if it is covered. Returns true once all of it is loaded.</summary>
    public bool Prepare(DrawList list) => textures.Prepare(list.Commands);

    // What a command needs

    /// <summary>True if only the full-size level is needed anyway. Leaving that choice to a software driver costs a third of its time.</summary>
    static bool NeedsFullSizeOnly(ReadOnlySpan<Vertex> corners, in DrawCommand command)
    {
        if (command.Texture is { Repeats: true } or { Levels: 1 }) return false;
        var page = new Vector2(command.Texture.Width, command.Texture.Height);
        for (var first = command.FirstQuad * 4; first < (command.FirstQuad + command.QuadCount) * 4; first += 4)
            if (IsSmall(corners[first], corners[first + 1], page) || IsSmall(corners[first], corners[first + 3], page)) return false;
        return true;
    }

    /// <summary>True if the texture is drawn at half its size or smaller along this edge.</summary>
    static bool IsSmall(in Vertex from, in Vertex to, Vector2 page) =>
        ((to.Uv - from.Uv) * page).LengthSquared() > (to.Position - from.Position).LengthSquared() * 4.001f;

    static int CreateFullSizeOnly()
    {
        int id;
        Gl.GenSamplers(1, &id);
        foreach (var filter in (ReadOnlySpan<int>)[Gl.MinFilter, Gl.MagFilter]) Gl.SamplerParameter(id, filter, Gl.Linear);
        foreach (var wrap in (ReadOnlySpan<int>)[Gl.WrapS, Gl.WrapT]) Gl.SamplerParameter(id, wrap, Gl.ClampToEdge);
        return id;
    }

    // States

    void Reset(DrawList list)
    {
        Gl.Viewport(0, 0, list.Width, list.Height);
        Gl.Disable(Gl.ScissorTest);
        Gl.BlendFunc(Gl.One, Gl.OneMinusSourceAlpha);
        Gl.Enable(Gl.Blend);

        var back = list.Background;
        Gl.ClearColor(back.R, back.G, back.B, 1);
        Gl.Clear(Gl.ColorBuffer);

        Gl.BindSampler(0, 0);
        (shader, texture, readsFullSize, blending, masking, isMaskUsed, clip) = (null, 0, false, true, MaskMode.None, true, default);
    }

    void SetShader(Shader wanted, DrawList list)
    {
        if (shader == wanted) return;
        shader = wanted;
        wanted.Use(list.Width, list.Height);
        if (!full.IsValueCreated || wanted != full.Value) return;
        Gl.ActiveTexture(Gl.FirstTexture + 1);
        Gl.BindTexture(Gl.Texture2D, noise.Value);
        Gl.ActiveTexture(Gl.FirstTexture);
    }

    void SetTexture(int wanted)
    {
        if (texture == wanted) return;
        texture = wanted;
        Gl.BindTexture(Gl.Texture2D, wanted);
    }

    void SetFullSize(bool wanted)
    {
        if (readsFullSize == wanted) return;
        readsFullSize = wanted;
        Gl.BindSampler(0, wanted ? fullSizeOnly : 0);
    }

    void SetBlending(bool wanted)
    {
        if (blending == wanted) return;
        blending = wanted;
        if (wanted) Gl.Enable(Gl.Blend);
        else Gl.Disable(Gl.Blend);
    }

    void SetClip((int X, int Y, int Width, int Height) wanted, int height)
    {
        if (clip == wanted) return;
        if (wanted.Width <= 0) Gl.Disable(Gl.ScissorTest);
        else
        {
            if (clip.Width <= 0) Gl.Enable(Gl.ScissorTest);
            Gl.Scissor(wanted.X, height - wanted.Y - wanted.Height, wanted.Width, Math.Max(0, wanted.Height));
        }
        clip = wanted;
    }

    /// <summary>Quads add to the current mask until something has been drawn with it; then the next ones start a new mask.</summary>
    void SetMask(MaskMode wanted)
    {
        if (masking == wanted) return;
        if (masking == MaskMode.None) Gl.Enable(Gl.StencilTest);
        if (masking == MaskMode.Write) Gl.ColorMask(1, 1, 1, 1);

        switch (wanted)
        {
            case MaskMode.None:
                Gl.Disable(Gl.StencilTest);
                break;
            case MaskMode.Write:
                if (isMaskUsed)
                {
                    SetClip(default, 0);
                    Gl.Clear(Gl.StencilBuffer);
                }
                isMaskUsed = false;
                Gl.ColorMask(0, 0, 0, 0);
                Gl.StencilFunc(Gl.Always, MaskedPixel, 0xFF);
                Gl.StencilOp(Gl.Keep, Gl.Keep, Gl.Replace);
                break;
            default:
                isMaskUsed = true;
                Gl.StencilFunc(wanted == MaskMode.Inside ? Gl.Equal : Gl.NotEqual, MaskedPixel, 0xFF);
                Gl.StencilOp(Gl.Keep, Gl.Keep, Gl.Keep);
                break;
        }
        masking = wanted;
    }
}
