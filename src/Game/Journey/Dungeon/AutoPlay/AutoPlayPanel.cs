using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Shell.Panels;

namespace Game.Journey.Dungeon.AutoPlay;

/// <summary>
/// Asks whether auto-play may begin. The caller pauses the fight meanwhile, and counts the use. The back key means no.
/// </summary>
public sealed class AutoPlayPanel : SinglePanel<AutoPlayPanel>, IFrame
{
    const float DegreesPerSecond = 90;   // of the turning sign

    public Label left = null!;   // how many uses are left today
    public Label switchLeft = null!;   // how many uses are left today, on a bright copy of the auto-play switch
    public GameObject sign = null!;   // the icon of auto-play, which turns

    Action<bool>? onAction;

    /// <param name="onAction">Called with the answer.</param>
    public void SetUp(Action<bool> onAction)
    {
        this.onAction = onAction;
        Show();
    }

    public override void Refresh() => left.Text = switchLeft.Text = AutoUses.LeftToday;

    /// <summary>Turns the sign a little in every frame.</summary>
    public void Frame() => sign.Rotation -= DegreesPerSecond * Clock.RealFrameSeconds;

    public void Accept() => Answer(ref onAction, true);
    public void Decline() => Answer(ref onAction, false);
    public override void OnBack() => Decline();
}
