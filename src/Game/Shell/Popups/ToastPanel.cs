using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>A short message that closes by itself: <c>QuickMessagePopup.Say("...")</c>, in any scene.</summary>
public abstract class ToastPanel<T> : SinglePanel<T>, IFrame where T : ToastPanel<T>
{
    const float VisibleSeconds = 1.2f;   // for a short message
    const float SecondsPerLetter = 0.045f;   // more for each letter beyond ShortLength
    const int ShortLength = 35;   // letters

    double closesAt;   // in real time: paused games show messages, too

    public Label messageText = null!;

    public sealed override PanelLayer Layer => PanelLayer.Toast;

    public static void Say(string message) => Create(toast => toast.SetUp(message));

    /// <summary>Shows a message. It replaces one that is still open.</summary>
    public void SetUp(string message)
    {
        messageText.Text = message;
        if (!IsOpen) Show();
        closesAt = Clock.RealNow + VisibleSeconds + SecondsPerLetter * Math.Max(0, message.Length - ShortLength);
    }

    public void Frame()
    {
        if (Clock.RealNow >= closesAt) Close();
    }

    /// <summary>Fades out without a sound.</summary>
    public override void Hide() => Get<PanelFadeAnimation>()!.Close(Deactive);
}

/// <summary>Says anything that the player need not confirm.</summary>
public sealed class QuickMessagePopup : ToastPanel<QuickMessagePopup>;

/// <summary>Says what a locked feature requires.</summary>
public sealed class LockMessagePopUp : ToastPanel<LockMessagePopUp>;
