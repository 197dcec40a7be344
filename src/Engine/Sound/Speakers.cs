namespace Engine.Sound;

/// <summary>The game's sound device; silent until the program sets one.</summary>
public static class Speakers
{
    public static ISpeakers Current { get; set; } = new SilentSpeakers();
}
