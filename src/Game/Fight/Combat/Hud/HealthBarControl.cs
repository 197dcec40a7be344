using Engine.Interface;
using Engine.Objects;
using Game.Fight.Combat.Hunters;

namespace Game.Fight.Combat.Hud;

/// <summary>A health bar of the hunters. After a swap it does not drain, since it shows the other hunter's health.</summary>
public sealed class HealthBarControl : Component, IFrame
{
    public Image img = null!, fadeBar = null!;

    /// <summary>Value and maximum.</summary>
    public Label? text;

    DrainingBar? bar;
    DrainingBar Bar => bar ??= new DrainingBar(img, fadeBar, text);

    protected override void OnEnabled() => PlayerController.onSwap += OnSwap;
    protected override void OnDisabled() => PlayerController.onSwap -= OnSwap;

    public void UpdateP(int current, int max) => Bar.Show(current, max);

    public void SetUp(int hpValue)
    {
        if (text is not null) text.Text = hpValue.ToString();
    }

    public void Clear() => Bar.Clear();
    public void OnSwap(int characterIndex) => Clear();
    public void Frame() => Bar.Drain();
}
