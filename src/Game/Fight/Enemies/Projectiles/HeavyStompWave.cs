using Game.Fight.Combat.Fighters;

namespace Game.Fight.Enemies.Projectiles;

/// <summary>The wave of a heavy stomp. It rolls on after a hit.</summary>
public sealed class HeavyStompWave : GroundWave
{
    /// <summary>Damages a hunter, and rolls on.</summary>
    protected override void OnTouchPlayer(Character target) => OnHitObject(target);

    /// <summary>Hurts a person in a side quest, and rolls on.</summary>
    protected override void OnTouchOther(IHurtable somebody) => somebody.OnHurt();
}
