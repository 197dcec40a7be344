using Engine.Drawing;
using Engine.Skeletons;
using Engine.Templates;
using Game.Core.Data;

namespace Game.Fight.Hunters.Moves;

/// <summary>Zeduz throws a spinning sword that hits everything in its way.</summary>
public sealed class KatanaSkill1_Remake : ChargedSkill
{
    protected override string Clip => "skill1/start";

    /// <summary>Seconds for which the sword goes on hitting at a wall.</summary>
    [Cell("seconds at a wall")] public float timeAliveStop = 1;

    /// <summary>Seconds between two hits on the same target.</summary>
    [Cell("seconds between cuts")] public float timeDelayTakeDmg = 0.3f;

    /// <summary>Units per frame, at 60 frames per second.</summary>
    [Cell("units per frame")] public float swordSpeed = 0.5f;
    [Cell("flight")] public float maxDistance = 10;   // units after which the sword disappears

    /// <summary>How much more damage attacking enemies take, in percent.</summary>
    [Cell("% more on raised weapons")] public int bonusOnAttackers = 50;

    public ComboEffectSO slash = new();   // played when he throws the sword

    RotatingSword? rotatingSword;

    protected override void OnInit()
    {
        charge = charge.Init(EffectSkin, Hunter.swordTrans);
        slash = slash.Init(EffectSkin);
        rotatingSword = Assets.Copy("RotatingSword").Get<RotatingSword>()!;
        rotatingSword.blade.sprite = SpriteLibrary.Get(BladeSprite());
        rotatingSword.whirl.clip = EffectInSkin.VariantOf(rotatingSword.whirl.clip, EffectSkin);
    }

    /// <summary>Name of the picture of the katana that Zeduz holds.</summary>
    string BladeSprite()
    {
        var blade = Hunter.animPars.Child(PlayerController.Zeduz).Get<SkeletonRenderer>()!.Skeleton.Slots.FirstOrDefault(static slot => slot.Name == "blade");
        var name = $"skins/weapons/{blade?.Attachment}#katana";
        return SpriteLibrary.Has(name) ? name : "hunters/zeduz#katana";
    }

    public override void Destroy()
    {
        base.Destroy();
        slash.Clear();
        rotatingSword?.Object.Destroy();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        slash.Action(Hunter);
        PlayRandomSound(Hunter.soundData.attackSFXs);
        SetCoolDown(success: true);
        rotatingSword?.SetUp(Hunter, Hit(0), timeAliveStop, timeDelayTakeDmg, swordSpeed, maxDistance, bonusOnAttackers);
    }
}
