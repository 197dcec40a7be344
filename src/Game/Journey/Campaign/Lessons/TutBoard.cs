using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Effects;
using Game.Fight.Hunters.Hud;
using Game.Shell.Sound;

namespace Game.Journey.Campaign.Lessons;

/// <summary>The sign of a battle lesson. It holds a board for each step, and shows one of them.</summary>
public sealed class TutBoard : Component, ILateFrame
{
    const float StretchPerSecond = 9;   // how fast the board grows and shrinks; 1 is its full height
    const float MinHeight = 0.01f;   // while it grows and shrinks, as a share of its full height

    /// <summary>The middle of the keys and words above the board, relative to the board, in units.</summary>
    static readonly Vector2 keys = new(0, 3.5f);
    const float KeysRadius = 2.5f;   // the space that the keys and words need around their middle, in units

    /// <summary>The boards for walking, attacking, swapping, shooting, jumping, dashing and double jumps.</summary>
    public List<GameObject> boardObjs = [];

    Routine stretch;

    /// <summary>Shows one of the boards at a position.</summary>
    public void SetUp(int index, Vector2 pos)
    {
        Object.LocalPosition = pos;
        for (var i = 0; i < boardObjs.Count; i++) boardObjs[i].Shown = i == index;
        Object.Show();
    }

    /// <summary>
    /// Runs once per frame: hides the arrow of <see cref="DirectionMarker"/> while it would cover the keys and words above
    /// this board.
    /// </summary>
    public void LateFrame()
    {
        if (DirectionMarker.Instance is not { } guide || Camera.Main is not { } camera) return;
        var arrow = camera.Object.Position + guide.marker.At * (2 * camera.HalfHeight / Canvas.Size.Y);
        if (Vector2.Distance(arrow, Object.Position + keys) < KeysRadius) guide.markerArrow.Hide();
    }

    protected override void OnEnabled()
    {
        SoundManager.Play("TutBoard.appearSFX");
        Stretch(from: 0, to: 1);
    }

    /// <summary>Shrinks the board, then hides it.</summary>
    public void Hide()
    {
        if (Object.IsActive) Stretch(from: 1, to: 0);
    }

    /// <summary>Hides the board at once.</summary>
    public void Deactive() => Object.Hide();

    /// <summary>Lets the board grow or shrink, with an effect. At height 0 it is hidden.</summary>
    void Stretch(float from, float to)
    {
        EffectManager.Instance?.Get(EffectName.Appear).Active(Object.Position);
        stretch.Stop();
        stretch = StartRoutine(DoStretch(from, to));
    }

    IEnumerator<Wait> DoStretch(float height, float to)
    {
        for (; height != to; height += Math.Clamp(to - height, -StretchPerSecond * Clock.FrameSeconds, StretchPerSecond * Clock.FrameSeconds))
        {
            Object.Scale = new Vector2(1, Math.Max(MinHeight, height));
            yield return Wait.Frame;
        }
        Object.Scale = Vector2.One;
        if (to == 0) Deactive();
    }
}
