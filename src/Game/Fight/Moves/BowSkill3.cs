using System.Numerics;
using Engine.Templates;
using Game.Core.Data;

namespace Game.Fight.Moves;

/// <summary>Rovo's ultimate: one huge arrow through everybody.</summary>
public sealed class BowSkill3 : UltimateSkill
{
    /// <summary>What the arrow gains in each step, in units per second; its template brakes it.</summary>
    public float speed = 14;
    public float distance = 20;

    /// <summary>Percent more on giants and bosses.</summary>
    [Cell("% more on giants and bosses")] public int moreOnBig = 50;

    UltimateArrow? arrow;

    protected override float Shake => 8;

    protected override void OnInit()
    {
        base.OnInit();
        arrow = Assets.Copy("UltimateArrow").Get<UltimateArrow>()!;
        arrow.Dress(selectedEffect?.arrow ?? "", EffectSkin);
    }

    public override void Destroy()
    {
        base.Destroy();
        arrow?.Object.Destroy();
    }

    protected override void Strike() =>
        arrow?.SetUp(Hunter, (Hunter.bowTrans ?? Hunter.Object).Position + new Vector2(0, 0.5f), distance, speed, Hit(0), moreOnBig);
}
