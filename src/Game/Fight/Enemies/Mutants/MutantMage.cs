using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Mutants;

/// <summary>The mutant mage on a turtle of glowing coal. He tumbles off when they die.</summary>
public sealed class MutantMage : MutantEnemy
{
    /// <summary>The top of his staff.</summary>
    public GameObject staff = null!;
    public GameObject turtleMouth = null!;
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
