using System.Numerics;
using Engine.Objects;
using Game.Fight.Combat.Hunters;

namespace Game.Journey.Battlefield.Props;

/// <summary>Somebody beside the way who turns after the hunters.</summary>
public sealed class Onlooker : Component, IFrame
{
    const float Near = 0.6f;   // whoever stands before him does not make him dither

    public void Frame()
    {
        if (PlayerController.Instance is not { } player) return;
        var way = player.Position.X - Object.Position.X;
        if (Math.Abs(way) > Near) Object.Scale = new Vector2(Math.Sign(way), 1);
    }
}
