using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Hud;

/// <summary>How much a hit took. Burns and other effects have colours of their own.</summary>
public sealed class DamageText : PopText
{
    const float HighestLift = 4;

    public Color normalColor = Color.White;
    public Color critColor = new(1, 0.7f, 0.3f);

    /// <summary>The rim of what enemies lose, and of what the hunters lose.</summary>
    public Color enemyRim = Color.Black, hunterRim = Color.Black;

    /// <summary>By <see cref="BattleEffectType"/>.</summary>
    public List<Color> effectColors = [];

    /// <summary>Own losses must not look like own hits; and no number covers the blow that it counts.</summary>
    public void ShowWhose(Character body)
    {
        text.OutlineColor = body is PlayerController ? hunterRim : enemyRim;
        words.LocalPosition = new Vector2(0, Math.Clamp(body.getDmgBox.Bounds.Size.Y - 1.4f, 0, HighestLift));
    }

    public override EffectAbstract Active(Vector2 pos, int amount, bool isCritical, BattleEffectType effectType)
    {
        Span<char> digits = stackalloc char[16];
        Write(digits[..GameUtility.Write(amount, digits)]);
        var color = effectType != BattleEffectType.None ? effectColors[(int)effectType] : isCritical ? critColor : normalColor;
        Show(pos + Dice.InDisc(), color, isCritical ? 2.6f : 2.2f, isCritical ? 1.5f : 1, 0.25f);
        return this;
    }
}

/// <summary>How much a heal gave.</summary>
public sealed class HealText : PopText
{
    public Color color = Color.White;

    public override EffectAbstract Active(Vector2 pos, int amount, bool isCritical)
    {
        Span<char> text = stackalloc char[16];
        text[0] = '+';
        Write(text[..(1 + GameUtility.Write(amount, text[1..]))]);
        Show(pos + Dice.InDisc(), color, isCritical ? 2.6f : 2.2f, isCritical ? 1.5f : 1, 0.6f);
        return this;
    }

    /// <summary>Stays above the fighter.</summary>
    public override EffectAbstract SetParent(GameObject parent) => Follow(parent, Object.Position - parent.Position);
}

/// <summary>The name of a status effect with its picture, above whom it has struck.</summary>
public sealed class BattleEffectText : PopText
{
    static readonly string[] noises = [.. Enum.GetNames<BattleEffectType>().Select(static kind => $"BattleEffectText.effectSFXs {kind}")];
    static readonly string[] icons = [.. Enum.GetValues<BattleEffectType>().Select(static kind => $"icons/status/{(int)kind}")];

    // By BattleEffectType

    /// <summary>Which word of the area "Status" it shows.</summary>
    public List<string> effectTexts = [];
    public List<Color> effectColors = [];
    public SoundHandler? soungHandler;

    public SpriteRenderer icon = null!;

    public override EffectAbstract Active(Vector2 pos, BattleEffectType effectType)
    {
        var kind = (int)effectType;
        Write(LocalizationHandler.GetText("Status/" + effectTexts[kind], effectTexts[kind]));
        soungHandler?.Play(noises[kind]);
        icon.sprite = SpriteLibrary.Get(icons[kind]);
        text.Object.LocalPosition = new Vector2(pictureWidth / 2, 0);
        icon.Object.LocalPosition = new Vector2(-text.Extent.X - pictureWidth, pictureWidth) / 2;   // its upper left corner
        var beside = Dice.InDisc();
        StopFollowing();
        Show(pos + beside with { Y = Math.Max(beside.Y, 0.1f) }, effectColors[kind], 2.6f, 1.5f, 0.25f);
        return this;
    }

    public override void Frame()
    {
        base.Frame();
        icon.color = Color.White.WithAlpha(text.color.A);
    }

    /// <summary>Stays at its place beside the fighter.</summary>
    public override EffectAbstract SetParent(GameObject parent) => Follow(parent, Object.Position - parent.Position);
}
