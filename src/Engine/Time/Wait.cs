namespace Engine.Time;

/// <summary>What a routine yields: until when it sleeps. Even a wait of 0 seconds ends in a later frame.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Step, Seconds, RealSeconds, Until }

    internal Kind What { get; private init; }
    internal float Amount { get; private init; }
    internal Func<bool>? Condition { get; private init; }

    public static Wait Frame => default;
    public static Wait Step => new() { What = Kind.Step };

    /// <summary>Game time: stands still while the game does.</summary>
    public static Wait Seconds(float seconds) => new() { What = Kind.Seconds, Amount = seconds };

    public static Wait RealSeconds(float seconds) => new() { What = Kind.RealSeconds, Amount = seconds };

    /// <summary>Tested once per frame, for as long as it takes.</summary>
    public static Wait Until(Func<bool> condition) => new() { What = Kind.Until, Condition = condition };

    public static Wait For(Routine routine) => Until(() => !routine.IsRunning);
}
