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

/// <summary>Somebody speaks, letter by letter. A press completes the line, the next one turns to the line after it.</summary>
public sealed class DialogBox : SinglePanel<DialogBox>, IFrame
{
    const float BeforeLine = 0.5f, PerLetter = 0.04f, AfterLine = 0.1f;
    const string Nobody = "none", Host = "old-man", Somebody = "somebody";

    /// <summary>Somebody begins to speak the line with this text key.</summary>
    public static event Action<string>? onLine;

    public Label dialogText = null!;
    public GameObject nextObj = null!;
    public KeyCap nextKey = null!;

    /// <summary>The window in which the speaker is seen; and a figure for each of them, by name.</summary>
    public GameObject avatarObj = null!, speakers = null!;

    /// <summary>Stands for everybody else: an animation's name says who it is.</summary>
    public SkeletonGraphic avatarAnim = null!;

    /// <summary>Where the last press on the dialog was, in window pixels; null if a key turned the page.</summary>
    public Vector2? PressedAt { get; private set; }

    string avatar = "", line = "";
    Routine talk;
    bool isNext;

    /// <param name="messages">Text keys, one for each line; "rovo:Tut/Attack1" is spoken by Rovo, others by the old man.</param>
    /// <param name="avatar">An animation of somebody else who speaks, "none" for nobody.</param>
    public void SetUp(IReadOnlyList<string> messages, Action? onDone = null, string avatar = "")
    {
        this.avatar = avatar;
        WhenClosed(onDone);
        Show();
        talk.Stop();
        talk = StartRoutine(Talk(messages));
    }

    /// <summary>A line without a speaker's name belongs to whoever the dialog is with.</summary>
    void ShowSpeaker(string? name)
    {
        name ??= avatar == "" ? Host : Somebody;
        avatarObj.Shown = name != Somebody || avatar != Nobody;
        foreach (var speaker in speakers.Children) speaker.Shown = speaker.Name == name;
        if (name == Somebody && avatar != Nobody) avatarAnim.Animation.Set(avatar, loop: true);
    }

    IEnumerator<Wait> Talk(IReadOnlyList<string> messages)
    {
        foreach (var message in messages)
        {
            var (speaker, key) = message.Split(':') is [var name, var text] ? (name, text) : (null, message);
            ShowSpeaker(speaker);
            nextObj.Hide();
            isNext = false;
            dialogText.Text = line = "";
            yield return Wait.Seconds(BeforeLine);

            onLine?.Invoke(key);
            line = key;
            Refresh();
            for (var shown = 1; shown <= dialogText.Length; shown++)
            {
                dialogText.ShownLetters = shown;
                SoundManager.Play("DialogBox.showSFX");
                if (isNext) break;
                if (dialogText.Text[shown - 1] != ' ') yield return Wait.Seconds(PerLetter);
            }
            dialogText.ShownLetters = int.MaxValue;

            nextObj.Show();
            isNext = false;
            yield return Wait.RealSeconds(AfterLine);
            while (!isNext) yield return Wait.Frame;
        }
        Close();
    }

    public override void Refresh() => dialogText.Text = line == "" ? "" : LocalizationHandler.GetText(line);

    /// <summary>Keys and pad turn pages too. Whoever still strikes or does at once what is asked turns only what can be read whole.</summary>
    public void Frame()
    {
        nextKey.Show(ControlAction.Jump, Devices.LastUsed);
        if (Devices.WentDown(Key.Enter) || Devices.WentDown(Key.Space) || Devices.WentDown(PadButton.FaceDown)
            || nextObj.Shown && Controls.Moves.Exists(static control => control.WentDown)) Next();
    }

    public void Next()
    {
        isNext = true;
        PressedAt = Devices.Touches.Count > 0 ? Devices.Touches[^1].Position : null;
    }

    /// <summary>However short a tap was, it completes the line that is being written. Between two lines it is over with the finger.</summary>
    public void OnRelease() => isNext &= dialogText.ShownLetters != int.MaxValue;
}
