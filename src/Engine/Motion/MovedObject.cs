/*
 * Applies a move's values at a given time to one object, and can take them back. Position and
 * rotation are written as offsets on top of what other code sets, while scale is computed from its
 * value at construction. The helpers keep the last offset, so PutBack undoes it by asking for
 * zero.
 */
using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Engine.Motion;

/// <summary>An object that a controller moves. Remembers what the animation has added, so that other code may move it too.</summary>
sealed class MovedObject(GameObject? target)
{
    readonly Vector2 restScale = target?.Scale ?? Vector2.One;
    /// <summary>
    /// NaN equals nothing, so the first shift always reads the resting place from the object.
    /// </summary>
    Vector2 rest, lastPlace = new(float.NaN), shift;
    float turn;
    bool isScaled;
    FadeGroup? fade;

    public void Apply(Move move, float seconds)
    {
        if (target is null || target.IsDestroyed) return;

        if (!AnimationController.FadesOnly)
        {
            if (move.x != null || move.y != null) Shift(new Vector2(move.x?.At(seconds) ?? 0, move.y?.At(seconds) ?? 0));
            if (move.turn != null) Turn(move.turn.At(seconds));
            if (move.scale != null || move.scaleX != null || move.scaleY != null) Scale(move, seconds);
        }
        if (move.alpha != null) (fade ??= target.Get<FadeGroup>() ?? target.Add<FadeGroup>()).alpha = move.alpha.At(seconds);
        if (move.fill != null) target.Get<Image>()?.Fill = move.fill.At(seconds);
        if (move.shown != null) target.Shown = move.shown.At(seconds) > 0;
    }

    public void PutBack()
    {
        if (target is null || target.IsDestroyed) return;
        Shift(Vector2.Zero);
        Turn(0);
        if (isScaled) target.Scale = restScale;
        if (fade is not null) fade.alpha = 1;
    }

    void Shift(Vector2 wanted)
    {
        if (wanted == shift) return;
        var place = Place;
        // With shift 2 and the object moved from 12 to 15, rest becomes 13; a wanted shift of 3
        // then gives 16.
        if (place != lastPlace) rest = place - shift;   // other code has moved it
        shift = wanted;
        Place = lastPlace = rest + wanted;
    }

    Vector2 Place
    {
        get => target!.Placement?.At ?? target.LocalPosition;
        set
        {
            if (target!.Placement is { } placed) placed.At = value;
            else target.LocalPosition = value;
        }
    }

    void Turn(float wanted)
    {
        if (wanted == turn) return;
        // Adds only the difference: going from 30 to 45 turns by 15.
        target!.Rotation += wanted - turn;
        turn = wanted;
    }

    void Scale(Move move, float seconds)
    {
        isScaled = true;
        var even = move.scale?.At(seconds) ?? 1;
        // Missing factors count as 1: scale 2 with scaleX 0.5 gives 1 across and 2 up.
        target!.Scale = restScale * new Vector2(even * (move.scaleX?.At(seconds) ?? 1), even * (move.scaleY?.At(seconds) ?? 1));
    }
}
