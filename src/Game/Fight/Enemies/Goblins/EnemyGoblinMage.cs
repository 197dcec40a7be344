using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Goblins;

/// <summary>The goblin mage on his turtle, small or giant. He tumbles off when they die.</summary>
public sealed class EnemyGoblinMage : EnemyController
{
    public GameObject turtleMouthTrans = null!, wandTrans = null!;
    public TurtleRider mageTrans = null!;   // the mage who tumbles off; hidden until then

    public override void SetUp(BaseStatData statData)
    {
        mageTrans.Object.Hide();
        base.SetUp(statData);
    }

    protected override IEnumerator<Wait> DoDead() => DieWithRider(mageTrans);

    protected override void ShowDissolved(float amount)
    {
        base.ShowDissolved(amount);
        mageTrans.Dissolved = amount;
    }
}
