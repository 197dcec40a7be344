namespace Engine.Input;

/// <summary>
/// The state of keys or buttons. Each changes at most once per frame: a press and a release that come together are
/// spread over two frames, so that no tap is lost.
/// </summary>
sealed class Switches(int count)
{
    readonly bool[] down = new bool[count];
    readonly bool[] changed = new bool[count];
    readonly List<(int Number, bool Down)> coming = [];

    /// <summary>True if anything was pressed, released or held in this frame.</summary>
    public bool Active { get; private set; }

    /// <summary>Frames since anything was pressed or released.</summary>
    public int StillFor { get; private set; }

    public bool IsDown(int number) => down[number];
    public bool WentDown(int number) => changed[number] && down[number];
    public bool WentUp(int number) => changed[number] && !down[number];

    public void Feed(int number, bool goesDown) => coming.Add((number, goesDown));

    public void BeginFrame()
    {
        Array.Clear(changed);
        var later = 0;
        for (var i = 0; i < coming.Count; i++)
        {
            var (number, goesDown) = coming[i];
            if (changed[number]) coming[later++] = coming[i];
            else if (down[number] != goesDown) (down[number], changed[number]) = (goesDown, true);
        }
        coming.RemoveRange(later, coming.Count - later);
        StillFor = Array.IndexOf(changed, true) >= 0 ? 0 : StillFor + 1;
        Active = StillFor == 0 || Array.IndexOf(down, true) >= 0;
    }

    /// <summary>Releases everything that is held, and drops input that was not applied yet.</summary>
    public void ReleaseAll()
    {
        coming.Clear();
        for (var i = 0; i < down.Length; i++)
            if (down[i]) coming.Add((i, false));
    }

    public void Clear()
    {
        coming.Clear();
        Array.Clear(down);
        Array.Clear(changed);
        Active = false;
    }
}
