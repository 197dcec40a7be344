/*
 * Replaces the common death with one for two figures: the turtle plays its own animation while a
 * separate mage skeleton is shown and moved along a curve. SetUp hides that skeleton again, and
 * ShowDissolved keeps both fading by the same amount.
 */
using System.Numerics;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Combat;
using Game.Data;
using Game.Shell;
using Game.Shell.Sound;

namespace Game.Enemies;

/// <summary>The goblin mage on his turtle, small or giant. In death they part: he tumbles off its back.</summary>
public sealed class EnemyGoblinMage : EnemyController
{
    const float TumbleWay = 1.7f;
    const float LieSeconds = 0.5f;

    public GameObject turtleMouthTrans = null!, wandTrans = null!;

    /// <summary>The mage without his turtle, shown only in death.</summary>
    public SkeletonRenderer mageTrans = null!;

    /// <summary>Where he sat.</summary>
    public Vector2 localPosOfMageObj = new(0, 1.13f);

    public override void SetUp(BaseStatData statData)
    {
        // An enemy set up again after a death would otherwise still show the fallen mage.
        mageTrans.Object.Hide();
        base.SetUp(statData);
    }

    protected override IEnumerator<Wait> DoDead()
    {
        Predead();
        if (lastDmgSource != null) FaceCheck(lastDmgSource!.Object.Position.X);
        animControl.SetAnim("die/turtle_start");

        mageTrans.Object.LocalPosition = localPosOfMageObj;
        // The last death may have left him dissolved, so he is made whole before he is shown.
        mageTrans.Look = mageTrans.Look with { Dissolve = 0 };
        mageTrans.Object.Show();
        var fall = mageTrans.Animation.Set("die/mage_start").Duration;
        for (var t = 0f; t < fall; t += Clock.FrameSeconds)
        {
            var done = t / fall;
            // Sideways he moves evenly, downward ever faster: halfway through he is at -0.85 and,
            // from 1.13, still 0.85 high.
            mageTrans.Object.LocalPosition = new Vector2(-TumbleWay * done, localPosOfMageObj.Y * (1 - done * done));
            yield return Wait.Frame;
        }
        // The loop ends without drawing the full way, so the resting place is set exactly.
        mageTrans.Object.LocalPosition = new Vector2(-TumbleWay, 0);
        mageTrans.Animation.Set("die/mage_end");
        yield return Wait.Seconds(LieSeconds);

        EffectManager.Instance?.Get(12).Active(mageTrans.Object.Position);
        RaiseDie(lastDmgSource, lastDmgSkillSource);
        Dissolve();
    }

    protected override void ShowDissolved(float amount)
    {
        base.ShowDissolved(amount);
        mageTrans.Look = mageTrans.Look with { Dissolve = amount };
    }
}
