using System.Collections.Concurrent;
using System.Diagnostics;
using Engine.Drawing;
using Engine.Time;

namespace Desktop.Drawing;

/// <summary>
/// The textures on the graphics card. What was read ahead goes there little by little, everything else when it is first
/// drawn, and again where its pixels changed. Those that are out of sight have little room; what was longest unseen goes
/// first, and is simply sent once more if it comes back.
/// </summary>
sealed unsafe class TextureStore
{
    const double InSight = 1;   // seconds since it was drawn
    const double WaitsForItsUse = 20;   // seconds for what was sent ahead
    const double Moment = 3, LongMoment = 30;   // milliseconds of each picture for what is sent ahead

    sealed class Sent
    {
        public int Id;
        public int Version;
        public double LastUsed;
    }

    /// <summary>
    /// Bytes for places that are out of sight: a card has enough for the one that the player has just left. Where the
    /// processor draws, textures lie in the program's own memory.
    /// </summary>
    readonly long forPlaces = Gl.IsSoftware ? 32 << 20 : 128 << 20;

    const long ForEffects = 64 << 20;   // a fight shows them again and again

    readonly Dictionary<Texture, Sent> sent = [];
    readonly ConcurrentQueue<Texture> readAhead = [];
    Delivery? delivery;
    double now;

    public TextureStore() => Texture.WasReadAhead += readAhead.Enqueue;

    /// <param name="isAwaited">A curtain stays closed until all is there: nobody minds slow pictures.</param>
    public void BeginPicture(bool isAwaited)
    {
        // As things stood in the last picture, however long ago that was.
        while ((OneTooMany(areEffects: false, forPlaces) ?? OneTooMany(areEffects: true, ForEffects)) is { } unseen) Drop(unseen);
        now = Clock.RealNow;
        SendAhead(isAwaited ? LongMoment : Moment);
    }

    /// <summary>The one that was longest unseen, if all of those do not fit.</summary>
    Texture? OneTooMany(bool areEffects, long room)
    {
        var (oldest, since, bytes) = ((Texture?)null, now - InSight, 0L);
        foreach (var (texture, copy) in sent)
        {
            if (texture.MayComeLate != areEffects || copy.LastUsed >= now - InSight) continue;
            bytes += texture.ByteCount;
            if (copy.LastUsed < since) (oldest, since) = (texture, copy.LastUsed);
        }
        return bytes > room ? oldest : null;
    }

    void Drop(Texture texture)
    {
        sent.Remove(texture, out var copy);
        var id = copy!.Id;
        Gl.DeleteTextures(1, &id);
        texture.IsHeld = false;
    }

    void SendAhead(double milliseconds)
    {
        for (var start = Stopwatch.GetTimestamp(); Stopwatch.GetElapsedTime(start).TotalMilliseconds < milliseconds;)
            if (delivery is { IsDone: false }) delivery.SendPiece();
            else if (delivery != null) Finish(delivery).LastUsed = now + WaitsForItsUse;
            else if (!readAhead.TryDequeue(out var next)) return;
            else if (!next.IsHeld && next.IsAtHand) delivery = new Delivery(next);
    }

    Sent Finish(Delivery last)
    {
        while (!last.IsDone) last.SendPiece();
        last.Dispose();
        if (last == delivery) delivery = null;
        return sent[last.Texture] = new Sent { Id = last.Id, Version = last.Texture.Version };
    }

    /// <summary>The card's number of a texture, its pixels up to date; null for one that may come late and is not here yet.</summary>
    public int? Find(Texture texture, bool isNeeded)
    {
        if (!sent.TryGetValue(texture, out var copy))
        {
            if (texture.MayComeLate && !isNeeded)
            {
                texture.ReadAhead();
                return null;
            }
            copy = Finish(delivery?.Texture == texture ? delivery : new Delivery(texture));
        }
        else if (copy.Version != texture.Version)
        {
            Delivery.SendChangedRows(texture, copy.Id);
            copy.Version = texture.Version;
        }
        copy.LastUsed = now;
        return copy.Id;
    }

    /// <summary>
    /// These may be seen soon: they stand behind a curtain, below a popup or beside the window. Answers whether all are
    /// there; what is missing will be.
    /// </summary>
    public bool Expect(ReadOnlySpan<DrawCommand> commands)
    {
        var isComplete = true;
        foreach (ref readonly var command in commands)
            if (sent.TryGetValue(command.Texture, out var copy)) copy.LastUsed = now;
            else if (command.Texture.IsPainted) Find(command.Texture, isNeeded: true);
            else
            {
                command.Texture.ReadAhead();
                isComplete = false;
            }
        return isComplete;
    }
}
