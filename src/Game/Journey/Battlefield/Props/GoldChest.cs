using System.Numerics;
using Engine.Drawing;
using Engine.Physics;
using Engine.Time;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Journey.Campaign.Stage;

namespace Game.Journey.Battlefield.Props;

/// <summary>
/// A chest with a reward of the level. It never comes back once its level has been won with the chest broken. The chests of
/// a map are alone in one layer, in the order of their rewards.
/// </summary>
public sealed class GoldChest : DestroyableObject
{
    /// <summary>Golden chests take more hits. Some tasks count only them.</summary>
    public enum ChestType { WoodenChest, GoldenChest }

    const float OpenSeconds = 0.9f;   // for which the open chest stays
    const float LidTurn = -24;   // how far the lid turns, in degrees
    const float LidRise = -14;   // how far the lid rises, in drawing units, y down

    public static event Action<GoldChest>? onChestBroke;

    public ChestType chestType;
    public ParticleEffect? hitPS;

    /// <summary>Index among the level's chests.</summary>
    public int id { get; private set; }

    protected override string BreakSound => "GoldChest.breakSFX";

    /// <summary>Hides the chest if the player has already taken it.</summary>
    protected override void OnCreated()
    {
        base.OnCreated();
        id = Object.SiblingIndex;
        if (CampaignGameController.Instance?.saveLevelData?.chestClaimedStates.GetValue(id) == true) Object.Hide();
    }

    public override void OnHit()
    {
        if (isDestroy) return;
        hitPS?.Play();
        base.OnHit();
    }

    protected override void OnObjectDestroy()
    {
        base.OnObjectDestroy();
        onChestBroke?.Invoke(this);
    }

    /// <summary>Opens the lid before the chest disappears.</summary>
    protected override void Vanish()
    {
        Get<Collider>()!.IsOn = false;
        Object.Scale = Vector2.One;
        StartRoutine(Open());
    }

    /// <summary>Lifts the lid; a moment later the chest disappears.</summary>
    IEnumerator<Wait> Open()
    {
        var look = Get<PropRenderer>()!;
        look.color = Color.White;
        look.state = "open";
        for (var open = 0f; open < 0.98f; open += (1 - open) * 0.3f)
        {
            look.Turn("lid", LidTurn * open);
            look.Move("lid", new Vector2(0, LidRise * open));
            yield return Wait.Frame;
        }
        yield return Wait.Seconds(OpenSeconds);
        EffectManager.Instance?.Get(EffectName.Dust).Active(Object.Position);
        Object.Hide();
    }
}
