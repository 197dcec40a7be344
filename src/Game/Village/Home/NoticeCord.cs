using System.Numerics;
using Engine.Interface;
using Engine.Objects;

namespace Game.Village.Home;

/// <summary>
/// A row of medals on a hanging cord. Places the visible medals without gaps and fits the cord's length to them.
/// </summary>
public sealed class NoticeCord : Component, IFrame
{
    const float MedalSpacing = 144;   // in canvas units, from medal to medal
    const float EdgeDistance = 81;   // in canvas units, from the window's edge to the first medal
    const float HiddenLength = 66;   // in canvas units, of the cord's part beyond the window's edge
    const float PictureWidthFactor = 490f / 480;   // the picture is wider than the cord in it
    const float Sag = 33;   // how far the cord's middle hangs below its ends, in canvas units
    const float MedalHeightAtCordEnds = 25;   // above the picture's middle, in canvas units

    /// <summary>The cord begins at the right edge of the window instead of the left one.</summary>
    public bool fromRight;

    public Rect cord = null!;   // the cord's picture

    readonly List<CordMedal> medals = [];

    protected override void OnCreated() => medals.AddRange(AllBelow<CordMedal>(includeHidden: true));

    /// <summary>Places cord and medals. Medals may appear or disappear at any time.</summary>
    public void Frame()
    {
        var side = fromRight ? -1 : 1;
        var shown = medals.Count(static medal => medal.Object.Shown);
        var length = HiddenLength + EdgeDistance + (shown - 1) * MedalSpacing + EdgeDistance;
        cord.Object.Shown = shown > 0;
        cord.Width = length * PictureWidthFactor;
        cord.At = new Vector2(side * (length / 2 - HiddenLength), cord.At.Y);

        var place = EdgeDistance;
        foreach (var medal in medals)
        {
            if (!medal.Object.Shown) continue;
            var along = (place + HiddenLength) / length;
            medal.Rect.At = new Vector2(side * place, cord.At.Y + MedalHeightAtCordEnds - Sag * 4 * along * (1 - along));
            place += MedalSpacing;
        }
    }
}
