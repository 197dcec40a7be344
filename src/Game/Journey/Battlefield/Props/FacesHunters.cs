using System.Numerics;
using Engine.Objects;
using Game.Fight.Hunters;

namespace Game.Journey.Battlefield.Props;

/// <summary>A bystander that turns towards the hunters.</summary>
public sealed class FacesHunters : Component, IFrame
{
    const float Near = 0.6f;   // a closer hunter does not make it turn, in units

    public void Frame()
    {
        if (PlayerController.Instance is not { } player) return;
        var offset = player.Position.X - Object.Position.X;
        if (Math.Abs(offset) > Near) Object.Scale = new Vector2(Math.Sign(offset), 1);
    }
}
