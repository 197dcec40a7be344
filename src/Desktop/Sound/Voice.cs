namespace Desktop.Sound;

/// <summary>One sound that plays. It stands still while it is paused itself or all are held.</summary>
abstract class Voice : IDisposable
{
    float volume = 1;
    bool paused, held;

    public float Volume
    {
        get => volume;
        set => SendVolume(volume = Math.Clamp(value, 0, 1));
    }

    public bool Paused
    {
        get => paused;
        set
        {
            var stood = Stands;
            paused = value;
            if (Stands != stood) SendStanding();
        }
    }

    public bool Held
    {
        set
        {
            var stood = Stands;
            held = value;
            if (Stands != stood) SendStanding();
        }
    }

    protected bool Stands => paused || held;

    public abstract bool HasEnded { get; }
    public abstract float Position { get; }
    public virtual void Seek(float seconds) { }
    public virtual void Update() { }

    protected abstract void SendVolume(float volume);
    protected abstract void SendStanding();
    public abstract void Dispose();
}
