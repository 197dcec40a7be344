using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Something that the player must have read.</summary>
public sealed class MessagePanel : SinglePanel<MessagePanel>
{
    public Label messageText = null!;

    Action? onDone;

    /// <param name="onDone">Called after the message has been closed.</param>
    public void SetUp(string message, Action? onDone = null)
    {
        messageText.Text = message;
        this.onDone = onDone;
        Show();
    }

    public override void Deactive()
    {
        base.Deactive();
        var call = onDone;
        onDone = null;
        call?.Invoke();
    }
}
