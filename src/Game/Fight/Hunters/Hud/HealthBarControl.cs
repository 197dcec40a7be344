using Engine.Interface;
using Engine.Objects;
using Game.Fight.Combat.Hud;

namespace Game.Fight.Hunters.Hud;

/// <summary>A health bar of the hunters. After a swap it does not drain, since it shows the other hunter's health.</summary>
public sealed class HealthBarControl : Component, IFrame
{
    public Image img = null!;   // the health
    public Image fadeBar = null!;   // the pale strip behind it, which makes a loss visible

    /// <summary>Value and maximum.</summary>
    public Label? text;

    DrainingBar? bar;
    DrainingBar Bar => bar ??= new DrainingBar(img, fadeBar, text);

    protected override void OnEnabled() => PlayerController.onSwap += OnSwap;
    protected override void OnDisabled() => PlayerController.onSwap -= OnSwap;

    /// <summary>Shows a health and its maximum.</summary>
    public void UpdateP(int current, int max) => Bar.Show(current, max);

    /// <summary>Writes only the number. The bar does not change.</summary>
    public void SetUp(int hpValue)
    {
        if (text is not null) text.Text = hpValue.ToString();
    }

    /// <summary>Lets the next value appear without draining. The bar stays as it is.</summary>
    public void Clear() => Bar.Clear();

    /// <summary>Lets the health of the other hunter appear without draining.</summary>
    public void OnSwap(int characterIndex) => Clear();
    public void Frame() => Bar.Drain();
}
