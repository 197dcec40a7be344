using System.Numerics;
using Engine.Interface;
using Engine.Time;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Hud;

/// <summary>Counts down from 3 to 0 before defeated hunters get up again.</summary>
public sealed class ReviveCountDownPanel : SinglePanel<ReviveCountDownPanel>
{
    /// <summary>Seconds from the first number until the panel closes.</summary>
    internal const int Seconds = FirstNumber + 1;

    const int FirstNumber = 3;

    public Label text = null!;

    int nextNumber = FirstNumber;

    /// <summary>Whether the countdown is running.</summary>
    public static bool IsCounting => Instance is { Object.Shown: true };

    public override PanelLayer Layer => PanelLayer.Banner;

    /// <summary>Starts the countdown anew. It is only shown: the caller revives the hunters.</summary>
    public void SetUp()
    {
        CancelCall(Count);
        nextNumber = FirstNumber;
        Show();
        Count();
    }

    /// <summary>Shows the next number, and repeats that every second. Closes the panel after 0.</summary>
    public void Count()
    {
        if (nextNumber < 0)
        {
            Close();
            return;
        }
        text.Text = nextNumber.ToString();
        SoundManager.Play("ReviveCountDownPanel.clip");
        nextNumber--;
        StopRoutines(nameof(ShrinkNumber));
        StartRoutine(ShrinkNumber(), nameof(ShrinkNumber));
        CallLater(Count, 1);
    }

    /// <summary>Shrinks a new number quickly to its normal size.</summary>
    IEnumerator<Wait> ShrinkNumber()
    {
        for (var size = 1.5f; size > 1.01f; size += (1 - size) * 0.25f)
        {
            text.Object.Scale = new Vector2(size);
            yield return Wait.Frame;
        }
        text.Object.Scale = Vector2.One;
    }

    protected override void OnDisabled()
    {
        CancelCall(Count);
        base.OnDisabled();
    }
}
