using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Asks a question with yes and no. The back key means no. <c>if (await ConfirmPanel.Ask(question)) ...</c></summary>
public sealed class ConfirmPanel : SinglePanel<ConfirmPanel>, IStacks
{
    public Label text = null!;
    public Button yes = null!;

    Action<bool>? onAction;

    /// <summary>Returns the player's answer. Never returns if the scene ends first.</summary>
    /// <param name="isUnexpected">The player may just go on pressing Enter, which then means no.</param>
    public static async Task<bool> Ask(string question, bool isUnexpected = false)
    {
        var answer = new TaskCompletionSource<bool>();
        (await CreateAsync()).SetUp(question, answer.SetResult, isUnexpected);
        return await answer.Task;
    }

    /// <param name="isUnexpected">See <see cref="Ask"/>.</param>
    public void SetUp(string question, Action<bool>? onAction, bool isUnexpected = false)
    {
        yes.IsMain = !isUnexpected;
        text.Text = question;
        this.onAction = onAction;
        Show();
    }

    public void Accept() => Answer(ref onAction, true);
    public void Decline() => Answer(ref onAction, false);
    public override void OnBack() => Decline();
}
