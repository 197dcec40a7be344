namespace Game.Core.Services;

/// <summary>Starts a service for friends and sharing, if the program has set one.</summary>
public static class SocialSDK
{
    static bool isStarted;

    public static Action? Service { get; set; }

    public static void Init()
    {
        if (isStarted || Service is null) return;
        isStarted = true;
        Service();
    }
}
