using Engine;
using Engine.Time;

namespace Game.Core.Data.Saves;

/// <summary>Gathers the requests of one frame into one write, since a reward alone asks several times.</summary>
sealed class SaveQueue(FullSavePackage save)
{
    Action<int>? waiting;

    public void Ask(Action<int> onSaved)
    {
        var isFirst = waiting == null;
        waiting += onSaved;
        if (isFirst) Write().Forget();
    }

    async Task Write()
    {
        await Tasks.NextFrame();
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
