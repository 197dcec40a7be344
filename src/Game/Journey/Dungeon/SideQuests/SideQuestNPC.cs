using Engine.Objects;
using Engine.Physics;
using Engine.Skeletons;
using Engine.Templates;
using Game.Fight.Combat.Fighters;
using Game.Fight.Enemies;
using Game.Journey.Dungeon.Run;

namespace Game.Journey.Dungeon.SideQuests;

/// <summary>Somebody beside the road who needs help. He bears only so many hits.</summary>
public class SideQuestNPC : Component, IFrail, IHurtable
{
    public SkeletonRenderer anim = null!;

    /// <summary>Animations: at rest, when the fight begins, hit, at the end of all strength, and saved.</summary>
    [NamesClip] public string idle = "", start = "", hurt = "", die = "", win = "";

    /// <summary>Where the bar with the hits left hangs; 0 for nobody who can be hit.</summary>
    public float barHeight;

    protected int hit = 10;
    int currentHit;
    public bool isDead { get; protected set; }

    /// <summary>After every hit: how many there were, and the limit.</summary>
    public event Action<int, int>? onHurt;

    public int HitLimit => hit;
    public bool IsDead() => isDead;
    public GameObject GetTransfrom() => Object;
    public int GetFacing() => 1;

    /// <summary>He waits to be asked.</summary>
    public virtual void SetUp(int hits)
    {
        (hit, currentHit, isDead) = (hits, 0, false);
        Object.Show();
        Play(idle);
    }

    public virtual void StartQuest() => PlayOnce(start);

    /// <summary>No hit counts while the hunters lie on the ground: everything waits for what they do about it.</summary>
    public void OnHurt()
    {
        if (isDead || BattleDungeonController.Instance is { isLost: true }) return;
        currentHit++;
        if (currentHit < hit) PlayOnce(hurt);
        else Fall();
        RaiseHurt(currentHit);
    }

    void Fall()
    {
        isDead = true;
        anim.Animation.Set(die, loop: false);
        foreach (var collider in AllBelow<Collider>()) collider.IsOn = false;
    }

    public virtual void Win() => Play(win);

    protected void RaiseHurt(int hits) => onHurt?.Invoke(hits, hit);
    protected void Play(string animation) => anim.Animation.Set(animation, loop: true);

    /// <summary>Then back to what he did.</summary>
    protected virtual void PlayOnce(string animation)
    {
        if (animation == "") return;
        anim.Animation.Set(animation, loop: false);
        anim.Animation.Queue(idle, loop: true);
    }
}
