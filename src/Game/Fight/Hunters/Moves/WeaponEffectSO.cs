using Engine.Drawing;
using Engine.Objects;
using Engine.Templates;

namespace Game.Fight.Hunters.Moves;

/// <summary>The glow of a weapon with a high enhance level: dim at rest, bright in use.</summary>
public sealed class WeaponEffectSO : DataAsset
{
    public int levelEnhanceRequire;   // the lowest enhance level with this glow

    /// <summary>The drawn effect.</summary>
    [NamesDrawnEffect] public string effect = "";

    /// <summary>Colour of the light around the weapon in menus.</summary>
    public Color light;

    /// <summary>Index of the hunter's mount for it: 0 katana, 3 bow.</summary>
    public int parent;

    ParticleEffect? glow;

    /// <summary>Creates the glow on the hunter's weapon, dim at first.</summary>
    public void Init(PlayerController hunter)
    {
        if (parent >= hunter.weapEffectPars.Count) return;
        glow = new GameObject(effect, hunter.weapEffectPars[parent]).Add(new ParticleEffect { clip = effect, loops = true, playsWhenShown = true, order = 11 });
        OnIdle();
    }

    /// <summary>Makes the glow bright.</summary>
    public void Action() => SetBrightness(1);

    /// <summary>Makes the glow dim.</summary>
    public void OnIdle() => SetBrightness(0.6f);

    /// <summary>Makes the glow invisible until it is bright or dim again.</summary>
    public void Hide() => SetBrightness(0);

    /// <summary>Removes the glow at once.</summary>
    public void Deactive() => glow?.Clear();
    public void Destroy() => glow?.Object.Destroy();

    void SetBrightness(float alpha)
    {
        if (glow != null) glow.color = Color.White.WithAlpha(alpha);
    }
}
