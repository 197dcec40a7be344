using Engine.Objects;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Templates;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>The person who offers a side quest, or a family that does. Dies after a number of hits.</summary>
public class SideQuestNPC : Component, IProtectedPerson, IHurtable
{
    public SkeletonRenderer anim = null!;

    [NamesClip] public string idle = "";   // the clip while the person waits
    [NamesClip] public string start = "";   // the clip for the start of the fight, and for walking
    [NamesClip] public string hurt = "", die = "", win = "";   // the clips for a hit, the death and the success

    /// <summary>
    /// Height above the person of the bar with the remaining hits, in units; 0 for a person that cannot be hit.
    /// </summary>
    public float barHeight;

    /// <summary>The number of hits that kills the person.</summary>
    protected int hit = 10;

    /// <summary>Hits taken so far.</summary>
    int currentHit;

    /// <summary>No further hits count. Also true for a captive who has been freed.</summary>
    public bool isDead { get; protected set; }

    /// <summary>Raised after every hit, with the number of hits so far and the limit.</summary>
    public event Action<int, int>? onHurt;

    /// <summary>The number of hits that kills the person.</summary>
    public int HitLimit => hit;
    public bool IsDead() => isDead;
    public GameObject GetTransfrom() => Object;

    /// <summary>Always 1, wherever the person looks.</summary>
    public int GetFacing() => 1;

    /// <summary>Resets the person, who then waits for the hunters.</summary>
    /// <param name="hits">The number of hits that kills the person.</param>
    public virtual void SetUp(int hits)
    {
        (hit, currentHit, isDead) = (hits, 0, false);
        Object.Show();
        Play(idle);
    }

    /// <summary>The player has accepted the quest: plays the clip for the start of the fight.</summary>
    public virtual void StartQuest() => PlayOnce(start);

    /// <summary>Counts a hit and dies at the last one. Ignored while the hunters have lost.</summary>
    public void OnHurt()
    {
        if (isDead || BattleDungeonController.Instance is { isLost: true }) return;
        currentHit++;
        if (currentHit < hit) PlayOnce(hurt);
        else Die();
        RaiseHurt(currentHit);
    }

    void Die()
    {
        isDead = true;
        anim.Animation.Set(die, loop: false);
        foreach (var collider in AllBelow<Collider>()) collider.IsOn = false;
    }

    /// <summary>Plays the clip of a successful quest.</summary>
    public virtual void Win() => Play(win);

    /// <summary>Raises <see cref="onHurt"/> with the number of hits so far.</summary>
    protected void RaiseHurt(int hits) => onHurt?.Invoke(hits, hit);

    /// <summary>Plays a clip in a loop.</summary>
    protected void Play(string animation) => anim.Animation.Set(animation, loop: true);

    /// <summary>Plays a clip once, then returns to the idle clip.</summary>
    protected virtual void PlayOnce(string animation)
    {
        if (animation == "") return;
        anim.Animation.Set(animation, loop: false);
        anim.Animation.Queue(idle, loop: true);
    }
}
