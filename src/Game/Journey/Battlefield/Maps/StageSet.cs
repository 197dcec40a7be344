using Engine.Drawing;
using Engine.Objects;

namespace Game.Journey.Battlefield.Maps;

/// <summary>What the stage hands put up on a place for one fight: boards, cover, traps. Of all sets of a place one is shown at most.</summary>
public sealed class StageSet : Component
{
    const float WidestPiece = 20;

    /// <summary>The one that stands now; none on the bare ground.</summary>
    public static StageSet? Open { get; private set; }

    /// <summary>An hour of the place's theme: each fight of an evening has its own light.</summary>
    public string hour = "";

    protected override void OnEnabled()
    {
        Open = this;
        Owner<StageTheme>()?.TurnTo(hour);
        foreach (var piece in Object.Children)
            if (piece.Get<SetPiece>() is { } again) again.IsOn = true;
            else if (HangsOnThreads(piece)) piece.Add<SetPiece>();
    }

    protected override void OnDisabled() { if (Open == this) Open = null; }

    /// <summary>Whatever can be seen, except ground that reaches through the whole place.</summary>
    static bool HangsOnThreads(GameObject piece) => piece.Below<Renderer>() != null && piece.Get<StageGround>() is not { Width: > WidestPiece };

    /// <summary>Puts up one of a place's sets, counted from 0, and clears all others away.</summary>
    public static void Change(GameObject place, int? number)
    {
        var sets = place.AllBelow<StageSet>(includeHidden: true);
        foreach (var (index, set) in sets.Index()) set.Object.Shown = index == number % sets.Count;
    }
}
