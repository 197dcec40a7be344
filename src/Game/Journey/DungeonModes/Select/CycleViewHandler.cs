using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Shell.Sound;

namespace Game.Journey.DungeonModes.Select;

/// <summary>
/// A carousel of dungeons. Shows three icons; a fourth is hidden and comes in with the next turn. Turns by drag, mouse wheel,
/// shoulder buttons or a click on a side. Turns requested during a turn are queued.
/// </summary>
public sealed class CycleViewHandler : Component, IFrame, IDragged, IWheeled
{
    const float PlaceEase = 0.35f, ScaleEase = 0.42f;   // share of the remaining distance, per frame
    const float QueuedSpeed = 4;   // speed factor while turns are queued
    const float PlaceReached = 0.25f;   // an icon this near to its target position has arrived, in canvas units
    const float ScaleReached = 0.1f;   // the largest difference between the scale of an icon that has arrived and its target
    const float DragWidth = 180;   // canvas units for one turn
    const double IgnoreInputSeconds = 0.3;   // the click that opened the screen must not turn it
    const int MaxQueuedTurns = 3;

    public List<DungeonModeIcon> objects = [];   // the four icons

    public Vector2 leftSide = new(-600, 0), rightSide = new(600, 0), center;   // positions of the icons, in canvas units
    public Vector2 sideScale = new(0.6f), centerScale = Vector2.One, hideScale = new(0, 0);   // scales of the icons

    readonly Queue<int> queueAction = new();   // directions of the queued turns, -1 or 1
    readonly (Vector2 At, Vector2 Scale)[] goals = new (Vector2, Vector2)[4];   // for each icon
    List<CycleItemData> data = [];
    Action onChanged = static () => { }, onChosen = static () => { };

    /// <summary>The index of the icon in the middle.</summary>
    int centerIndex = 1;
    float swapSpeedRatio = 1;   // speed factor of the current turn
    float dragged;   // canvas units since the drag last turned the carousel
    double startTime;   // real time at which the screen was opened

    /// <summary>The index of the dungeon in the middle.</summary>
    public int selectedIndex { get; private set; }

    /// <summary>The carousel is turning.</summary>
    public bool isProcessing { get; private set; }

    /// <summary>The icon that many places to the right of the middle one.</summary>
    public DungeonModeIcon IconAt(int place) => objects[Mod(centerIndex + place, objects.Count)];

    public CycleItemData Selected => data[selectedIndex];

    /// <param name="onChanged">Called when the player turns another dungeon into the middle.</param>
    /// <param name="onChosen">Called when the dungeon in the middle is clicked.</param>
    public void SetUp(int selectedIndex, List<CycleItemData> data, Action onChanged, Action onChosen)
    {
        (this.selectedIndex, this.data, this.onChanged, this.onChosen) = (selectedIndex, data, onChanged, onChosen);
        queueAction.Clear();
        (startTime, centerIndex, isProcessing) = (Clock.RealNow, 1, false);
        ShowDungeonAt(-1);
        ShowDungeonAt(0);
        ShowDungeonAt(1);
        Arrange();
        for (var i = 0; i < objects.Count; i++) (objects[i].Rect.At, objects[i].Object.Scale) = goals[i];
    }

    /// <summary>Writes the dungeons' texts in the current language.</summary>
    public void Refresh()
    {
        foreach (var icon in objects) icon.WriteTexts();
    }

    public void Previous() => Turn(-1);
    public void Next() => Turn(1);

    /// <summary>Turns the next (1) or previous dungeon (-1) into the middle, or queues that during another turn.</summary>
    void Turn(int direction)
    {
        if (data.Count < 2) return;
        if (isProcessing)
        {
            swapSpeedRatio = QueuedSpeed;
            if (queueAction.Count < MaxQueuedTurns) queueAction.Enqueue(direction);
            return;
        }
        (swapSpeedRatio, isProcessing) = (1, true);
        selectedIndex = Mod(selectedIndex + direction, data.Count);
        centerIndex = Mod(centerIndex + direction, objects.Count);
        var coming = IconAt(direction);
        (coming.Rect.At, coming.Object.Scale) = (direction > 0 ? rightSide : leftSide, hideScale);
        ShowDungeonAt(direction);
        Arrange();
        SoundManager.Play("DungeonModeSelectPanel.changeSFX");
        onChanged();
    }

