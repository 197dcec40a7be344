using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Data.Localization;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Shell.Popups;

/// <summary>Somebody speaks, letter by letter. A press completes the line, the next one turns to the line after it.</summary>
public sealed class DialogBox : SinglePanel<DialogBox>
{
    const float BeforeLine = 0.5f, PerLetter = 0.04f, AfterLine = 0.1f;
    const string Nobody = "none";

    public Label dialogText = null!;
    public GameObject nextObj = null!;

    /// <summary>The plain picture of the speaker, and the animated one.</summary>
    public GameObject? avatarObj;
    public SkeletonGraphic? avatarAnim;

    public string showSFX = "";

    Action? onDone;
    Routine? talk;
    bool isNext;

    /// <param name="messages">Text keys, one for each line.</param>
    /// <param name="avatar">An animation of the speaker, "none" for nobody, nothing for the plain picture.</param>
    public void SetUp(IReadOnlyList<string> messages, Action? onDone = null, string avatar = "")
    {
        ShowSpeaker(avatar);
        this.onDone = onDone;
        Show();
        talk?.Stop();
        talk = StartRoutine(Talk(messages));
    }

    void ShowSpeaker(string avatar)
    {
        var isAnimated = avatar is not ("" or Nobody);
        if (avatarObj != null) avatarObj.Shown = avatar == "";
        if (avatarAnim == null) return;
        avatarAnim.Object.Shown = isAnimated;
        if (isAnimated) avatarAnim.Animation.Set(avatar, loop: true);
    }

    IEnumerator<Wait> Talk(IReadOnlyList<string> messages)
    {
        foreach (var key in messages)
        {
            nextObj.Hide();
            isNext = false;
            dialogText.Text = "";
            yield return Wait.Seconds(BeforeLine);

            var line = LocalizationHandler.GetText(key);
            for (var end = 1; end <= line.Length; end++)
            {
                if (end < line.Length && char.IsLowSurrogate(line[end])) continue;
                dialogText.Text = line[..end];
                SoundManager.Instance?.PlaySFX(showSFX, 1);
                if (isNext) break;
                if (line[end - 1] != ' ') yield return Wait.Seconds(PerLetter);
            }
            dialogText.Text = line;

            nextObj.Show();
            isNext = false;
            yield return Wait.RealSeconds(AfterLine);
            while (!isNext) yield return Wait.Frame;
        }
        Close();
    }

    public void Next() => isNext = true;
    public void OnRelease() => isNext = false;

    public override void Deactive()
    {
        var call = onDone;
        onDone = null;
        call?.Invoke();
        base.Deactive();
    }
}
