using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Panels;

namespace Game.Shell.Popups;

/// <summary>Shows an explanation while the player holds an element.</summary>
public sealed class InforPopup : SinglePanel<InforPopup>, IFrame
{
    const float SideMargin = 300;   // least distance of its middle from the sides of the screen, in canvas units
    const float TopMargin = 220;   // least distance of its middle from the top of the screen, in canvas units

    public Label messageText = null!;

    bool isShown;

    public override PanelLayer Layer => PanelLayer.Tip;

    /// <param name="id">The text's key.</param>
    /// <param name="source">The element at which the popup appears.</param>
    public void SetUp(string id, Rect source)
    {
        Object.Position = source.Object.Position;
        var half = Canvas.Size * 0.5f;
        var rect = (Rect)Object.Placement!;
        rect.At = new Vector2(
            Math.Clamp(rect.At.X, SideMargin - half.X, half.X - SideMargin),
            Math.Clamp(rect.At.Y, -half.Y, half.Y - TopMargin));
        SetUpText(LocalizationHandler.GetText(id));
    }

    /// <summary>Shows a text at the last position.</summary>
    public void SetUpText(string text)
    {
        messageText.Text = text;
        isShown = true;
        Show();
    }

    public void Frame()
    {
        if (isShown && Devices.Touches.Count == 0) Hide();
    }

    public override void Hide()
    {
        if (!isShown) return;
        isShown = false;
        base.Hide();
    }
}
