/*
 * Runs in three stages: a wind-up, a looping dash without gravity, and an end clip after which the
 * skill finishes. The damage comes from the animation's attack event, not from DoSkill. EndSkill
 * also undoes the dash if the skill ends midway.
 */
using System.Numerics;
using Engine.Skeletons;
using Engine.Time;

namespace Game.Fight.Hunters.Moves;

/// <summary>Zeduz dashes ahead until he meets an enemy, and slashes.</summary>
public sealed class KatanaSkill2 : SkillScriptableObject
{
    public float speed = 40;   // of the dash, in units per second
    public float time = 0.5f;   // the longest dash, in seconds

    public ComboEffectSO charge = new();   // played when the dash begins
    public ComboEffectSO slash = new();

    protected override void OnInit() => (charge, slash) = (charge.Init(EffectSkin), slash.Init(EffectSkin));

    public override void Destroy()
    {
        charge.Clear();
        slash.Clear();
    }

    protected override IEnumerable<Wait> DoSkill(PlayerController player)
    {
        // Turns to true only in OnAttackTracking, so a skill cut short before its slash stays at
        // false.
        SetCoolDown(success: false);
        yield return Wait.Seconds(Play("skill2/start").Duration);

        charge.Action(player);
        PlayRandomSound(player.soundData.dashSFXs);
        Play("skill2/mid", loop: true);
        player.ghostEffecter?.Ghosting(player.currentCharacter);
        player.rb.GravityScale = 0;
        // The check comes before each step, so an enemy already in reach means no dash at all.
        // With the defaults, 40 units per second for 0.5 seconds give about 20 units at most.
        for (var left = time; left > 0 && !player.CheckOverlapHitBox(); left -= Clock.FrameSeconds)
        {
            player.rb.Velocity = new Vector2(speed * player.GetFacing(), 0);
            yield return Wait.Frame;
        }
        Stop();
        yield return Wait.Seconds(Play("skill2/end").Duration);
        EndSkill();
    }

    /// <summary>Ends the dash, but not the skill.</summary>
    void Stop()
    {
        Hunter.ghostEffecter?.CancelGhosting();
        Hunter.rb.Velocity = Vector2.Zero;
        Hunter.AddGravity();
    }

    protected override void OnAttackTracking(AnimationEvent mark)
    {
        slash.Action(Hunter);
        Hunter.CheckAttack(isFinalAttack: false, Hit(0), skillType: 2);
        SetCoolDown(success: true);
    }

    public override void EndSkill()
    {
        if (!isActivating) return;
        charge.Cancel();
        // Repeats the call in DoSkill after a completed dash, but is the only one that restores
        // gravity when the skill ends during it.
        Stop();
        base.EndSkill();
    }
}
