using Engine.Drawing;
using Raylib_cs;

namespace Desktop.Drawing;

/// <summary>
/// Brings a <see cref="DrawList"/> onto the screen. Software drivers pay for every pixel and every change of state:
/// the plain shader only multiplies, what covers everything is not blended, and states change only when they must.
/// </summary>
sealed unsafe class QuadDrawer
{
    /// <summary>Corners are numbered with 16 bits, so every so many quads get their own view of the buffer.</summary>
    const int QuadsPerView = 65536 / 4;
    const int MaskedPixel = 1;

    readonly Shader plain = Shader.CreatePlain();
    readonly Shader mask = Shader.CreateMask();
    readonly Lazy<Shader> full = new(Shader.CreateFull);
    readonly Lazy<uint> noise = new(Noise.Send);
    readonly TextureStore textures = new();
    readonly uint indices = SendIndices();
    readonly List<uint> views = [];
    uint vertices;
    int room;   // quads that fit into the buffer

    // What the card is set to
    Shader? shader;
    uint texture;
    bool blending;
    MaskMode masking;
    bool maskIsOld;
    (int X, int Y, int Width, int Height) clip;

    public void Draw(DrawList list)
    {
        textures.BeginPicture();
        Upload(list.Vertices);
        Reset(list);

        foreach (ref readonly var command in list.Commands)
        {
            var id = textures.Find(command.Texture);   // first: sending a texture changes what is bound
            SetMask(command.Mask);
            SetClip(command.Clip, list.Height);
            SetShader(command.Mask == MaskMode.Write ? mask : command.HasLook ? full.Value : plain, list);
            SetBlending(!command.Texture.Opaque || command.HasLook || !IsSolid(list.Vertices, command));
            SetTexture(id);
            DrawQuads(command.FirstQuad, command.QuadCount);
        }

        SetMask(MaskMode.None);
        SetClip(default, list.Height);
        Rlgl.DisableVertexArray();
    }

    // Corners

    void Upload(ReadOnlySpan<Vertex> corners)
    {
        if (corners.Length / 4 > room) Grow(corners.Length / 4);
        fixed (Vertex* first = corners)
            if (corners.Length > 0) Rlgl.UpdateVertexBuffer(vertices, first, corners.Length * sizeof(Vertex), 0);
    }

    void Grow(int quads)
    {
        foreach (var view in views) Rlgl.UnloadVertexArray(view);
        views.Clear();
        if (vertices != 0) Rlgl.UnloadVertexBuffer(vertices);

        room = Math.Max(4096, (int)System.Numerics.BitOperations.RoundUpToPowerOf2((uint)quads));
        Rlgl.DisableVertexArray();
        vertices = Rlgl.LoadVertexBuffer(null, room * 4 * sizeof(Vertex), true);
        for (var first = 0; first < room; first += QuadsPerView)
        {
            var view = Rlgl.LoadVertexArray();
            Rlgl.EnableVertexArray(view);
            Rlgl.EnableVertexBuffer(vertices);
            var start = first * 4 * sizeof(Vertex);
            Attribute(Shader.Position, 2, Rlgl.FLOAT, start);
            Attribute(Shader.Uv, 2, Rlgl.FLOAT, start + 8);
            Attribute(Shader.Color, 4, Rlgl.UNSIGNED_BYTE, start + 16);
            Attribute(Shader.Look, 4, Rlgl.UNSIGNED_BYTE, start + 20);
            Rlgl.EnableVertexBufferElement(indices);
            views.Add(view);
        }
        Rlgl.DisableVertexArray();
    }

    static void Attribute(uint index, int parts, int type, int start)
    {
        Rlgl.SetVertexAttribute(index, parts, type, type == Rlgl.UNSIGNED_BYTE, sizeof(Vertex), start);
        Rlgl.EnableVertexAttribute(index);
    }

