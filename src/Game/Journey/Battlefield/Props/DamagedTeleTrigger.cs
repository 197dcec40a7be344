using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Shell.Sound;

namespace Game.Journey.Battlefield.Props;

/// <summary>
/// A pit. Hunters that fall in take damage and are carried back to firm ground; enemies take damage until they get out.
/// </summary>
public sealed class DamagedTeleTrigger : Component, ITriggerEnter, ITriggerStay, IFixedStep
{
    /// <summary>The hunter is put back on the ground below this object.</summary>
    public GameObject telePosition = null!;

    /// <summary>Percent of the hunter's full health that a fall takes; none during the first lesson.</summary>
    public int damage = 5;

    /// <summary>Percent of an enemy's full health that each hit takes; bosses and giants lose less.</summary>
    public int enemyDamage = 15;

    const double EnemyHitInterval = 0.9;   // between two hits on the same enemy, in seconds

    readonly Dictionary<EnemyController, double> lastHits = [];   // Clock.SceneSeconds of each enemy's last hit

    CarryBack Carrying => field ??= new CarryBack(this);

    public void TriggerEnter(Collider other)
    {
        if (other.Owner<PlayerController>() is { } hunter) CatchHunter(hunter);
        else if (other.Object.Tag == BattleGameUtility.ENEMY_TAG && other.Owner<EnemyController>() is { isDead: false } enemy) HurtEnemy(enemy);
    }

    /// <summary>Hurts an enemy, unless it was just hurt.</summary>
    void HurtEnemy(EnemyController enemy)
    {
        if (Clock.SceneSeconds - lastHits.GetValueOrDefault(enemy, double.MinValue) < EnemyHitInterval) return;
        lastHits[enemy] = Clock.SceneSeconds;
        Get<SoundHandler>()?.Play("DamagedTeleTrigger.slashSFX");
        enemy.HurtThroughDefByObject(TouchDamage.DamageOf(enemy, 0, enemyDamage), Object, isUpdate: true, isTrueGetHit: true);
    }

    /// <summary>Also catches a hunter that is revived in the pit.</summary>
    public void TriggerStay(Collider other) => TriggerEnter(other);

    /// <summary>Also catches a hunter that falls in during a blink, when it touches no triggers.</summary>
    public void Step(float seconds)
    {
        if (PlayerController.Instance is { getDmgBox.IsOn: false } hunter && Get<Collider>()!.Bounds.Contains(hunter.Position)) CatchHunter(hunter);
    }

    /// <summary>Hurts a hunter and starts to carry it back, unless that is already happening.</summary>
    void CatchHunter(PlayerController hunter)
    {
        if (Carrying.IsBusy || hunter.isDead) return;
        Get<SoundHandler>()?.Play("DamagedTeleTrigger.slashSFX");
        var percent = DataManager.Instance.campaignSaveData.isTutorialFinished ? damage : 0;
        hunter.HurtThroughDefByObject(percent * hunter.cInfo.hp / 100, Object, isUpdate: true);
        Carrying.Begin(hunter, telePosition.Position);
    }

    /// <summary>Puts a hunter that is still being carried at its goal.</summary>
    protected override void OnDisabled() => Carrying.End();
}