    /// <summary>Shows the right dungeon in the icon that many places to the right of the middle.</summary>
    void ShowDungeonAt(int place) => IconAt(place).SetUp(data[Mod(selectedIndex + place, data.Count)]);

    /// <summary>Sets each icon's target position, and what a click on it does.</summary>
    void Arrange()
    {
        SetGoal(-1, leftSide, sideScale, Previous);
        SetGoal(1, rightSide, sideScale, Next);
        SetGoal(2, IconAt(2).Rect.At.X < 0 ? leftSide : rightSide, hideScale, null);
        SetGoal(0, center, centerScale, () => onChosen());
        IconAt(0).Object.SiblingIndex = int.MaxValue;
    }

    /// <summary>Sets where the icon that many places to the right of the middle moves, and what a click on it does.</summary>
    void SetGoal(int place, Vector2 at, Vector2 scale, Action? onSelected)
    {
        goals[Mod(centerIndex + place, objects.Count)] = (at, scale);
        IconAt(place).AddListenner(onSelected);
    }

    /// <summary>One frame of a turn. Also listens to the keys that turn the carousel.</summary>
    public void Frame()
    {
        if (Pointers.At(((Rect)IconAt(0).Object.Placement!).ToWindow(Vector2.Zero)) == IconAt(0).Object) TurnByKeys();
        if (!isProcessing) return;
        var rests = true;
        for (var i = 0; i < objects.Count; i++) rests &= Move(objects[i], goals[i]);
        if (!rests) return;
        isProcessing = false;
        if (queueAction.TryDequeue(out var direction)) Turn(direction);
    }

    void TurnByKeys()
    {
        if (Devices.WentDown(Key.Q) || Devices.WentDown(Key.PageUp) || Devices.WentDown(PadButton.LeftShoulder)) Previous();
        else if (Devices.WentDown(Key.E) || Devices.WentDown(Key.PageDown) || Devices.WentDown(PadButton.RightShoulder)) Next();
    }

    /// <summary>Moves an icon for one frame. Returns whether it has arrived.</summary>
    bool Move(DungeonModeIcon icon, (Vector2 At, Vector2 Scale) goal)
    {
        if (MathF.Abs(icon.Rect.At.X - goal.At.X) <= PlaceReached && MathF.Abs(icon.Object.Scale.X - goal.Scale.X) <= ScaleReached)
        {
            (icon.Rect.At, icon.Object.Scale) = goal;
            return true;
        }
        icon.Rect.At = Vector2.Lerp(icon.Rect.At, goal.At, Math.Min(1, swapSpeedRatio * PlaceEase));
        icon.Object.Scale = Vector2.Lerp(icon.Object.Scale, goal.Scale, Math.Min(1, swapSpeedRatio * ScaleEase));
        return false;
    }

    /// <summary>The remainder, also of negative values: from 0 to count - 1.</summary>
    static int Mod(int value, int count) => (value % count + count) % count;

    // The pointer

    bool HasJustOpened => Clock.RealNow - startTime < IgnoreInputSeconds;

    bool IDragged.CanDrag(Vector2 direction) => !HasJustOpened && MathF.Abs(direction.X) > MathF.Abs(direction.Y);
    void IDragged.OnDragBegin(Pointer pointer) => dragged = (pointer.Position.X - pointer.Start.X) / Canvas.PixelsPerUnit;

    void IDragged.OnDrag(Pointer pointer)
    {
        dragged += pointer.Delta.X;
        if (MathF.Abs(dragged) < DragWidth) return;
        Turn(dragged > 0 ? -1 : 1);
        dragged = 0;
    }

    void IWheeled.OnWheel(float notches)
    {
        if (!HasJustOpened) Turn(notches > 0 ? -1 : 1);
    }
}

/// <summary>A dungeon in the carousel.</summary>
/// <param name="isUnlocked">The player can enter it.</param>
/// <param name="isAvailable">False for a dungeon that is only announced.</param>
public readonly record struct CycleItemData(int id, bool isUnlocked, bool isAvailable);
