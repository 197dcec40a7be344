using System.Numerics;
using Engine.Objects;

namespace Game.Fight.Combat.Fighters;

/// <summary>What spawners can place and remove.</summary>
public interface ISpawnable
{
    void SetPosition(Vector2 worldPosition, int facing);
    void SetActive(bool active);
    void Clear();
}

/// <summary>What enemies chase.</summary>
public interface ITarget
{
    bool IsDead();
    GameObject GetTransfrom();
    int GetFacing();
}

/// <summary>A figure that is no fighter but can be hit, such as people in side quests.</summary>
public interface IHurtable
{
    void OnHurt();
}
