using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;

namespace Game.Shell.Kit;

/// <summary>Shows whether a tab is open, and whether something waits there.</summary>
public sealed class TabButton : Component, ILook
{
    static readonly Color ClosedTabText = Color.Parse("#dfe2ff");

    const float TwoDigitsWidth = 39, ThreeDigitsWidth = 60;   // of the red sign with a number, in canvas units

    bool active;
    int noticeCount;

    public Image? paper;
    public Label? text;

    public Sprite? on;   // the paper of the open tab; null for the usual one
    public Sprite? off;   // the paper of a tab that is not open; null for the usual one

    /// <summary>The tab looks open. Setting it does not turn to its page.</summary>
    public bool Active
    {
        get => active;
        set
        {
            active = value;
            Refresh();
        }
    }

    public GameObject? number;   // the red sign with a number
    public GameObject? star;   // the red sign without a number

    /// <summary>How many things wait behind the tab: 0 hides the red sign, -1 shows it without a number.</summary>
    public int NoticeCount
    {
        get => noticeCount;
        set
        {
            noticeCount = value;
            Refresh();
        }
    }

    protected override void OnEnabled() => Refresh();

    void Refresh()
    {
        if (paper is not null) paper.Sprite = (active ? on : off) ?? SpriteLibrary.Get(active ? "ui/tab-on" : "ui/tab-off");
        number?.Shown = noticeCount > 0;
        if (noticeCount > 0 && number?.Placement is Rect sign) sign.Size = new Vector2(noticeCount > 99 ? ThreeDigitsWidth : TwoDigitsWidth);
        star?.Shown = noticeCount < 0;
        number?.AllBelow<Label>(includeHidden: true)[0].Text = noticeCount.ToString();
        if (text is null) return;
        text.color = active ? Palette.Ink : ClosedTabText;
        text.Kind = active ? TextKind.Strong : TextKind.Body;
    }
}
