using System.Collections.Concurrent;
using System.Diagnostics;
using Engine.Drawing;
using Engine.Time;

namespace Desktop.Drawing;

/// <summary>
/// The textures on the graphics card. They are read on other threads and uploaded little by little, so that no picture waits
/// for them, and uploaded again when their pixels change. Space for textures out of sight is limited: the ones unused for
/// longest are removed, and loaded again if needed.
/// </summary>
sealed unsafe class TextureStore
{
    const double VisibleSeconds = 1;   // seconds for which a texture counts as visible after it was drawn
    const double SecondsUntilFirstUse = 20;   // seconds for which a texture uploaded ahead is kept before its first use

    sealed class UploadedTexture
    {
        public int Id;
        public int Version;
        public double LastUsed;
    }

    /// <summary>
    /// Bytes for textures of places out of sight: enough for the place that the player has just left. With a software
    /// driver, textures lie in the program's own memory.
    /// </summary>
    readonly long unseenSceneryBytes = Gl.IsSoftware ? 32 << 20 : 128 << 20;

    const long UnseenEffectBytes = 64 << 20;   // a fight shows them again and again

    readonly Dictionary<Texture, UploadedTexture> uploaded = [];
    readonly ConcurrentQueue<Texture> readAhead = [];
    TextureUpload? upload;
    double now;

    public TextureStore() => Texture.WasReadAhead += readAhead.Enqueue;

    /// <param name="uploadTime">Milliseconds for uploading ahead.</param>
    public void BeginPicture(double uploadTime)
    {
        now = Clock.RealNow;
        SendAhead(uploadTime);
    }

    /// <summary>Uploads textures that were read ahead, piece by piece, until the time is up. Those already uploaded are kept for longer.</summary>
    void SendAhead(double milliseconds)
    {
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalMilliseconds < milliseconds;)
            if (upload is { IsDone: false }) upload.SendPiece();
            else if (upload != null) Finish(upload).LastUsed = now + SecondsUntilFirstUse;
            else if (!readAhead.TryDequeue(out var next)) return;
            else if (uploaded.TryGetValue(next, out var copy)) copy.LastUsed = now + SecondsUntilFirstUse;
            else if (next.IsAtHand) upload = new TextureUpload(next);
    }

    /// <summary>Sends the rest of an upload, and registers its texture.</summary>
    UploadedTexture Finish(TextureUpload last)
    {
        while (!last.IsDone) last.SendPiece();
        last.Dispose();
        if (last == upload) upload = null;
        last.Texture.IsHeld = true;
        return uploaded[last.Texture] = new UploadedTexture { Id = last.Id, Version = last.Texture.Version };
    }

    /// <summary>
    /// Returns OpenGL's name of a texture, with its pixels up to date. Null if it is not loaded yet: a late drawing is less
    /// noticeable than a stall of the game.
    /// </summary>
    /// <param name="isNeeded">Loads it now, however long that takes.</param>
    public int? Find(Texture texture, bool isNeeded)
    {
        if (!uploaded.TryGetValue(texture, out var copy))
        {
            if (!isNeeded && !texture.IsPainted) return null;
            copy = Finish(upload?.Texture == texture ? upload : new TextureUpload(texture));
        }
        else if (copy.Version != texture.Version)
        {
            TextureUpload.SendChangedRows(texture, copy.Id);
            copy.Version = texture.Version;
        }
        copy.LastUsed = now;
        return copy.Id;
    }

    /// <summary>
    /// Keeps or loads the textures of commands that may be visible soon: behind a curtain, below a popup or beside the
    /// window. Removes others if they take too much space. Returns true if all textures of the commands are there.
    /// </summary>
    public bool Prepare(ReadOnlySpan<DrawCommand> commands)
    {
        var isComplete = true;
        foreach (ref readonly var command in commands)
            if (uploaded.TryGetValue(command.Texture, out var copy)) copy.LastUsed = now;
            else if (command.Texture.IsPainted) Find(command.Texture, isNeeded: true);
            else
            {
                if (command.Texture != upload?.Texture) command.Texture.ReadAhead();
                isComplete = false;
            }
        while ((OldestIfTooMany(areEffects: false, unseenSceneryBytes) ?? OldestIfTooMany(areEffects: true, UnseenEffectBytes)) is { } unseen) Drop(unseen);
        return isComplete;
    }

    /// <summary>Returns the texture unused for longest if all unused ones together take too much space.</summary>
    Texture? OldestIfTooMany(bool areEffects, long room)
    {
        var (oldest, since, bytes) = ((Texture?)null, now - VisibleSeconds, 0L);
        foreach (var (texture, copy) in uploaded)
        {
            if (texture.AppearsInFights != areEffects || copy.LastUsed >= now - VisibleSeconds) continue;
            bytes += texture.ByteCount;
            if (copy.LastUsed < since) (oldest, since) = (texture, copy.LastUsed);
        }
        return bytes > room ? oldest : null;
    }

    void Drop(Texture texture)
    {
        uploaded.Remove(texture, out var copy);
        var id = copy!.Id;
        Gl.DeleteTextures(1, &id);
        texture.IsHeld = false;
    }
}
