using Engine;
using Engine.Time;

namespace Game.Core.Services;

/// <summary>How far what the outside services need is there.</summary>
public enum DependencyStatus { Available, Disabled, Invalid, Missing, Permission, UpdateRequired, Updating, Other }

/// <summary>
/// The one start of everything outside the game: remote settings, reports of events and crashes, and whatever services
/// are put in their places wait for it. The game's own ones, which never leave the machine, are ready at once.
/// </summary>
public static class CloudServicesManager
{
    const double Patience = 5;   // seconds; the game starts without them then

    static Func<Task<DependencyStatus>> check = Local;
    static Task<bool>? start;

    /// <summary>Finds out whether services can be used. Another one starts them anew.</summary>
    public static Func<Task<DependencyStatus>> Check
    {
        set => (check, start, isReady) = (value, null, false);
    }

    public static DependencyStatus dependencyStatus { get; private set; } = DependencyStatus.Other;
    public static bool isReady { get; private set; }

    /// <summary>Raised once, when services can be used: for those that nobody starts by hand.</summary>
    public static event Action? onInit;

    public static Task<DependencyStatus> Local() => Task.FromResult(DependencyStatus.Available);

    /// <summary>Starts them with the first call. Answers whether they can be used.</summary>
    public static Task<bool> Init() => start ??= Begin();

    static async Task<bool> Begin()
    {
        try
        {
            var asked = check();
            var until = Clock.RealNow + Patience;
            if (!asked.IsCompleted) await Tasks.Until(() => asked.IsCompleted || Clock.RealNow >= until);
            if (!asked.IsCompleted) throw new TimeoutException("no answer");
            dependencyStatus = await asked;
            isReady = dependencyStatus is DependencyStatus.Available or DependencyStatus.Other;
            if (isReady) onInit?.Invoke();
            else Log.Error($"outside services cannot be used: {dependencyStatus}");
        }
        catch (Exception error) { Log.Error(error, "starting the outside services"); }
        return isReady;
    }
}
