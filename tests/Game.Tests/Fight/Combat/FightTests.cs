/*
 * Plays out fights in a simulated arena and checks what becomes of the fighters: health, position,
 * animation and the signs on screen. Each test builds its own Arena, places enemies or boards,
 * then holds keys with Set or presses them once with Tap. Game time passes only through Run and
 * RunUntil, so every wait is a stretch of simulated seconds, and the limit given to RunUntil is
 * often the real claim of the test. Some tests skip the keys and call the player directly where
 * the input is not the point.
 */
using System.Numerics;
using Engine.Input;
using Engine.Interface;
using Engine.Templates;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hud;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Moves;

namespace Game.Tests.Fight.Combat;

/// <summary>Whole fights, controlled by keys.</summary>
public sealed class FightTests
{
    [Fact]
    public void Zeduz_kills_a_goblin_soldier_with_his_katana()
    {
        using var arena = new Arena();
        var goblin = arena.Enemy;
        // Counts deaths of this goblin by this player. The check for exactly 1 catches a missing
        // death event as well as a repeated one.
        var fallen = 0;
        void Count(Character victim, Character? killer, int skill) { if (victim == goblin && killer == arena.Player) fallen++; }
        Character.onDie += Count;

        Assert.True(arena.RunUntil(() => goblin.isDead, 20, () => Fight(arena, goblin)), "the goblin is still alive");
        // One more second gives a second death event the chance to show up in the count, and the
        // health bars the time to disappear.
        arena.Run(1);
        // The event belongs to the type and not to the arena, so the handler would outlive this
        // test if it stayed subscribed.
        Character.onDie -= Count;

        Assert.Equal(1, fallen);
        Assert.False(arena.Player.isDead);
        Assert.Matches(@"^\d+ Hits$", arena.Display<Label>("ComboBadge/Hits").Text);
        Assert.DoesNotContain(arena.Bars, static bar => bar.Object.Shown);
    }

    /// <summary>Runs towards the enemy and attacks once it is in reach.</summary>
    static void Fight(Arena arena, EnemyController enemy)
    {
        // Called during RunUntil, so the keys follow the enemy's position. The ranges overlap on
        // purpose of the approach: at an offset of 3.2 both D and J are held, at 2 only J, and at
        // -5 only A. Each Set also releases a key whose condition no longer holds.
        var offset = enemy.Position.X - arena.Player.Position.X;
        arena.Set(Key.D, offset > 3);
        arena.Set(Key.A, offset < -3);
        arena.Set(Key.J, Math.Abs(offset) < 3.5f);
    }

