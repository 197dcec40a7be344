using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Fight.Hunters.ScreenControls;

/// <summary>
/// A floating stick: its base moves to the finger, its knob follows the finger sideways. This object is the area that reacts to
/// touches.
/// </summary>
public sealed class JoyStick : Component, IPointerDown, IPointerUp, IFrame
{
    /// <summary>Farthest distance of the knob from the middle, in canvas units.</summary>
    const float Reach = 90;

    public GameObject? enableObj;   // shown while the stick is pressed
    public GameObject? disableObj;   // shown while the stick is released
    public Rect moveTrans = null!;   // the base
    public Rect circleTrans = null!;   // the knob, a child of the base

    bool isClick;   // a finger is on the stick
    bool isInit;   // the resting place is known
    Vector2 startPos;   // resting place of the base
    Pointer? finger;

    /// <summary>How far the knob is pushed to the side, from -90 to 90. Any value but 0 is a direction.</summary>
    public float HorizontalAxis => circleTrans.At.X;

    /// <summary>Whether a finger is on the stick.</summary>
    public bool GetJoystickState() => isClick;

    protected override void OnStart() => Init();

    /// <summary>Remembers the resting place of the base, once.</summary>
    void Init()
    {
        if (isInit) return;
        isInit = true;
        startPos = moveTrans.At;
    }

    /// <summary>Makes the present place of the base its resting place.</summary>
    public void SetRestingPlace()
    {
        (startPos, isInit) = (moveTrans.At, true);
        Clear();
    }

    /// <summary>Releases the stick.</summary>
    public void Clear()
    {
        Init();
        finger = null;
        SetPressed(false);
        moveTrans.At = startPos;
        circleTrans.At = Vector2.Zero;
    }

    public void OnPointerDown(Pointer pointer)
    {
        if (isClick) return;
        Init();
        SetPressed(true);
        circleTrans.At = Vector2.Zero;
        moveTrans.Object.Position = moveTrans.Object.ToWorld(moveTrans.FromWindow(pointer.Start));
        finger = pointer;
    }

    /// <summary>
    /// Follows the finger from the first unit, long before a drag begins. Rounded to whole units, since a resting finger must not
    /// move the hunter by a rounding error.
    /// </summary>
    public void Frame()
    {
        if (finger == null) TakeEarlyFinger();
        if (finger != null) circleTrans.At = new Vector2(Math.Clamp(MathF.Round(finger.In(moveTrans).X), -Reach, Reach), 0);
    }

    /// <summary>
    /// Takes a finger that was put down before the stick could be pressed, such as on a pause menu that has closed, or that
    /// <see cref="Clear"/> has released.
    /// </summary>
    void TakeEarlyFinger()
    {
        for (var i = 0; i < Pointers.Down.Count && finger == null; i++)
        {
            var pointer = Pointers.Down[i];
            var isFree = pointer.Pressed is not { IsActive: true } pressed || pressed == Object;
            if (!isFree || Pointers.At(pointer.Start) != Object) continue;
            pointer.PassTo(Object);
            OnPointerDown(pointer);
        }
    }

    public void OnPointerUp(Pointer pointer)
    {
        if (pointer == finger) Clear();
    }

    void SetPressed(bool pressed)
    {
        isClick = pressed;
        if (enableObj is not null) enableObj.Shown = pressed;
        if (disableObj is not null) disableObj.Shown = !pressed;
    }
}
