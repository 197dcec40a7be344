using System.Numerics;
using Engine.Objects;

namespace Game.Fight.Combat.Fighters;

/// <summary>What spawners can place and remove.</summary>
public interface ISpawnable
{
    void SetPosition(Vector2 worldPosition, int facing);
    void SetActive(bool active);   // shows or hides it
    void Clear();   // returns it to its pool
}

/// <summary>What enemies chase.</summary>
public interface ITarget
{
    bool IsDead();
    GameObject GetTransfrom();
    int GetFacing();   // 1 to the right, -1 to the left
}

/// <summary>A figure that is no fighter but can be hit, such as people in side quests.</summary>
public interface IHurtable
{
    void OnHurt();
}
