using Engine;
using Engine.Time;

namespace Game.Core.Data.Saves;

/// <summary>Combines all requests of a frame into one write: a single reward already causes several.</summary>
sealed class SaveQueue(FullSavePackage save)
{
    Action<int>? waitingCallbacks;

    /// <summary>Writes the save in the next frame, then calls back with 0, or with -1 if writing failed.</summary>
    public void Request(Action<int> onSaved)
    {
        var isFirst = waitingCallbacks == null;
        waitingCallbacks += onSaved;
        if (isFirst) WriteInNextFrame().Forget();
    }

    async Task WriteInNextFrame()
    {
        await Tasks.NextFrame();
        var callbacks = waitingCallbacks!;
        waitingCallbacks = null;

        var isWritten = false;
        try
        {
            save.UpdateTicks();
            isWritten = await SaveUtility.Instance.SaveInBackground(save);
        }
        catch (Exception error) { Log.Error(error, "saving"); }

        SaveStatus.ReportWrite(isWritten);
        callbacks(isWritten ? 0 : -1);
    }
}
