using System.Numerics;
using Engine.Templates;
using Game.Core.Data;

namespace Game.Fight.Hunters.Moves;

/// <summary>Rovo's ultimate: a huge arrow that flies through all enemies.</summary>
public sealed class BowSkill3 : UltimateSkill
{
    /// <summary>
    /// Speed that the arrow gains in each physics step, in units per second. The drag in its template limits the speed.
    /// </summary>
    public float speed = 14;

    /// <summary>Units that the arrow flies.</summary>
    public float distance = 20;

    /// <summary>How much more damage giants and bosses take, in percent.</summary>
    [Cell("% more on giants and bosses")] public int bonusOnGiants = 50;

    UltimateArrow? arrow;

    protected override float ShakePower => 8;

    protected override void OnInit()
    {
        base.OnInit();
        arrow = Assets.Copy("UltimateArrow").Get<UltimateArrow>()!;
        arrow.SetLook(selectedEffect?.arrow ?? "", EffectSkin);
    }

    public override void Destroy()
    {
        base.Destroy();
        arrow?.Object.Destroy();
    }

    protected override void LandHit() =>
        arrow?.SetUp(Hunter, (Hunter.bowTrans ?? Hunter.Object).Position + new Vector2(0, 0.5f), distance, speed, Hit(0), bonusOnGiants);
}
