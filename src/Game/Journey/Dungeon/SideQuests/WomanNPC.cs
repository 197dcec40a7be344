using Engine.Physics;
using Engine.Templates;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>The captive of the rescue quest. The hunters' hits count for her cage.</summary>
public sealed class WomanNPC : SideQuestNPC
{
    public TrapCage cage = null!;   // breaks after as many hits as the quest sets

    /// <summary>The clip after the cage is broken, until all guards are defeated.</summary>
    [NamesClip] public string free = "";

    public override void SetUp(int hits)
    {
        base.SetUp(hits);
        cage.hitToDestroy = hits;
        cage.SetUp(OnFreed, OnCageHit);
        cage.Get<Collider>()!.IsOn = false;
    }

    /// <summary>The player has accepted the quest: from now on the cage can be hit.</summary>
    public override void StartQuest() => cage.Get<Collider>()!.IsOn = true;

    public override void Win()
    {
        cage.Object.Hide();   // it is still whole if the run was continued for the thanks
        base.Win();
    }

    /// <param name="left">The hits that were left before this one.</param>
    void OnCageHit(int left)
    {
        PlayOnce(hurt);
        RaiseHurt(hit - left + 1);
    }

    /// <summary>The cage is broken.</summary>
    void OnFreed()
    {
        isDead = true;   // no hit counts any more
        Play(free);
        RaiseHurt(hit);
    }
}
