using Engine.Drawing;
using Engine.Objects;
using Game.Campaign.Stage;
using Game.Combat;

namespace Game.Campaign.Props;

/// <summary>A chest with a reward of the level. Once broken it never comes back. All chests of a map lie alone in one layer, in the order of their rewards.</summary>
public sealed class GoldChest : DestroyableObject
{
    public enum ChestType { WoodenChest, GoldenChest }

    const int Burst = 6;

    public static event Action<GoldChest>? onChestBroke;

    public ChestType chestType;
    public ParticleEffect? hitPS;

    /// <summary>Its place among the level's chests.</summary>
    [NotAuthored] public int id;

    protected override void OnCreated()
    {
        base.OnCreated();
        id = Object.SiblingIndex;
        if (CampaignGameController.Instance?.saveLevelData?.chestClaimedStates.GetValue(id) == true) Object.Hide();
    }

    public override void OnHit()
    {
        base.OnHit();
        hitPS?.Play();
    }

    protected override void OnObjectDestroy()
    {
        base.OnObjectDestroy();
        EffectManager.Instance?.Get(Burst).Active(Object.Position);
        onChestBroke?.Invoke(this);
    }
}
