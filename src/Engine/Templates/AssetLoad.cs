using System.Runtime.CompilerServices;
using Engine.Time;

namespace Engine.Templates;

/// <summary>A load that is under way or done. It never ends inside the call that started it, and may be awaited any number of times.</summary>
public sealed class AssetLoad<T> where T : class
{
    readonly TaskCompletionSource<T> end = new();
    readonly Action<T>? onRelease;

    internal AssetLoad(Func<T> load, Action<T>? onRelease = null)
    {
        this.onRelease = onRelease;
        Finish(load).Forget();
    }

    async Task Finish(Func<T> load)
    {
        await Tasks.NextFrame();
        if (!IsValid) { end.SetCanceled(); return; }
        try { Result = load(); }
        catch (Exception error)
        {
            Error = error;
            IsDone = true;
            end.SetException(error);
            return;
        }
        IsDone = true;
        end.SetResult(Result);
    }

    /// <summary>Not released yet.</summary>
    public bool IsValid { get; private set; } = true;
    public bool IsDone { get; private set; }
    public T? Result { get; private set; }
    public Exception? Error { get; private set; }

    public TaskAwaiter<T> GetAwaiter() => end.Task.GetAwaiter();

    /// <summary>Calls back with the result; a failed load is logged and does not call.</summary>
    public async void Then(Action<T> call)
    {
        try { call(await end.Task); }
        catch (OperationCanceledException) { }
        catch (Exception error) { Log.Error(error, "load"); }
    }

    /// <summary>Gives the asset back; a created copy is destroyed. Releasing twice does nothing.</summary>
    public void Release()
    {
        if (!IsValid) return;
        IsValid = false;
        if (Result is { } result) onRelease?.Invoke(result);
    }
}
