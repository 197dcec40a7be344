using Engine.Physics;
using Engine.Templates;
using Game.Journey.Battlefield.Props;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>She sits in a cage that takes the hunters' blows for her.</summary>
public sealed class WomanNPC : SideQuestNPC
{
    public TrapCage cage = null!;

    /// <summary>Out of the cage, with enemies still about.</summary>
    [NamesClip] public string free = "";

    public override void SetUp(int hits)
    {
        base.SetUp(hits);
        cage.hitToDestroy = hits;
        cage.SetUp(OnFreed, OnCageHit);
        cage.Get<Collider>()!.IsOn = false;
    }

    /// <summary>Nobody frees her before having said yes.</summary>
    public override void StartQuest() => cage.Get<Collider>()!.IsOn = true;

    public override void Win()
    {
        cage.Object.Hide();   // whoever comes back for her thanks finds it whole
        base.Win();
    }

    /// <param name="left">The hits that were left before this one.</param>
    void OnCageHit(int left)
    {
        PlayOnce(hurt);
        RaiseHurt(hit - left + 1);
    }

    void OnFreed()
    {
        isDead = true;   // nobody can do anything to her any more
        Play(free);
        RaiseHurt(hit);
    }
}
