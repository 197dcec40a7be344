using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Asks a question with yes and no. The back key means no. <c>if (await ConfirmPanel.Ask(question)) ...</c></summary>
public sealed class ConfirmPanel : SinglePanel<ConfirmPanel>, IStacks
{
    public Label text = null!;

    Action<bool>? onAction;

    /// <summary>Returns the player's answer. Never returns if the scene ends first.</summary>
    public static async Task<bool> Ask(string question)
    {
        var answer = new TaskCompletionSource<bool>();
        (await CreateAsync()).SetUp(question, answer.SetResult);
        return await answer.Task;
    }

    public void SetUp(string question, Action<bool>? onAction)
    {
        text.Text = question;
        this.onAction = onAction;
        Show();
    }

    public void Accept() => Answer(ref onAction, true);
    public void Decline() => Answer(ref onAction, false);
    public override void OnBack() => Decline();
}
