using Engine;
using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Says that the game cannot continue. The player can try again or close it.</summary>
public sealed class TroublePanel : SinglePanel<TroublePanel>
{
    public Label messageText = null!;   // the problem
    public Label reasonText = null!;   // the system's error message, in small letters

    TaskCompletionSource? answer;

    public override PanelLayer Layer => PanelLayer.Trouble;

    /// <summary>Shows a problem, and returns when the player wants to try again.</summary>
    public static async Task AskToRetry(string message, string reason)
    {
        var panel = await CreateAsync();
        panel.messageText.Text = message;
        panel.reasonText.Text = reason;
        panel.answer = new TaskCompletionSource();
        panel.Show();
        await panel.answer.Task;
    }

    public void Retry()
    {
        Close();
        answer?.TrySetResult();
    }

    public void Quit() => World.Current.Quit();
}
