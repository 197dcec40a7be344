using Engine;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies.Goblins;
using Game.Fight.Enemies.Moves;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Dungeon.AutoPlay.Tasks;

// Traps, projectiles and attacks

/// <summary>Too many attacks and projectiles are close at once, or a bomber with a lit fuse is.</summary>
public sealed class IsDanger : ConditionTask
{
    bool isNearSuicidingBomber;
    int numOfHit;   // attacks that touch the hunter, and projectiles near it

    /// <summary>Counts the attacks and projectiles near the hunter, and looks for a bomber.</summary>
    protected override void OnStart()
    {
        var radius = SheetDataManager.Instance.gameInfo.characterBoundaryRadius;
        Variables.listHitBox.Clear();
        foreach (var box in Physics.Touching(Hunter.getDmgBox, LayerMask.Of(Layers.HitBox)))
            if (box.Owner<Character>() is { isDead: false, attackHolder.isAttacking: true }) Variables.listHitBox.Add(box);
        numOfHit = Variables.listHitBox.Count;
        foreach (var shot in Physics.OverlapCircle(Hunter.GetMidPos(), radius, LayerMask.Of(Layers.Projectile)))
            // traps stay where they are, so running away from them would not help
            if (shot.Get<TouchDamage>() is null && shot.Get<FlameThrower>() is null) numOfHit++;
        isNearSuicidingBomber = false;
        foreach (var foe in Variables.Enemies)
            isNearSuicidingBomber |= foe is EnemyGoblinBomber { attackHolder: BomberAttackHolder { isSuicide: true } }
                && Math.Abs(foe.Position.X - Hunter.Position.X) < radius;
    }

    protected override bool Holds => isNearSuicidingBomber || numOfHit > (IsArcher ? Variables.numOfHitRovo : Variables.numOfHitZeduz);
}

/// <summary>One of the attacks that <see cref="IsDanger"/> has found last comes from a giant.</summary>
public sealed class IsGiantAttack : ConditionTask
{
    protected override bool Holds => Variables.listHitBox.Exists(static box => box.Owner<Character>() is { isGiant: true });
}

/// <summary>
/// An attack, projectile or trap is about to hit the hunter, and the hunter has noticed it. <see cref="EvadeDanger"/> then evades
/// it. How many are noticed depends on <see cref="PlayerDungeonBehaviorController.attention"/>.
/// </summary>
public sealed class NoticesDanger : ConditionTask
{
    const float AttackNoticeSeconds = 0.16f;   // how long before its hit a melee attack is noticed
    const float ProjectileNoticeSeconds = 0.26f;   // how long before its hit a projectile or trap is noticed
    const float SameDangerSeconds = 0.5f;   // after a pause of this length, a danger counts as a new one
    const float MaxAttention = 10;   // the attention with which hunters notice every danger
    const float StayAwaySeconds = 0.25f;   // a hunter that has jumped away stays away for this long

    double firstSeen;   // game time at which the current danger appeared
    double lastSeen;   // game time at which there was last a danger
    bool isNoticed;   // the hunter notices the current danger

    protected override bool Holds
    {
        get
        {
            var shot = Auto.Movement.Dangers.NextHazard(Auto.controls.Direction);
            var attack = DangerSensor.NextAttack(Variables.Enemies);
            var danger = shot.Seconds <= ProjectileNoticeSeconds ? shot : attack.Seconds <= AttackNoticeSeconds ? attack : default;
            var isSafe = danger is { Seconds: 0, Top: 0 };
            if (isSafe) return isNoticed && Hunter.isAirborne && Clock.Now - lastSeen is >= 0 and < StayAwaySeconds;

            // Decided once per danger, not in every frame. But a hunter that stands in a fire always notices after a moment.
            if (Clock.Now > lastSeen + SameDangerSeconds || lastSeen > Clock.Now)
                (firstSeen, isNoticed) = (Clock.Now, Dice.Value * MaxAttention < Auto.attention);
            isNoticed |= danger is { Seconds: 0, IsMelee: false } && Clock.Now > firstSeen + SameDangerSeconds;
            lastSeen = Clock.Now;
            Auto.danger = danger;
            return isNoticed;
        }
    }
}

/// <summary>Jumps over low dangers and dashes through others. If neither is possible, runs away.</summary>
public sealed class EvadeDanger : BehaviorTask
{
    const float LowDangerHeight = 1.7f;   // the hunter jumps over lower projectiles and traps, in units

    protected override Outcome OnUpdate()
    {
        if (Hunter.isDashing) return Outcome.Success;
        var danger = Auto.danger;
        var toDanger = danger.From > Hunter.Position.X ? 1 : -1;
        var isInTrap = danger is { Seconds: 0, IsMelee: false };
        var away = isInTrap ? Auto.Movement.Dangers.WayOut(Variables.leftBoundaryPosX, Variables.rightBoundaryPosX) : -toDanger;
        var isLow = !danger.IsMelee && danger.Top < LowDangerHeight;
        if (isLow && !Hunter.isAirborne && Auto.controls.Jump()) return Outcome.Success;

        var dash = danger.IsMelee ? toDanger : away;   // past an attacker, or away from other dangers
        if (Auto.controls.Dash(HasRoom(dash) ? dash : -dash)) return Outcome.Success;
        if (!Hunter.isAirborne && !danger.IsHeavy && Auto.controls.Jump()) return Outcome.Success;
        if (Hunter.Moves is { isAttacking: true, HasDoneAllHits: false }) return Outcome.Failure;
        Auto.controls.Direction = away;
        return Outcome.Success;
    }

    /// <summary>There is room for a full dash in that direction.</summary>
    static bool HasRoom(int side) => Hunter.Position.X + side * 9 is var end && end >= Variables.leftBoundaryPosX && end <= Variables.rightBoundaryPosX;
}
