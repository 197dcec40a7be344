namespace Game.Fight.Hunters.Moves;

/// <summary>A move that shoots an arrow, with a flash at the bow and a kick of the camera.</summary>
public abstract class BowMove : PlayerAttackScriptable
{
    public ComboEffectSO muzzle = new();   // the flash at the bow

    /// <summary>How far the camera is pushed back, in world units.</summary>
    public float recoil = 0.06f;

    protected override void OnInit() => muzzle = muzzle.Init(EffectSkin);
    public override void Destroy() => muzzle.Clear();

    /// <summary>Plays the flash, and pushes the camera back. Does nothing without an arrow.</summary>
    protected void PlayReleaseEffects(HunterArrow? arrow) => arrow?.PlayReleaseEffects(muzzle, recoil);
}
