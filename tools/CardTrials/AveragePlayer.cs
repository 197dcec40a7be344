using Engine;
using Engine.Input;
using Engine.Time;
using Game.Combat.Hunters;
using Game.Dungeon.Cards;
using Game.Enemies;

namespace CardTrials;

/// <summary>
/// Plays with the keys as most people do: runs to the nearest enemy, strikes on, casts what is ready, swaps and dashes now
/// and then, a little more often when a card rewards it. It decides a few times a second and dodges no blow on purpose.
/// </summary>
sealed class AveragePlayer(BuffData[] hand)
{
    const double SecondsToDecide = 0.25;
    const float ReachOfBlade = 2.8f, ReachOfBow = 8.5f, TooNearForBow = 1.5f, ArmsLength = 1, OnALedge = 1.5f;

    static readonly Key[] held = [Key.A, Key.D, Key.Space, Key.J, Key.K, Key.L, Key.U, Key.I, Key.O], skills = [Key.U, Key.I, Key.O];

    readonly double pauseOfDash = hand.Any(static one => one.buffCard is Bombard_SO or FireSlash_SO or PowerSwing_SO) ? 3 : 4;
    readonly double pauseOfSwap = hand.Any(static one => one.buffCard is Tagteam_SO or ExplosiveTrick_SO) ? 10 : 12;
    readonly float chanceToCast = hand.Any(static one => one.buffCard is SpellCaster_SO or PowerSkillSO or BomToss_SO or ArmorMelt_SO) ? 0.4f : 0.2f;
    float lastX;
    int stuck;
    double nextDecision, nextDash = Clock.Now + 2, nextSwap = Clock.Now + 6;

    static PlayerController Hunters => PlayerController.Instance!;

    public void Act(List<EnemyController> enemies)
    {
        if (Clock.Now < nextDecision) return;
        nextDecision = Clock.Now + SecondsToDecide * Dice.Range(0.7f, 1.3f);
        var wanted = Nearest(enemies) is { } target ? Choose(target) : null;
        foreach (var key in held)
            if (key != wanted) DeviceFeed.Release(key);   // who strikes on goes on with the combo
        if (wanted is { } pressed) DeviceFeed.Press(pressed);
        stuck = wanted is Key.A or Key.D && Math.Abs(Hunters.Position.X - lastX) < 0.01f ? stuck + 1 : 0;
        if (stuck > 1) DeviceFeed.Press(Key.Space);   // over whatever is in the way
        lastX = Hunters.Position.X;
    }

    Key? Choose(EnemyController target)
    {
        var way = target.Position.X - Hunters.Position.X;
        var (ahead, back) = way > 0 ? (Key.D, Key.A) : (Key.A, Key.D);
        var isRovo = Hunters.currentCharacter == PlayerController.Rovo;
        if (Clock.Now >= nextSwap)
        {
            nextSwap = Clock.Now + pauseOfSwap;
            return Key.L;
        }
        if (Math.Abs(way) > (isRovo ? ReachOfBow : ReachOfBlade)) return ahead;
        if (Math.Abs(way) > ArmsLength && Math.Sign(way) != Hunters.GetFacing()) return ahead;
        if (!Hunters.isAirborne && target.Position.Y > Hunters.Position.Y + OnALedge) return Key.Space;
        if (Clock.Now >= nextDash && Math.Abs(way) < 5)
        {
            nextDash = Clock.Now + pauseOfDash;
            return Key.K;
        }
        if (isRovo && Math.Abs(way) < TooNearForBow && Dice.Value < 0.3f) return back;
        return Dice.Value < chanceToCast && ReadySkill() is var skill and >= 0 ? skills[skill] : Key.J;
    }

    /// <summary>Any one that is ready, or -1.</summary>
    static int ReadySkill()
    {
        for (var (skill, tries) = (Dice.Range(0, skills.Length), 0); tries < skills.Length; skill = (skill + 1) % skills.Length, tries++)
            if (Hunters.Moves!.listSkills[skill].timeCoolDown <= Clock.Now) return skill;
        return -1;
    }

    /// <summary>Lets all keys go.</summary>
    public void Rest()
    {
        foreach (var key in held) DeviceFeed.Release(key);
    }

    static EnemyController? Nearest(List<EnemyController> enemies) =>
        enemies.Where(static enemy => !enemy.isDead).MinBy(static enemy => Math.Abs(enemy.Position.X - Hunters.Position.X));
}