    [Theory, InlineData(3), InlineData(4.5f), InlineData(5.5f)]
    public void First_cut_reaches_an_enemy_that_is_a_step_away(float away)
    {
        using var arena = new Arena();
        var goblin = arena.Target(away);

        arena.Tap(Key.J);

        // Targets start with Arena.Sturdy health, so any value below it means a hit. The limit of
        // 0.25 seconds leaves room for the first cut only.
        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 0.25));
    }

    [Fact]
    public void Second_cut_reaches_an_enemy_that_was_too_far_away_for_the_first()
    {
        using var arena = new Arena();
        var goblin = arena.Target(6.2f);

        // The key stays held so that the combo goes on to its second cut. The target stands at
        // 6.2, beyond the 5.5 that the first cut is tested for, and the limit grows to 0.45
        // seconds to match.
        arena.Set(Key.J, true);

        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 0.45));
    }

    [Fact]
    public void Third_cut_does_not_carry_Zeduz_past_an_enemy()
    {
        using var arena = new Arena();
        // Without the default enemy, only the two placed targets can attract the cuts.
        arena.Enemy.Hide();
        var (near, far) = (arena.Target(1.5f), arena.Target(5));
        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => arena.Player.Moves!.count == 3, 2));

        // The near target vanishes just as the third cut begins, which leaves the far one as the
        // only enemy ahead.
        near.Hide();
        arena.Run(0.3);

        // The difference is signed: a negative value would mean that Zeduz has slid past the
        // target, and more than 3 that he has stayed too far behind.
        Assert.InRange(far.Position.X - arena.Player.Position.X, 1, 3);
    }

    [Fact]
    public void Rovo_hits_with_arrows_after_a_swap_and_cannot_swap_back_at_once()
    {
        using var arena = new Arena();
        arena.Tap(Key.L);
        Assert.Equal(PlayerController.Rovo, arena.Player.currentCharacter);

        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => arena.Enemy.currentHp < arena.Enemy.cInfo.hp, 5), "no arrow hits");
        arena.Set(Key.J, false);
        // The key is released first, then the stuck arrows are collected once. The wait below
        // follows exactly these arrows until none is in use.
        var stuck = Arena.All<StuckArrow>();
        Assert.NotEmpty(stuck);
        Assert.True(arena.RunUntil(() => stuck.TrueForAll(static arrow => !arrow.IsUsing()), 3), "a stuck arrow never disappears");

        arena.Tap(Key.L);   // the swap is still on cooldown
        Assert.Equal(PlayerController.Rovo, arena.Player.currentCharacter);
    }

    [Theory]
    [InlineData(0)]   // at the same place
    [InlineData(2)]
    [InlineData(6)]
    public void Every_arrow_hits_a_goblin_ahead_at_any_distance(float away)
    {
        using var arena = new Arena();
        arena.Tap(Key.L);
        var goblin = arena.Enemy;
        goblin.Object.Position = arena.Player.Position + new Vector2(away, 0);
        goblin.SetFreeze(true);
        // Enough health to survive all three shots, so that a miss cannot be confused with a dead
        // target.
        goblin.cInfo.hp = goblin.currentHp = 1_000_000;
        for (var shot = 0; shot < 3; shot++)
        {
            // Read anew for each shot, because health keeps falling and only a further loss proves
            // that this arrow hit.
            var before = goblin.currentHp;
            arena.Set(Key.J, true);
            Assert.True(arena.RunUntil(IsHit, 0.7), $"shot {shot + 1} misses");

            bool IsHit()
            {
                goblin.Object.Position = arena.Player.Position + new Vector2(away, 0);   // a hit unfreezes it, and it would step behind her
                return goblin.currentHp < before;
            }
        }
    }

    [Fact]
    public void Arrow_flies_below_a_board_at_the_height_of_the_bow()
    {
        using var arena = new Arena();
        arena.Tap(Key.L);
        var goblin = arena.Target(7);
        // The board lies between the two, 4 ahead with the goblin at 7, and just 0.1 above the
        // greatest bow height. An arrow that rises on its way would meet it.
        Arena.Ground(arena.Player.Position + new Vector2(4, HunterArrow.MaxBowHeight + 0.1f), new Vector2(2, 0.3f), isOneWay: true);

        arena.Tap(Key.J);

        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 1));
    }

    [Fact]
    public void Arrow_aims_at_an_enemy_rather_than_at_a_nearer_pot()
    {
        using var arena = new Arena();
        arena.Tap(Key.L);
        var goblin = arena.Target(7);
        // At 4 ahead and 3.5 up, the pot is about 5.3 away, nearer than the goblin at 7. Choosing
        // a target by distance alone would pick the pot.
        Assets.Copy("Pot").Position = arena.Player.Position + new Vector2(4, 3.5f);

        arena.Tap(Key.J);

        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 1));
    }

    [Fact]
    public void Piercing_arrow_hits_every_goblin_in_a_dense_crowd()
    {
        using var arena = new Arena();
        arena.Tap(Key.L);
        // The goblins stand only 0.1 apart, so an arrow can meet several of them within one step
        // of its flight. A single one with full health fails the test.
        var crowd = arena.Targets(5, 5.1f, 5.2f, 5.3f, 5.4f, 5.5f);
        arena.Player.GetEffectHandler().ApplyEffect(StyleBuffType.Piercing);

        arena.Tap(Key.J);
        arena.Run(1);

        Assert.DoesNotContain(crowd, static goblin => goblin.currentHp == Arena.Sturdy);
    }

    [Fact]
    public void Heavy_hit_freezes_both_fighters_briefly_and_knocks_the_enemy_back()
    {
        using var arena = new Arena();
        var goblin = arena.WaitForEntrance(arena.Spawn("GoblinSoldier", 2));
        goblin.cInfo.hp = goblin.currentHp = 1_000_000;
        var from = goblin.Position.X;
        // The side on which the goblin stands, 1 or -1. Multiplying by it makes a push away from
        // the player positive on either side: from -2 to -2.8 gives -0.8 * -1 = 0.8.
        var away = Math.Sign(from - arena.Player.Position.X);

        arena.Player.GetAttackHandler().Attack(goblin, isFinalAttack: true, isUpdate: true, null);
        // Two frames let the hit take hold. The animation time must then be exactly the same three
        // frames later, which shows that the goblin is frozen.
        arena.Run(2 / 60.0);
        var atHit = goblin.animControl.CurrentTrack!.Time;
        arena.Run(3 / 60.0);
        Assert.Equal(atHit, goblin.animControl.CurrentTrack!.Time);

        arena.Run(0.35);
        Assert.InRange((goblin.Position.X - from) * away, 0.4f, 1.5f);
    }

    [Theory]
    [InlineData(PlayerController.Zeduz)]
    [InlineData(PlayerController.Rovo)]
    public void Attacking_hunter_hovers_in_the_air_and_then_comes_down(int hunter)
    {
        using var arena = new Arena();
        if (hunter == PlayerController.Rovo) arena.Tap(Key.L);
        var ground = arena.Player.Position.Y;
        arena.Tap(Key.Space);
        arena.Run(0.1);
        arena.Set(Key.J, true);
        arena.Run(0.2);
        var atHit = arena.Player.Position.Y;
        arena.Run(0.4);
        // Without hovering, the hunter would be below the height at the hit after 0.4 seconds. The
        // attack key stays held from here on, so the descent has to come despite it.
        Assert.InRange(arena.Player.Position.Y - atHit, 0, 2);

        Assert.True(arena.RunUntil(() => arena.Player.Position.Y < ground + 0.1f, 3));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Combo_in_the_air_always_starts_with_its_first_attack(bool partnerLanded)
    {
        using var arena = new Arena();
        var player = arena.Player;
        arena.Enemy.Hide();
        // Two ways to leave a combo unfinished: break it off in the air at count 2 by swapping, or
        // run on after reaching count 4 on the ground.
        if (partnerLanded) arena.Tap(Key.Space);
        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => player.Moves!.count == (partnerLanded ? 2 : 4), 3), "no combo");
        arena.Set(Key.J, false);
        if (partnerLanded)
        {
            Assert.True(player.ChangeCharacter());
            // The condition itself performs the swap: ChangeCharacter is tried again and again
            // until the cooldown lets it return true, which brings the first hunter back.
            Assert.True(arena.RunUntil(player.ChangeCharacter, 12));
        }
        else
        {
            arena.Set(Key.D, true);
            Assert.True(arena.RunUntil(() => player.isRunning, 1), "the hunter does not run on");
        }

        arena.Tap(Key.Space);
        // The hunter has to be off the ground before J is pressed, or a ground attack would start
        // instead.
        arena.Run(0.1);
        arena.Tap(Key.J);
        Assert.EndsWith("jump_attack/combo_1", player.Figure.CurrentTrack!.Name);
    }

    [Fact]
    public void Partner_swapped_in_before_the_plunge_attack_does_not_plunge()
    {
        using var arena = new Arena();
        arena.Enemy.Hide();
        arena.Tap(Key.Space);
        arena.Run(0.3);
        arena.Set(Key.J, true);
        // This track marks the last moment before the plunge, so the swap has to follow at once.
        Assert.True(arena.RunUntil(() => arena.Player.Figure.CurrentTrack!.Name.EndsWith("combo_4_1"), 3), "the combo has no end");
        arena.Set(Key.J, false);
        arena.Tap(Key.L);
        Assert.Equal(PlayerController.Rovo, arena.Player.currentCharacter);

        // Greatest downward speed, with the sign turned round so that falling counts as positive.
        // At least 1 proves that the partner falls at all, and at most 40 that she does not
        // plunge.
        var fastest = 0f;
        arena.Run(1, () => fastest = Math.Max(fastest, -arena.Player.rb.Velocity.Y));
        Assert.InRange(fastest, 1, 40);
    }

    [Fact]
    public void Partner_replaces_a_fallen_hunter_and_both_revive_after_the_countdown()
    {
        using var arena = new Arena();
        void Defeat()
        {
            arena.Player.currentHp = 1;
            arena.Player.Hurt(1_000_000, arena.Enemy);
            arena.Run(0.1);
        }
        Defeat();
        Assert.Equal((PlayerController.Rovo, false), (arena.Player.currentCharacter, arena.Player.isDead));
        Assert.True(arena.Controls.deadMarker!.Shown);
        // Twelve seconds outlast the swap cooldown, so the refused swap below is due to the fallen
        // partner.
        arena.Run(12);
        arena.Tap(Key.L);
        Assert.Equal(PlayerController.Rovo, arena.Player.currentCharacter);

        // With the partner still down, nobody can step in, so this defeat is a real death and
        // starts the countdown.
        Defeat();
        Assert.True(arena.Player.isDead);
        Assert.True(ReviveCountDownPanel.Instance!.Object.Shown);
        Assert.True(arena.RunUntil(() => !arena.Player.isDead, 5));
        arena.Run(0.5);
        Assert.False(arena.Controls.deadMarker.Shown);
        Assert.False(ReviveCountDownPanel.Instance.Object.Shown);
    }

    [Fact]
    public void Healing_continues_for_the_same_hunter_after_a_swap()
    {
        using var arena = new Arena();
        var player = arena.Player;
        // Sets 10 health for the active hunter and 20 for the waiting one. The two heals add up to
        // 10 + 130 = 140. After the swap that total belongs in storeCurrentHp, while the new
        // hunter keeps 20.
        player.SetHealth(10, 20);
        player.Heal(100);
        player.Heal(30);
        arena.Run(0.1);
        Assert.True(player.ChangeCharacter());
        arena.Run(1);
        Assert.Equal((20, 140), (player.currentHp, player.storeCurrentHp));
    }

    [Fact]
    public void Hunter_killed_while_healing_can_be_healed_after_a_revival()
    {
        using var arena = new Arena();
        var player = arena.Player;
        // The partner has no health left, so the lethal hit below kills the player instead of
        // causing a swap.
        player.SetHealth(10, 0);
        player.Heal(player.GetMaxHealth());
        arena.Run(0.1);
        player.Hurt(1_000_000, arena.Enemy);
        Assert.True(player.isDead);
        arena.Run(0.1);
        player.Revive();

        // Starts again from 10, so a full heal of 100 ends at exactly 110. A heal left over from
        // before the death would disturb that sum or block the new one.
        player.SetHealth(10, player.storeCurrentHp);
        player.Heal(100);
        Assert.True(arena.RunUntil(() => player.currentHp == 110, 2), $"{player.currentHp} health");
    }
}
