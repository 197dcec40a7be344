using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>The ground rears up from a heavy stomp. It rolls on under whomever it throws over.</summary>
public sealed class HeavyStompWave : GroundWave
{
    protected override void OnTouchPlayer(Character target) => OnHitObject(target);
    protected override void OnTouchOther(IHurtable somebody) => somebody.OnHurt();
}
