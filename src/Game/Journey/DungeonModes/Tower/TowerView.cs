using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Game.Core;
using Game.Journey.Dungeon;
using Game.Shell.Sound;

namespace Game.Journey.DungeonModes.Tower;

/// <summary>
/// The tower as a scrollable list of its floors. The selected floor has its full height, and those above get smaller towards the
/// roof. Mouse wheel, drag and keys select other floors.
/// </summary>
public sealed class TowerView : Component, IFrame, IDragged, IWheeled
{
    const int FloorsAbove = 28;   // floors drawn above the selected one; more would be too small to see
    const float FullHeight = 240;   // of the selected floor, in canvas units
    const float NextHeight = 0.46f, NextWidth = 0.86f;   // scale of the floor above the selected one
    const float HeightRatio = 0.862f, WidthRatio = 0.962f;   // of each further floor to the one below it
    const float UsualShare = 0.54f;   // visible share of the selected floor's height
    const float BossShare = 0.8f;   // visible share of the selected floor's height if it has a boss
    const float EasePerFrame = 0.16f;   // share of the remaining distance
    const float DragPerFloor = 60;   // canvas units

    public GameObject floors = null!;   // holds the floors
    public GameObject crown = null!;   // the tower's roof
    public GameObject hunters = null!;   // shown at the next floor to climb

    readonly List<TowerStageRow> rows = [];   // the floors that can be seen, from below
    DungeonGroupData data = new();
    Action<int> onShown = static _ => { };   // called with the selected floor
    int floorsBelow;   // number of floors in the towers before this one
    int current;   // next floor to climb, from 0
    int selected;   // selected floor, from 0
    float scrolled;   // the floor at the scroll position; between two floors while scrolling
    float dragged;   // canvas units since the drag last selected another floor
    float visibleShare = UsualShare;   // of the selected floor's height

    /// <param name="current">The next floor to climb, from 0; the number of floors when all are won.</param>
    /// <param name="below">Floors of the towers before this one.</param>
    /// <param name="onShown">Called with the selected floor, now and after every change.</param>
    public void SetUp(DungeonGroupData data, int current, int below, Action<int> onShown)
    {
        (this.data, this.current, this.floorsBelow, this.onShown) = (data, current, below, onShown);
        while (rows.Count < FloorsAbove + 2) rows.Add(Assets.Copy("TowerFloor", floors).Get<TowerStageRow>()!);
        foreach (var row in rows) row.Object.SiblingIndex = 0;   // higher floors are drawn behind
        crown.SiblingIndex = 0;
        scrolled = selected = -1;
        Select(Math.Min(current, data.stages.Count - 1));
        (scrolled, visibleShare) = (selected, VisibleShareOf(selected));
        Arrange();
    }

    /// <summary>Shows the selected floor again, and writes all numbers in the current language.</summary>
    public void Refresh()
    {
        if (data.stages.Count == 0) return;   // before the first SetUp
        onShown(selected);
        Arrange();
    }

    /// <summary>The visible share of a floor's height while it is selected.</summary>
    float VisibleShareOf(int floor) => data.stages[floor].warning == TowerStageRow.Boss ? BossShare : UsualShare;

    /// <summary>Selects the next floor above (1) or below (-1). Does nothing while a popup covers the tower.</summary>
    void SelectByKey(int direction)
    {
        var rect = Get<Rect>()!;
        if (Pointers.At(rect.ToWindow(rect.Centre)) == Object) Select(selected + direction);
    }

    /// <summary>Selects a floor, or the nearest one that exists, and scrolls to it.</summary>
    void Select(int floor)
    {
        floor = Math.Clamp(floor, 0, data.stages.Count - 1);
        if (floor == selected) return;
        if (selected >= 0) SoundManager.Play("TowerView.stepSFX");
        selected = floor;
        onShown(floor);
    }

    /// <summary>One frame of scrolling. Also listens to the keys that select a floor.</summary>
    public void Frame()
    {
        if (Devices.PressedOrRepeated(Key.PageUp) || Devices.PressedOrRepeated(Key.Q) || Devices.PressedOrRepeated(PadButton.LeftShoulder)) SelectByKey(1);
        if (Devices.PressedOrRepeated(Key.PageDown) || Devices.PressedOrRepeated(Key.E) || Devices.PressedOrRepeated(PadButton.RightShoulder)) SelectByKey(-1);
        if (scrolled == selected) return;
        scrolled += (selected - scrolled) * EasePerFrame;
        visibleShare += (VisibleShareOf(selected) - visibleShare) * EasePerFrame;
        if (MathF.Abs(selected - scrolled) < 0.01f) (scrolled, visibleShare) = (selected, VisibleShareOf(selected));
        Arrange();
    }

    /// <summary>Places everything by its distance from the scroll position, which can lie between two floors.</summary>
    void Arrange()
    {
        var lowest = (int)MathF.Floor(scrolled) - 1;
        for (var i = 0; i < rows.Count; i++)
        {
            var floor = lowest + i;
            rows[i].Object.Shown = floor >= 0 && floor < data.stages.Count;
            if (!rows[i].Object.Shown) continue;
            var away = floor - scrolled;
            rows[i].SetUp(data, floor, floorsBelow, current, isNear: away > -1.5f && away < 3.5f);
            rows[i].Object.LocalPosition = new Vector2(0, PositionY(away));
            rows[i].Stretch(new Vector2(WidthScale(away), HeightScale(away)));
        }
        var top = Math.Min(data.stages.Count - scrolled, FloorsAbove + 1);
        crown.LocalPosition = new Vector2(0, PositionY(top));
        crown.Scale = new Vector2(MathF.Max(0.62f, WidthScale(top) * 0.9f));
        var reached = Math.Min(current, data.stages.Count - 1);
        hunters.LocalPosition = new Vector2(hunters.LocalPosition.X, PositionY(reached - scrolled));
        hunters.Shown = MathF.Abs(reached - scrolled) < 0.6f;
    }

