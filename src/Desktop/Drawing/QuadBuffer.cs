using System.Numerics;
using Engine.Drawing;

namespace Desktop.Drawing;

/// <summary>The vertices of a picture's quads on the graphics card. The buffer grows with the largest picture.</summary>
sealed unsafe class QuadBuffer
{
    /// <summary>Indices have 16 bits, so each range of this many quads has its own vertex array.</summary>
    const int QuadsPerView = 65536 / 4;

    readonly int indices = SendIndices();
    readonly List<int> views = [];
    int vertices;
    int room;   // quads that fit into the buffer

    /// <summary>Uploads the vertices of the next picture, four per quad.</summary>
    public void Send(ReadOnlySpan<Vertex> corners)
    {
        if (corners.Length / 4 > room) Grow(corners.Length / 4);
        Gl.BindBuffer(Gl.ArrayBuffer, vertices);
        fixed (Vertex* first = corners) Gl.BufferSubData(Gl.ArrayBuffer, 0, corners.Length * sizeof(Vertex), first);
    }

    /// <summary>Draws a range of quads with the current OpenGL state.</summary>
    public void Draw(int first, int count)
    {
        while (count > 0)
        {
            var (view, start) = Math.DivRem(first, QuadsPerView);
            var part = Math.Min(count, QuadsPerView - start);
            Gl.BindVertexArray(views[view]);
            Gl.DrawElements(Gl.Triangles, part * 6, Gl.UnsignedShort, start * 6 * sizeof(ushort));
            first += part;
            count -= part;
        }
    }

    void Grow(int quads)
    {
        foreach (var view in views) Gl.DeleteVertexArrays(1, &view);
        views.Clear();
        fixed (int* buffer = &vertices)
        {
            Gl.DeleteBuffers(1, buffer);
            Gl.GenBuffers(1, buffer);
        }

        room = Math.Max(4096, (int)BitOperations.RoundUpToPowerOf2((uint)quads));
        Gl.BindBuffer(Gl.ArrayBuffer, vertices);
        Gl.BufferData(Gl.ArrayBuffer, room * 4 * sizeof(Vertex), null, Gl.DynamicDraw);
        for (var first = 0; first < room; first += QuadsPerView)
        {
            int view;
            Gl.GenVertexArrays(1, &view);
            Gl.BindVertexArray(view);
            var start = first * 4 * sizeof(Vertex);
            Attribute(Shader.Position, 2, Gl.Float, start);
            Attribute(Shader.Uv, 2, Gl.Float, start + 8);
            Attribute(Shader.Color, 4, Gl.UnsignedByte, start + 16);
            Attribute(Shader.Look, 4, Gl.UnsignedByte, start + 20);
            Gl.BindBuffer(Gl.ElementBuffer, indices);
            views.Add(view);
        }
        Gl.BindVertexArray(0);
    }

    static void Attribute(int index, int parts, int type, int start)
    {
        Gl.VertexAttribPointer(index, parts, type, type == Gl.UnsignedByte ? 1 : 0, sizeof(Vertex), start);
        Gl.EnableVertexAttribArray(index);
    }

    static int SendIndices()
    {
        var numbers = new ushort[QuadsPerView * 6];
        ReadOnlySpan<int> triangles = [0, 3, 1, 1, 3, 2];
        for (var i = 0; i < numbers.Length; i++) numbers[i] = (ushort)(i / 6 * 4 + triangles[i % 6]);
        int id;
        Gl.GenBuffers(1, &id);
        Gl.BindBuffer(Gl.ArrayBuffer, id);   // each vertex array binds it as its element buffer
        fixed (ushort* first = numbers) Gl.BufferData(Gl.ArrayBuffer, numbers.Length * sizeof(ushort), first, Gl.StaticDraw);
        return id;
    }
}
