using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Popups;

/// <summary>
/// Shows what a character says, letter by letter. A press completes the line, the next press goes on to the following one.
/// </summary>
public sealed class DialogBox : SinglePanel<DialogBox>, IFrame
{
    const float SecondsBeforeLine = 0.5f, SecondsPerLetter = 0.04f;
    const float SecondsAfterLine = 0.1f;   // for which a complete line stays at least
    const string NoSpeaker = "none";   // in place of a speaker's animation: hides the frame
    const string OldMan = "old-man", OtherSpeaker = "somebody";   // names of figures below speakers

    /// <summary>Raised when a line begins, with its text key.</summary>
    public static event Action<string>? onLine;

    public Label dialogText = null!;
    public GameObject nextObj = null!;   // visible while the dialog waits for a press after a complete line
    public KeyCap nextKey = null!;

    /// <summary>The frame with the speaker.</summary>
    public GameObject avatarObj = null!;

    /// <summary>The parent of the figures of all known speakers, which are found by name.</summary>
    public GameObject speakers = null!;

    /// <summary>The figure for all other speakers. The name of an animation chooses the speaker.</summary>
    public SkeletonGraphic avatarAnim = null!;

    /// <summary>The last press on the dialog in window pixels; null if it was a key.</summary>
    public Vector2? PressedAt { get; private set; }

    string avatar = "";   // the animation of another speaker, NoSpeaker, or empty
    string lineKey = "";   // the text key of the current line
    Routine speech;
    bool isNext;   // the player has pressed to complete the line, or to go on

    /// <summary>Starts a dialog. Calls back when it is over.</summary>
    /// <param name="messages">Text keys, one per line. "rovo:Tut/Attack1" is spoken by Rovo; lines without a name by the old man.</param>
    /// <param name="avatar">The animation of another speaker, or "none" for no speaker.</param>
    public void SetUp(IReadOnlyList<string> messages, Action? onDone = null, string avatar = "")
    {
        this.avatar = avatar;
        WhenClosed(onDone);
        Show();
        speech.Stop();
        speech = StartRoutine(ShowLines(messages));
    }

    /// <summary>
    /// Shows the speaker. Lines without a name belong to <see cref="avatar"/>, or to the old man if there is none.
    /// </summary>
    void ShowSpeaker(string? name)
    {
        name ??= avatar == "" ? OldMan : OtherSpeaker;
        var isOther = name == OtherSpeaker;
        avatarObj.Shown = !isOther || avatar != NoSpeaker;
        foreach (var speaker in speakers.Children) speaker.Shown = speaker.Name == name;
        if (isOther && avatarObj.Shown) avatarAnim.Animation.Set(avatar, loop: true);
    }

    IEnumerator<Wait> ShowLines(IReadOnlyList<string> messages)
    {
        foreach (var message in messages)
        {
            var (speaker, key) = message.Split(':') is [var name, var text] ? (name, text) : (null, message);
            ShowSpeaker(speaker);
            nextObj.Hide();
            isNext = false;
            dialogText.Text = lineKey = "";
            yield return Wait.Seconds(SecondsBeforeLine);

            onLine?.Invoke(key);
            lineKey = key;
            Refresh();
            for (var shown = 1; shown <= dialogText.Length; shown++)
            {
                dialogText.ShownLetters = shown;
                SoundManager.Play("DialogBox.showSFX");
                if (isNext) break;
                if (dialogText.Text[shown - 1] != ' ') yield return Wait.Seconds(SecondsPerLetter);
            }
            dialogText.ShownLetters = int.MaxValue;

            nextObj.Show();
            isNext = false;
            yield return Wait.RealSeconds(SecondsAfterLine);
            while (!isNext) yield return Wait.Frame;
        }
        Close();
    }

    public override void Refresh() => dialogText.Text = lineKey == "" ? "" : LocalizationHandler.GetText(lineKey);

    /// <summary>
    /// Keys and pad buttons continue the dialog. Controls of the hunters count only when the line is complete: players may
    /// still be attacking.
    /// </summary>
    public void Frame()
    {
        nextKey.Show(ControlAction.Jump, Devices.LastUsed);
        var isChosen = Devices.WentDown(Key.Enter) || Devices.WentDown(Key.Space) || Devices.WentDown(PadButton.FaceDown);
        var isLineComplete = nextObj.Shown;
        if (isChosen || isLineComplete && Controls.HunterActions.Exists(static control => control.WentDown)) Next();
    }

    /// <summary>Called by a press. Completes the current line, or goes on if it is complete.</summary>
    public void Next()
    {
        isNext = true;
        PressedAt = Devices.Touches.Count > 0 ? Devices.Touches[^1].Position : null;
    }

    /// <summary>
    /// Called when a press ends. If the dialog has not yet gone on to the next line by then, it stays at the current one.
    /// </summary>
    public void OnRelease() => isNext &= dialogText.ShownLetters != int.MaxValue;
}