    /// <summary>The vertical scale of a floor, given its distance from the scroll position in floors.</summary>
    static float HeightScale(float away) => away <= 0 ? 1 : ScaleAbove(away, NextHeight, HeightRatio);

    /// <summary>The horizontal scale of a floor, given its distance from the scroll position in floors.</summary>
    static float WidthScale(float away) => away <= 0 ? 1 - 0.1f * away : ScaleAbove(away, NextWidth, WidthRatio);

    /// <summary>The scale above the scroll position: of the next floor, and then smaller by a ratio with each further one.</summary>
    static float ScaleAbove(float away, float next, float ratio) => away < 1 ? 1 + (next - 1) * away : next * MathF.Pow(ratio, away - 1);

    /// <summary>The vertical position of a floor, given its distance from the scroll position in floors.</summary>
    float PositionY(float away)
    {
        if (away <= 0) return away * FullHeight * UsualShare;
        var squeezed = NextHeight * (1 - MathF.Pow(HeightRatio, Math.Max(0, away - 1))) / (1 - HeightRatio);
        return FullHeight * (Math.Min(away, 1) * visibleShare + squeezed * 0.62f);
    }

    // The pointer

    bool IDragged.CanDrag(Vector2 direction) => true;
    void IDragged.OnDragBegin(Pointer pointer) => dragged = 0;

    void IDragged.OnDrag(Pointer pointer)
    {
        dragged -= pointer.Delta.Y;
        var steps = (int)(dragged / DragPerFloor);
        dragged -= steps * DragPerFloor;
        Select(selected + steps);
    }

    void IWheeled.OnWheel(float notches) => Select(selected + Math.Sign(notches));
}

/// <summary>One floor of the tower: dark, or lit if it is cleared or next. Every fifth has a gift, every tenth a boss.</summary>
public sealed class TowerStageRow : Component
{
    public const int Gift = 1;   // the warning of a stage that stands for a floor with a gift
    public const int Boss = 2;   // the warning of a stage that stands for a floor with a boss

    public Image stageImg = null!;
    public Image tag = null!;
    public Image sign = null!;   // a gift, or a crown for a boss
    public Label stageText = null!;
    public GameObject finishObj = null!;   // shown on cleared floors
    public GameObject tagObj = null!;   // holds the number and the sign
    public GameObject doors = null!;   // with the boss behind them; shown if the next floor to climb has one

    int shownFloor = -1;   // the floor shown, counted through all towers of the season
    int shownCurrent = -1;   // the next floor to climb when this one was last drawn

    /// <param name="below">Floors of the towers before this one.</param>
    /// <param name="current">The next floor to climb.</param>
    /// <param name="isNear">Always shows the tag with its number. Further up, only some boss floors have one.</param>
    public void SetUp(DungeonGroupData data, int floor, int below, int current, bool isNear)
    {
        var mark = data.stages[floor].warning;
        var isBossInSight = mark >= Gift && floor % 10 == 9 && floor - current < 22;
        tagObj.Shown = isNear || isBossInSight;
        if (shownFloor == floor + below && shownCurrent == current) return;
        (shownFloor, shownCurrent) = (floor + below, current);

        stageImg.Sprite = SpriteLibrary.Get(PictureOf(floor, isBoss: mark == Boss, isLit: floor <= current));
        doors.Shown = mark == Boss && floor == current;
        finishObj.Shown = floor < current;
        tag.Sprite = SpriteLibrary.Get(floor < current ? "ui/tag-plain-jade-normal"
            : floor == current ? "ui/tag-plain-amber-normal"
            : mark == Boss ? "ui/tag-plain-red-normal"
            : "ui/tag-plain-off");
        stageText.color = floor <= current ? Shell.Kit.Palette.Ink : Shell.Kit.Palette.Paper;
        stageText.Text = GameUtility.Amount(floor + below + 1);
        sign.Object.Shown = mark >= Gift && floor >= current;
        sign.Sprite = SpriteLibrary.Get(mark == Boss ? "ui/icon-crown" : "ui/icon-gift");
    }

    static string PictureOf(int floor, bool isBoss, bool isLit)
    {
        if (isBoss) return isLit ? "modes/tower-floor-boss" : "modes/tower-floor-boss-dark";
        if (!isLit) return "modes/tower-floor-dark";
        return floor % 2 == 0 ? "modes/tower-floor-odd" : "modes/tower-floor-even";   // floors are counted from 0
    }

    /// <summary>Scales the floor's picture. Its tag keeps its proportions.</summary>
    public void Stretch(Vector2 scale)
    {
        stageImg.Object.Parent!.Scale = scale;
        tagObj.LocalPosition = new Vector2(300 * scale.X + 90, 45 * scale.Y);
        tagObj.Scale = new Vector2(Math.Clamp(0.5f + scale.Y * 0.5f, 0.9f, 1));
    }
}
