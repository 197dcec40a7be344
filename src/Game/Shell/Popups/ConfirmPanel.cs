using Engine.Interface;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>A question with yes and no; the back key says no.</summary>
public sealed class ConfirmPanel : SinglePanel<ConfirmPanel>
{
    public Label text = null!;

    Action<bool>? onAction;

    public void SetUp(string question, Action<bool>? onAction)
    {
        text.Text = question;
        this.onAction = onAction;
        Show();
    }

    public void Accept() => Answer(true);
    public void Decline() => Answer(false);
    public override void OnBack() => Decline();

    /// <summary>Counts once: a second tap while it fades must not buy twice.</summary>
    void Answer(bool yes)
    {
        var call = onAction;
        onAction = null;
        call?.Invoke(yes);
        Close();
    }
}
