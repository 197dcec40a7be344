using Engine.Interface;
using Engine.Objects;
using Engine.Time;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>The cooldown of a control on the screen: a ring that shrinks until the control is ready.</summary>
public sealed class ColdDownProgress : Component, IFrame
{
    public Image? progressImg;   // the ring

    /// <summary>Shown during the cooldown. It contains the ring.</summary>
    public GameObject? look;

    /// <summary>The seconds left.</summary>
    public Label? timerTmp;

    /// <summary>Whether no cooldown is running.</summary>
    public bool isReady { get; private set; } = true;

    double readyAt;   // game time at which the cooldown ends
    float seconds;   // length of the whole cooldown
    Action? onDone;

    /// <summary>Ends a running cooldown without calling back.</summary>
    public void SetUp()
    {
        onDone = null;
        ShowReady();
    }

    /// <summary>Starts a cooldown and calls back at its end. Does nothing while this object is hidden.</summary>
    public void CoolDown(float seconds, Action? onDone)
    {
        if (Object is not { IsActive: true }) return;

        (this.seconds, this.onDone, readyAt, isReady) = (seconds, onDone, Clock.Now + seconds - 1e-6, false);
        if (look is not null) look.Shown = true;
        Frame();
    }

    public void Frame()
    {
        if (isReady) return;
        var left = (float)(readyAt - Clock.Now);
        if (left > 0)
        {
            if (progressImg is not null) progressImg.Fill = left / seconds;
            ShowSeconds(left);
            return;
        }
        ShowReady();
        var done = onDone;
        onDone = null;
        done?.Invoke();
    }

    /// <summary>Shows the seconds left, cut off after one decimal: 2.37 reads "2.3s", and 2 reads "2s".</summary>
    void ShowSeconds(float left)
    {
        if (timerTmp is null) return;
        Span<char> text = stackalloc char[16];
        var tenths = (int)(left * 10 + 0.0001f);
        var length = 0;
        (tenths / 10).TryFormat(text, out length);
        if (tenths % 10 != 0)
        {
            text[length++] = '.';
            text[length++] = (char)('0' + tenths % 10);
        }
        text[length++] = 's';
        timerTmp.SetText(text[..length]);
    }

    void ShowReady()
    {
        isReady = true;
        timerTmp?.SetText("");
        if (progressImg is not null) progressImg.Fill = 0;
        if (look is not null) look.Shown = false;
    }
}
