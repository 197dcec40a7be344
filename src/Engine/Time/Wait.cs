namespace Engine.Time;

/// <summary>What a routine yields: how long it waits. Even a wait of 0 seconds ends in a later frame.</summary>
public readonly struct Wait
{
    internal enum Kind : byte { Frame, Step, Seconds, RealSeconds, Until }

    internal Kind What { get; private init; }
    internal float Amount { get; private init; }
    internal Func<bool>? Condition { get; private init; }

    public static Wait Frame => default;
    public static Wait Step => new() { What = Kind.Step };

    /// <summary>Waits in game time, which stops while the game is paused.</summary>
    public static Wait Seconds(float seconds) => new() { What = Kind.Seconds, Amount = seconds };

    public static Wait RealSeconds(float seconds) => new() { What = Kind.RealSeconds, Amount = seconds };

    /// <summary>Waits until the condition is true. Tests it once per frame, without a time limit.</summary>
    public static Wait Until(Func<bool> condition) => new() { What = Kind.Until, Condition = condition };

    public static Wait For(Routine routine) => Until(() => !routine.IsRunning);
}
