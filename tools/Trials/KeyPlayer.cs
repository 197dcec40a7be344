using System.Numerics;
using Engine.Input;
using Engine.Time;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.ScreenControls;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes.AutoPlay;

namespace Trials;

/// <summary>
/// Fights like a simple player, by pressing keys: runs to the nearest enemy, taps the attack key, uses the skills in turn,
/// dashes and swaps from time to time. Auto-play walks between the fights, chooses cards, and takes over while a fight
/// makes no progress.
/// </summary>
sealed class KeyPlayer
{
    // Frames from one press of a key to the next
    const int AttackInterval = 9, JumpInterval = 45, SkillInterval = 110, DashInterval = 200, SwapInterval = 500;
    const int HurtSwapInterval = 60;   // frames between swaps while the hunter has little health
    const int SecondJumpDelay = 24;   // frames from the first to the second press of a double jump
    const int PressFrames = 4;   // how long a press lasts

    const float KatanaRange = 1.6f, BowRange = 6;   // world units to the enemy at which the hunter stops running
    const float SkillRange = 7;   // world units to the enemy below which the hunter uses skills
    const float HurtShare = 0.25f;   // share of health below which the player swaps sooner

    /// <summary>Seconds without any damage after which auto-play takes over.</summary>
    const double SecondsWithoutDamage = 10;

    readonly HashSet<Key> heldKeys = [];
    int framesInFight;
    int lastTotalHealth;   // of all fighters
    double lastDamage;   // when the sum of all health last changed, in seconds

    static PlayerController Hunter => PlayerController.Instance!;

    /// <summary>One frame of the player: presses and releases keys, or turns auto-play on.</summary>
    public void Frame()
    {
        if (PlayerDungeonBehaviorController.Instance is not { IsDestroyed: false } auto) return;
        var enemy = HasControls ? NearestEnemy(auto) : null;
        var healthNow = TotalHealth(auto);
        if (enemy is null || healthNow != lastTotalHealth) (lastTotalHealth, lastDamage) = (healthNow, Clock.Now);
        if (enemy is null) framesInFight = 0;

        var fights = enemy != null && Clock.Now < lastDamage + SecondsWithoutDamage;
        if (fights == auto.isActive) SetAutoPlay(auto, isOn: !fights);
        HoldOnly(fights ? [.. Keys(enemy!)] : []);
        framesInFight++;
    }

    public void ReleaseKeys() => HoldOnly([]);

    /// <summary>Whether the player can control a hunter now.</summary>
    static bool HasControls => Hunter is { IsReady: true, isDead: false } && DungeonGameUI.Instance is not { IsDestroyed: false, HasControls: false };

    static Character? NearestEnemy(PlayerDungeonBehaviorController auto)
    {
        Character? nearest = null;
        foreach (var enemy in auto.variables.Enemies)
            if (nearest is null || Distance(enemy) < Distance(nearest)) nearest = enemy;
        return nearest;
    }

    static float Distance(Character enemy) => Vector2.Distance(enemy.Position, Hunter.Position);

    /// <summary>The sum of the hunter's and all enemies' health.</summary>
    static int TotalHealth(PlayerDungeonBehaviorController auto)
    {
        var sum = Hunter.currentHp;
        foreach (var enemy in auto.variables.Enemies) sum += enemy.currentHp;
        return sum;
    }

    /// <summary>Turns auto-play on or off, as the player does. The controls of a fight are hidden while it is on.</summary>
    static void SetAutoPlay(PlayerDungeonBehaviorController auto, bool isOn)
    {
        if (DungeonGameUI.Instance is { IsDestroyed: false } view)
        {
            if (isOn) view.StartAuto();
            else view.StopAuto();
            return;
        }
        OnScreenKeyHandler.Instance!.Object.Shown = !isOn;
        if (isOn) auto.StartAuto();
        else auto.StopAuto();
    }

    /// <summary>The keys that the player holds in this frame.</summary>
    IEnumerable<Key> Keys(Character enemy)
    {
        var way = enemy.Position - Hunter.Position;
        var distance = Math.Abs(way.X);
        if (IsDue(AttackInterval)) yield return Key.J;
        if (distance > (Hunter.isRanger ? BowRange : KatanaRange) || Math.Abs(way.Y) > 2.5f && distance > 0.6f) yield return way.X > 0 ? Key.D : Key.A;
        if (way.Y > 2 && IsDue(JumpInterval) || way.Y > 3 && IsDue(JumpInterval, after: SecondJumpDelay)) yield return Key.Space;
        if (distance < SkillRange && IsDue(SkillInterval, after: SkillInterval / 2))
            yield return (framesInFight / SkillInterval % 3) switch { 0 => Key.U, 1 => Key.I, _ => Key.O };
        if (IsDue(DashInterval, after: 150)) yield return Key.K;
        if (IsDue(SwapInterval, after: SwapInterval - PressFrames) || Hunter.currentHp < Hunter.GetMaxHealth() * HurtShare && IsDue(HurtSwapInterval))
            yield return Key.L;
    }

    /// <summary>Whether a key is held in this frame if it is pressed every so many frames.</summary>
    /// <param name="after">Frames from the start of each period to the press.</param>
    bool IsDue(int every, int after = 0) => framesInFight % every >= after && framesInFight % every < after + PressFrames;

    /// <summary>Presses and releases keys so that exactly these are down.</summary>
    void HoldOnly(HashSet<Key> wanted)
    {
        foreach (var key in heldKeys.Except(wanted)) DeviceFeed.Release(key);
        foreach (var key in wanted.Except(heldKeys)) DeviceFeed.Press(key);
        heldKeys.Clear();
        heldKeys.UnionWith(wanted);
    }
}
