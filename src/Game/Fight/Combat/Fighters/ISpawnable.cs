using System.Numerics;
using Engine.Objects;

namespace Game.Fight.Combat.Fighters;

/// <summary>What spawners place and take back.</summary>
public interface ISpawnable
{
    void SetPosition(Vector2 worldPosition, int facing);
    void SetActive(bool active);
    void Clear();
}

/// <summary>Whom enemies chase.</summary>
public interface ITarget
{
    bool IsDead();
    GameObject GetTransfrom();
    int GetFacing();
}

/// <summary>Somebody who is no fighter but can be hit: people in side quests.</summary>
public interface IHurtable
{
    void OnHurt();
}
