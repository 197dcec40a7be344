using Engine;
using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>The game cannot go on by itself: the player tries again or leaves.</summary>
public sealed class TroublePanel : SinglePanel<TroublePanel>
{
    /// <summary>What is wrong, and in small letters what the machine says of it.</summary>
    public Label messageText = null!, reasonText = null!;

    TaskCompletionSource? answer;

    public override PanelLayer Layer => PanelLayer.Trouble;

    /// <summary>Ends when the player wants to try again.</summary>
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
