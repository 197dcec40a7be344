using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Skeletons;

namespace Game.Fight.Combat.Fighters;

/// <summary>
/// Plays all animations of a fighter's figure. It knows the names of the common states and adds the fighter's weapon:
/// "katana/" + "idle/fight". Moves play their own animations through it.
/// </summary>
public abstract class AnimControl : Component
{
    public string idleNormal = "idle/normal";
    public string idleFight = "idle/fight";
    public string runNormal = "run";
    public string runFight = "run/fight";
    public string walk = "walk";
    public string jump = "jump/start";
    public string jumpFalling = "jump/falling";
    public string jumpDouble = "jumpRoll";
    public string jumpGrounding = "jump/grounding";
    public string dash = "dash";
    public string die = "die";
    public string dieEnd = "die/end";   // lies dead on the ground

    /// <summary>The stagger of hunters. Enemies have two others.</summary>
    public string getHit = "get_hit/";
    public string restAnim = "idle/tired";
    public string[] knockBackAnims = ["knock_back/start", "knock_back/end", "knock_back/stand_up"];   // fall, end, rise
    public string[] knockupAnims = ["knock_up/start", "knock_up/mid", "knock_up/end"];   // rising, falling, standing up

    /// <summary>Full names by weapon and state, kept since nearly every animation needs one.</summary>
    readonly Dictionary<(string, string), string> names = [];

    protected Character character = null!;
    public SkeletonRenderer anim { get; protected set; } = null!;

    protected AnimationPlayer Player => anim.Animation;

    protected override void OnCreated() => character = Owner<Character>()!;

    // Playing

    /// <summary>Selects the figure to animate. Enemies have only one and ignore the index.</summary>
    public abstract void SetUp(int startIndex);

    /// <summary>Plays an animation at once.</summary>
    public AnimationEntry SetAnim(string animName, bool isLoop = false) => Player.Set(animName, isLoop);

    /// <summary>Plays an animation after the current one.</summary>
    public AnimationEntry AddAnim(string animName, bool isLoop = false) => Player.Queue(animName, isLoop);

    /// <summary>Plays an animation at once.</summary>
    /// <param name="group">Beginning of the name, such as the weapon: "katana/".</param>
    public AnimationEntry SetAnim(string group, string animName, bool isLoop = false) => Player.Set(FullName(group, animName), isLoop);

    /// <summary>Plays an animation after the current one.</summary>
    /// <param name="group">Beginning of the name, such as the weapon: "katana/".</param>
    public AnimationEntry AddAnim(string group, string animName, bool isLoop = false) => Player.Queue(FullName(group, animName), isLoop);
    public AnimationEntry? CurrentTrack => Player.Current;
    public bool IsUsingAnim(string s) => Player.IsPlaying(s);
    public bool IsIdleAnim(string weapon, bool isFight) => Player.IsPlaying(FullName(weapon, isFight ? idleFight : idleNormal));

    /// <summary>Whether the tired animation is playing.</summary>
    public bool IsRest(string weapon) => Player.IsPlaying(FullName(weapon, restAnim));

    /// <summary>Whether the animation of falling is playing, which thrown fighters do not use.</summary>
    public bool IsFalling(string weapon) => Player.IsPlaying(FullName(weapon, jumpFalling));
    public bool Has(string animName) => Player.Has(animName);

    /// <summary>Freezes the figure for some frames: the hit stop when an attack lands.</summary>
    public virtual void Hold(int frames) => anim.Hold(frames);

    /// <summary>Seconds until the current animation ends.</summary>
    public float TimeLeft => Player.Current is { } entry ? Math.Max(0, entry.Duration - entry.Time) : 0;

    /// <summary>The full name of an animation: weapon and state joined.</summary>
    protected string FullName(string weapon, string state)
    {
        if (weapon.Length == 0) return state;
        if (!names.TryGetValue((weapon, state), out var name)) names[(weapon, state)] = name = weapon + state;
        return name;
    }

    // States

    public AnimationEntry Idle(string weapon) => SetAnim(FullName(weapon, idleNormal), true);
    public AnimationEntry IdleFight(string weapon) => SetAnim(FullName(weapon, idleFight), true);
    public AnimationEntry AddIdle(string weapon) => AddAnim(FullName(weapon, idleNormal), true);   // after the current animation
    public AnimationEntry AddIdleFight(string weapon) => AddAnim(FullName(weapon, idleFight), true);   // after the current one
    public AnimationEntry Walk(string weapon) => SetAnim(FullName(weapon, walk), true);
    public AnimationEntry Dash(string weapon) => SetAnim(FullName(weapon, dash), true);
    public AnimationEntry JumpFalling(string weapon) => SetAnim(FullName(weapon, jumpFalling), true);
    public AnimationEntry JumpGrounding(string weapon) => SetAnim(FullName(weapon, jumpGrounding));
    public AnimationEntry Rest(string weapon) => SetAnim(FullName(weapon, restAnim), true);   // plays the tired animation
    public AnimationEntry Die(string weapon) => SetAnim(FullName(weapon, die));   // of hunters and bosses

