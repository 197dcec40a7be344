using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Hud;

/// <summary>The damage of a hit. Burns and other status effects have colours of their own.</summary>
public sealed class DamageText : PopText
{
    const float HighestLift = 4;   // most units by which a number is raised for a tall fighter

    public Color normalColor = Color.White;
    public Color critColor = new(1, 0.7f, 0.3f);
    public Color hunterCritColor = new(1, 0.5f, 0.5f);   // for critical damage to hunters

    public Color enemyRim = Color.Black;   // colour of the outline for damage to enemies
    public Color hunterRim = Color.Black;   // colour of the outline for damage to hunters

    /// <summary>Colours of the damage by status effects, by BattleEffectType.</summary>
    public List<Color> effectColors = [];

    bool isCriticalHit;   // false for status effects, which keep their own colours

    /// <summary>Sets colour, outline and height for the hit fighter, so that the number does not cover the hit.</summary>
    public void AdaptTo(Character body)
    {
        text.OutlineColor = body.IsHunter ? hunterRim : enemyRim;
        if (body.IsHunter && isCriticalHit) Recolor(hunterCritColor);
        words.LocalPosition = new Vector2(0, Math.Clamp(body.getDmgBox.Bounds.Size.Y - 1.4f, 0, HighestLift));
    }

    public override EffectAbstract Active(Vector2 pos, int amount, bool isCritical, BattleEffectType effectType)
    {
        Span<char> digits = stackalloc char[16];
        Write(digits[..GameUtility.Write(amount, digits)]);
        isCriticalHit = isCritical && effectType == BattleEffectType.None;
        var color = effectType != BattleEffectType.None ? effectColors[(int)effectType] : isCritical ? critColor : normalColor;
        Show(pos + Dice.InDisc(), color, isCritical ? 2.6f : 2.2f, isCritical ? 1.5f : 1, 0.25f);
        return this;
    }
}

/// <summary>The health that a heal has restored.</summary>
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

    /// <summary>Follows the fighter, always at the same distance.</summary>
    public override EffectAbstract SetParent(GameObject parent) => Follow(parent, Object.Position - parent.Position);
}

/// <summary>The name and icon of a status effect, above the affected fighter.</summary>
public sealed class BattleEffectText : PopText
{
    static readonly string[] soundKeys = [.. Enum.GetNames<BattleEffectType>().Select(static kind => $"BattleEffectText.effectSFXs {kind}")];

    /// <summary>Keys of the names in the area "Status" of the texts, by BattleEffectType.</summary>
    public List<string> effectTexts = [];
    public List<Color> effectColors = [];   // of the names, by BattleEffectType
    public SoundHandler? soungHandler;

    public SpriteRenderer icon = null!;

    public override EffectAbstract Active(Vector2 pos, BattleEffectType effectType)
    {
        var kind = (int)effectType;
        Write(LocalizationHandler.GetText("Status/" + effectTexts[kind], effectTexts[kind]));
        soungHandler?.Play(soundKeys[kind]);
        icon.sprite = StatusSign.IconOf(effectType);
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

    /// <summary>Follows the fighter, always at the same distance.</summary>
    public override EffectAbstract SetParent(GameObject parent) => Follow(parent, Object.Position - parent.Position);
}
