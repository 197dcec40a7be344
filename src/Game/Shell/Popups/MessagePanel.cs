using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>A message that the player has to close.</summary>
public sealed class MessagePanel : SinglePanel<MessagePanel>, IStacks
{
    public Label messageText = null!;

    /// <summary>Returns when the player has closed the message.</summary>
    public static async Task Say(string message)
    {
        var read = new TaskCompletionSource();
        (await CreateAsync()).SetUp(message, read.SetResult);
        await read.Task;
    }

    /// <param name="onDone">Called after the message has been closed.</param>
    public void SetUp(string message, Action? onDone = null)
    {
        messageText.Text = message;
        WhenClosed(onDone);
        Show();
    }
}
