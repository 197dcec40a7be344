using System.Numerics;
using Engine.Drawing;
using Engine.Skeletons;
using Engine.Templates;

namespace Game.Fight.Hunters.Moves;

/// <summary>Rovo lights a fire pit that burns for long.</summary>
public sealed class BowSkill2 : ChargedSkill
{
    protected override string Clip => "skill2/start";

    public float distance = 3;   // from the hunter to the pit, in units
    public float timeAlive = 5;   // seconds for which the pit burns

    FirePit_Remake? firePit;

    /// <summary>The texts also state the strength of the burn.</summary>
    protected override float[] TextNumbers(SkillInfo info) => [info.dmg, info.listHits[0].listEffects[0].value];

    protected override void OnInit()
    {
        charge = charge.Init(EffectSkin, Hunter.fHandBone);
        firePit = Assets.Copy("FirePit").Get<FirePit_Remake>()!;
        foreach (var fire in firePit.Object.AllBelow<ParticleEffect>(includeHidden: true)) fire.clip = EffectInSkin.VariantOf(fire.clip, EffectSkin);
    }

    public override void Destroy()
    {
        base.Destroy();
        firePit?.Object.Destroy();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        charge.Cancel();
        SetCoolDown(success: true);
        Hunter.BowAttackSFX(isFinal: false);
        var spot = Hunter.Position + new Vector2(distance * Hunter.GetFacing(), 0);
        firePit?.SetUp(Hunter, FirePit_Spawner.FindGround(spot) ?? Hunter.Position, Hit(0), timeAlive);
    }
}
