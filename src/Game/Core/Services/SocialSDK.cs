namespace Game.Core.Services;

/// <summary>Starts a service for friends and sharing, if the program has set one.</summary>
public static class SocialSDK
{
    static bool isStarted;

    /// <summary>Starts the service. Set by the program.</summary>
    public static Action? Service { get; set; }

    /// <summary>Starts the service, if there is one. Further calls do nothing.</summary>
    public static void Init()
    {
        if (isStarted || Service is null) return;
        isStarted = true;
        Service();
    }
}
