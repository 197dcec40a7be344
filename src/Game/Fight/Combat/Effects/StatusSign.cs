using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Combat.Effects;

/// <summary>A small sign that stays above a fighter's head for as long as the status lasts.</summary>
public sealed class StatusSign : EffectAbstract
{
    // Names of the icons, by BattleEffectType
    static readonly string[] icons = [.. Enum.GetValues<BattleEffectType>().Select(static kind => $"icons/status/{(int)kind}")];

    public SpriteRenderer icon = null!;

    /// <summary>Height above the body, in units.</summary>
    public float heightAboveBody = 0.5f;

    Vector2 above;   // from the fighter's feet to the sign

    /// <summary>The icon of a status.</summary>
    internal static Sprite IconOf(BattleEffectType status) => SpriteLibrary.Get(icons[(int)status]);

    public override bool IsUsing() => Object.Shown;

    /// <summary>Chooses the icon and the height for a fighter. Does not show the sign yet.</summary>
    public StatusSign SetUp(BattleEffectType status, Character bearer)
    {
        icon.sprite = IconOf(status);
        above = new Vector2(0.9f, bearer.getDmgBox.Bounds.Size.Y + heightAboveBody);
        return this;
    }

    public override EffectAbstract Active(Vector2 pos)
    {
        Object.Position = pos + above;
        Object.Show();
        return this;
    }

    public override EffectAbstract SetParent(GameObject parent) => Follow(parent, above);
}