    static uint SendIndices()
    {
        var numbers = new ushort[QuadsPerView * 6];
        ReadOnlySpan<int> triangles = [0, 3, 1, 1, 3, 2];
        for (var i = 0; i < numbers.Length; i++) numbers[i] = (ushort)(i / 6 * 4 + triangles[i % 6]);
        Rlgl.DisableVertexArray();
        fixed (ushort* first = numbers) return Rlgl.LoadVertexBufferElement(first, numbers.Length * sizeof(ushort), false);
    }

    void DrawQuads(int first, int count)
    {
        while (count > 0)
        {
            var (view, start) = Math.DivRem(first, QuadsPerView);
            var part = Math.Min(count, QuadsPerView - start);
            Rlgl.EnableVertexArray(views[view]);
            Rlgl.DrawVertexArrayElements(start * 6, part * 6, null);
            first += part;
            count -= part;
        }
    }

    /// <summary>No corner lets anything shine through.</summary>
    static bool IsSolid(ReadOnlySpan<Vertex> corners, in DrawCommand command)
    {
        foreach (ref readonly var corner in corners.Slice(command.FirstQuad * 4, command.QuadCount * 4))
            if (corner.Color >> 24 != 255 || corner.Look >> 24 != 0) return false;
        return true;
    }

    // States

    void Reset(DrawList list)
    {
        Rlgl.Viewport(0, 0, list.Width, list.Height);
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableScissorTest();
        Rlgl.SetBlendFactors(Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(BlendMode.Custom);
        Rlgl.EnableColorBlend();

        var back = list.Background;
        Rlgl.ClearColor(Byte(back.R), Byte(back.G), Byte(back.B), 255);
        Gl.Clear(Gl.ColorBuffer);

        (shader, texture, blending, masking, maskIsOld, clip) = (null, 0, true, MaskMode.None, true, default);
    }

    static byte Byte(float value) => (byte)(Math.Clamp(value, 0, 1) * 255 + 0.5f);

    void SetShader(Shader wanted, DrawList list)
    {
        if (shader == wanted) return;
        shader = wanted;
        wanted.Use(list.Width, list.Height);
        if (!full.IsValueCreated || wanted != full.Value) return;
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(noise.Value);
        Rlgl.ActiveTextureSlot(0);
    }

    void SetTexture(uint wanted)
    {
        if (texture == wanted) return;
        texture = wanted;
        Rlgl.EnableTexture(wanted);
    }

    void SetBlending(bool wanted)
    {
        if (blending == wanted) return;
        blending = wanted;
        if (wanted) Rlgl.EnableColorBlend();
        else Rlgl.DisableColorBlend();
    }

    void SetClip((int X, int Y, int Width, int Height) wanted, int height)
    {
        if (clip == wanted) return;
        if (wanted.Width <= 0) Rlgl.DisableScissorTest();
        else
        {
            if (clip.Width <= 0) Rlgl.EnableScissorTest();
            Rlgl.Scissor(wanted.X, height - wanted.Y - wanted.Height, wanted.Width, Math.Max(0, wanted.Height));
        }
        clip = wanted;
    }

    /// <summary>Quads that write a mask add to it until something has been painted with it; the next ones begin anew.</summary>
    void SetMask(MaskMode wanted)
    {
        if (masking == wanted) return;
        if (masking == MaskMode.None) Gl.Enable(Gl.StencilTest);
        if (masking == MaskMode.Write) Rlgl.ColorMask(true, true, true, true);

        switch (wanted)
        {
            case MaskMode.None:
                Gl.Disable(Gl.StencilTest);
                break;
            case MaskMode.Write:
                if (maskIsOld)
                {
                    SetClip(default, 0);
                    Gl.Clear(Gl.StencilBuffer);
                }
                maskIsOld = false;
                Rlgl.ColorMask(false, false, false, false);
                Gl.StencilFunc(Gl.Always, MaskedPixel);
                Gl.StencilOp(Gl.Replace);
                break;
            default:
                maskIsOld = true;
                Gl.StencilFunc(wanted == MaskMode.Inside ? Gl.Equal : Gl.NotEqual, MaskedPixel);
                Gl.StencilOp(Gl.Keep);
                break;
        }
        masking = wanted;
    }
}
