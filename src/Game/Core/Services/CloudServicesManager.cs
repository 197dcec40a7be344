using Engine;
using Engine.Time;

namespace Game.Core.Services;

/// <summary>Whether the outside services can be used, and if not, why. Other also counts as usable.</summary>
public enum DependencyStatus { Available, Disabled, Invalid, Missing, Permission, UpdateRequired, Updating, Other }

/// <summary>
/// Checks once whether outside services can be used. Remote settings and reported events wait for the result. The
/// default services, which never leave the machine, are ready at once.
/// </summary>
public static class CloudServicesManager
{
    const double TimeoutSeconds = 5;   // then the game starts without the services

    static Func<Task<DependencyStatus>> check = AlwaysAvailable;
    static Task<bool>? start;   // the running or finished check; null before the first

    /// <summary>The check that <see cref="Init"/> runs. Setting it lets the next call check again.</summary>
    public static Func<Task<DependencyStatus>> Check
    {
        set => (check, start, isReady) = (value, null, false);
    }

    /// <summary>The result of the last check; Other before the first.</summary>
    public static DependencyStatus dependencyStatus { get; private set; } = DependencyStatus.Other;

    /// <summary>The check has shown that outside services can be used.</summary>
    public static bool isReady { get; private set; }

    /// <summary>Raised as soon as outside services can be used. Services can start then.</summary>
    public static event Action? onInit;

    /// <summary>The default check, for services that never leave the machine.</summary>
    public static Task<DependencyStatus> AlwaysAvailable() => Task.FromResult(DependencyStatus.Available);

    /// <summary>Returns whether services can be used. The first call checks it, for at most 5 seconds.</summary>
    public static Task<bool> Init() => start ??= RunCheck();

    /// <summary>Runs the check. Returns whether services can be used; errors and a timeout count as no.</summary>
    static async Task<bool> RunCheck()
    {
        try
        {
            var checking = check();
            var deadline = Clock.RealNow + TimeoutSeconds;
            if (!checking.IsCompleted) await Tasks.Until(() => checking.IsCompleted || Clock.RealNow >= deadline);
            if (!checking.IsCompleted) throw new TimeoutException("no answer");
            dependencyStatus = await checking;
            isReady = dependencyStatus is DependencyStatus.Available or DependencyStatus.Other;
            if (isReady) onInit?.Invoke();
            else Log.Error($"outside services cannot be used: {dependencyStatus}");
        }
        catch (Exception error) { Log.Error(error, "starting the outside services"); }
        return isReady;
    }
}
