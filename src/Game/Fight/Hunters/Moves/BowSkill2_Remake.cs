using System.Numerics;
using Engine.Skeletons;
using Engine.Templates;
using Game.Core.Data;

namespace Game.Fight.Hunters.Moves;

/// <summary>Rovo lights a row of fire pits.</summary>
public sealed class BowSkill2_Remake : ChargedSkill
{
    protected override string Clip => "skill2/start";

    /// <summary>Seconds for which a pit burns.</summary>
    [Cell("seconds alive")] public float timeAlive = 2;

    /// <summary>Seconds between lighting two pits.</summary>
    [Cell("seconds between pits")] public float delayTime = 0.3f;

    [Cell("first pit")] public float startDistance;   // from the hunter to the first pit, in units
    [Cell("between pits")] public float distance = 0.5f;   // from pit to pit, in units

    FirePit_Spawner? firePitSpawner;

    /// <summary>The texts also state the strength of the burn.</summary>
    protected override float[] TextNumbers(SkillInfo info) => [info.dmg, info.listHits[0].listEffects[0].value];

    protected override void OnInit()
    {
        charge = charge.Init(EffectSkin, Hunter.fHandBone);
        firePitSpawner = Assets.Copy("FirePits").Get<FirePit_Spawner>()!;
        firePitSpawner.SetEffectSkin(EffectSkin);
    }

    public override void Destroy()
    {
        base.Destroy();
        firePitSpawner?.Object.Destroy();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        charge.Cancel();
        SetCoolDown(success: true);
        Hunter.BowAttackSFX(isFinal: false);
        var start = Hunter.IsAtArmsLength ? startDistance / 2 : startDistance;   // not behind the enemy
        firePitSpawner?.SetUp(Hunter, Hunter.Position + new Vector2(start * Hunter.GetFacing(), 0), Hit(0), delayTime, distance, timeAlive);
    }
}
