using System.Numerics;
using Engine.Drawing;
using Engine.Objects;

namespace Game.Fight.Enemies.Bars;

/// <summary>The bar above a person whom the hunters protect. It shows how many more hits that person can take.</summary>
public sealed class NPCHealthBar : Component, ILateFrame
{
    public WorldText? hpText;

    /// <summary>The fill; its x scale is the share of hits left.</summary>
    public GameObject bar = null!;

    IProtectedPerson? target;
    Vector2 offset = new(0, 3.3f);   // from the person's feet to the bar

    /// <summary>Shows a full bar, offsetY units above a person.</summary>
    public void Register(IProtectedPerson npc, float offsetY)
    {
        Release();
        offset.Y = offsetY;
        target = npc;
        npc.onHurt += OnUpdate;
        LateFrame();
        Object.Show();
        OnUpdate(0, npc.HitLimit);
    }

    protected override void OnDisabled() => Release();

    /// <summary>Stops listening to the person. Does not hide the bar.</summary>
    void Release()
    {
        if (target != null) target.onHurt -= OnUpdate;
        target = null;
    }

    /// <summary>Shows how many hits are left, and hides the bar if there are none.</summary>
    void OnUpdate(int currentHit, int maxHit)
    {
        var left = maxHit - currentHit;
        if (left <= 0)
        {
            Object.Hide();
            return;
        }
        if (hpText is not null) hpText.Text = left.ToString();
        bar.Scale = bar.Scale with { X = Math.Clamp((float)left / maxHit, 0, 1) };
    }

    /// <summary>One frame: follows the person.</summary>
    public void LateFrame()
    {
        if (target != null) Object.LocalPosition = target.GetTransfrom().LocalPosition + offset;
    }
}