    /// <summary>Plays the run animation, faster with a speed bonus. Doesn't restart it.</summary>
    public AnimationEntry Run(string weapon)
    {
        if (IsUsingAnim(FullName(weapon, runNormal))) return Player.Current!;
        var entry = SetAnim(FullName(weapon, runNormal), true);
        entry.TimeScale = 1 + character.statBonusHandler.bonusMoveSpeed / 100f;
        return entry;
    }

    /// <summary>Plays the run animation of a fight, always at the same speed. Doesn't restart it.</summary>
    public AnimationEntry RunFight(string weapon) =>
        IsUsingAnim(FullName(weapon, runFight)) ? Player.Current! : SetAnim(FullName(weapon, runFight), true);

    /// <summary>Plays the start of a jump, and after it the falling animation in a loop.</summary>
    public AnimationEntry Jump(string weapon) => QueueLoop(SetAnim(FullName(weapon, jump)), FullName(weapon, jumpFalling));

    /// <summary>Plays the second jump in the air, and after it the falling animation in a loop.</summary>
    public AnimationEntry JumpDouble(string weapon) => QueueLoop(SetAnim(FullName(weapon, jumpDouble)), FullName(weapon, jumpFalling));

    /// <summary>Lets a loop follow an animation that has just begun. Returns that animation.</summary>
    AnimationEntry QueueLoop(AnimationEntry first, string loop)
    {
        AddAnim(loop, true);
        return first;
    }

    /// <summary>Plays one of two stagger animations and returns its length in seconds.</summary>
    public virtual float GetHit(string weapon) => SetAnim(Dice.Range(0, 2) == 0 ? "get_hit/1" : "get_hit/2").Duration;

    /// <summary>The death of most enemies: falls on its back and stays down.</summary>
    public void DeadBack(string weapon)
    {
        SetAnim(FullName(weapon, knockBackAnims[0]));
        AddAnim(dieEnd);
    }

    /// <summary>Plays the rise of a throw, and after it the fall in a loop.</summary>
    public void KnockUp(string weapon) => QueueLoop(SetAnim(FullName(weapon, knockupAnims[0])), FullName(weapon, knockupAnims[1]));

    /// <summary>Plays the first part of a knockback, the fall.</summary>
    public void KnockBackStart(string weapon) => SetAnim(FullName(weapon, knockBackAnims[0]));

    /// <summary>Plays the second part of a knockback. Enemies leave out the first.</summary>
    public void KnockBackMid(string weapon) => SetAnim(FullName(weapon, knockBackAnims[1]));

    /// <summary>Plays the landing after a throw and returns its length in seconds.</summary>
    public float KnockUpEnd(string weapon) => SetAnim(FullName(weapon, knockupAnims[2])).Duration;

    /// <summary>Plays the standing up after a knockback and returns its length in seconds.</summary>
    public float KnockBackEnd(string weapon) => SetAnim(FullName(weapon, knockBackAnims[2])).Duration;

    // Animation events

    /// <summary>Subscribes to the events of all animations. Subscribing twice has no further effect.</summary>
    public void AddEvent(Action<AnimationEntry, AnimationEvent> handler)
    {
        Player.Event -= handler;
        Player.Event += handler;
    }

    public virtual void RemoveEvent(Action<AnimationEntry, AnimationEvent> handler)
    {
        if (anim != null) Player.Event -= handler;
    }

    // Looks

    /// <summary>
    /// Resets the figure's looks: it may have been half in the ground, behind a portal or half dissolved when its last
    /// life ended.
    /// </summary>
    public void Clear()
    {
        Dissolved = 0;
        Tint(Color.White, Vector2.Zero);
        SetMaskInteraction(MaskMode.None);
        GetAnimTrans().Scale = GetAnimTrans().Scale with { Y = 1 };
    }

    public GameObject GetAnimTrans() => anim.Object;
    public void SetMaskInteraction(MaskMode mask) => anim.mask = mask;

    /// <summary>Colours the figure and shifts it a little.</summary>
    public void Tint(Color tint, Vector2 offset)
    {
        if (anim == null) return;
        anim.color = tint;
        anim.offset = offset;
    }

    /// <summary>From 0 (whole) to 1 (gone).</summary>
    public float Dissolved
    {
        get => anim.Look.Dissolve;
        set => anim.Look = anim.Look with { Dissolve = value };
    }
}
