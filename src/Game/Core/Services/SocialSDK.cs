namespace Game.Core.Services;

/// <summary>Friends and sharing, where somebody puts in a service for it. It starts once, when outside services can be used.</summary>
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
