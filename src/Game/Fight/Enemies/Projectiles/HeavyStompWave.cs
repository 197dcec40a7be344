using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>The wave of a heavy stomp. It rolls on after a hit.</summary>
public sealed class HeavyStompWave : GroundWave
{
    protected override void OnTouchPlayer(Character target) => OnHitObject(target);
    protected override void OnTouchOther(IHurtable somebody) => somebody.OnHurt();
}
