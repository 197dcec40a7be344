namespace Game.Fight.Moves;

/// <summary>A move that lets an arrow go: light breaks from the string, and the picture feels the bow's kick.</summary>
public abstract class BowMove : PlayerAttackScriptable
{
    public ComboEffectSO muzzle = new();

    /// <summary>How far the picture is pushed back, in world units.</summary>
    public float recoil = 0.06f;

    protected override void OnInit() => muzzle = muzzle.Init(EffectSkin);
    public override void Destroy() => muzzle.Clear();

    /// <summary>The arrow is on its way; without one, only the string was heard.</summary>
    protected void Release(HunterArrow? arrow) => arrow?.LeaveString(muzzle, recoil);
}
