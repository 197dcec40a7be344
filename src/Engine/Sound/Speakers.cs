namespace Engine.Sound;

/// <summary>The device that plays for this game; silence until the program brings one.</summary>
public static class Speakers
{
    public static ISpeakers Current { get; set; } = new SilentSpeakers();
}
