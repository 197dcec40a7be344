/*
 * Merges save requests: the first Ask starts Write, which waits for the next frame, while later
 * ones only add their callback to the shared delegate.
 */
using Engine;
using Engine.Time;

namespace Game.Data.Saves;

/// <summary>Gathers the requests of one frame into one write, since a reward alone asks several times.</summary>
static class SaveQueue
{
    static Action<int>? waiting;

    public static void Ask(FullSavePackage save, Action<int> onSaved)
    {
        var isFirst = waiting == null;
        waiting += onSaved;
        if (isFirst) Write(save).Forget();
    }

    static async Task Write(FullSavePackage save)
    {
        await Tasks.NextFrame();
        // Taken and cleared before the save is awaited, so that a request during the write starts
        // another one.
        var answered = waiting!;
        waiting = null;

        var isWritten = false;
        try
        {
            save.UpdateTicks();
            isWritten = await SaveUtility.Instance.SaveInBackground(save);
        }
        catch (Exception error) { Log.Error(error, "saving"); }

        SaveStatus.Wrote(isWritten);
        answered(isWritten ? 0 : -1);
    }
}
