/*
 * Plays short scripted scenes with the keys and checks that the hunters respond as intended:
 * combos, jumps, dashes, aiming, knockback, the camera, slopes and edges. Most tests build an
 * arena, hide its enemies, place a target and then drive the fight in steps of 1/60 second. Set
 * changes the state of a key and leaves it so, while Tap presses and releases it; the key L swaps
 * Zeduz for Rovo. RunUntil returns false when its time runs out, so its result is itself the
 * check. Targets start with a health of Arena.Sturdy, so a lower value proves a hit.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.Attacks;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Moves;
using Game.Fight.Hunters.ScreenControls;
using Game.Shell;

namespace Game.Tests.Fight.Hunters;

/// <summary>How the controls feel: every press counts, and the hunters do what the player intends.</summary>
public sealed class FeelTests
{
    /// <summary>
    /// Hides only the enemies present now, so it has to be called before a test places its own
    /// target.
    /// </summary>
    static void HideEnemies(Arena arena) => arena.Enemies.ForEach(static enemy => enemy.Object.Hide());

    [Theory]
    [InlineData(12)]
    [InlineData(10)]
    [InlineData(9)]
    public void Five_quick_presses_make_a_combo(int framesApart)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var (attacks, last) = (0, 0.0);
        for (var frame = 0; frame < 120; frame++)
        {
            // Five presses, each 3 frames long, start at multiples of framesApart. With 12 they
            // come at frames 0, 12, 24, 36 and 48, and the rest of the 2 seconds lets late attacks
            // begin.
            if (frame < 5 * framesApart && frame % framesApart == 0) arena.Set(Key.J, true);
            if (frame % framesApart == 3) arena.Set(Key.J, false);
            arena.Run(1 / 60.0);
            // A later starting time marks a new attack, so an attack that lasts many frames counts
            // once.
            if (arena.Player.Moves!.AttackBegan > last) (attacks, last) = (attacks + 1, arena.Player.Moves.AttackBegan);
        }
        Assert.InRange(attacks, 4, 5);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Path_search_assumes_the_hunters_real_jump_and_speed(int hunter)
    {
        using var arena = new Arena();
        var player = arena.Player;
        // The path search plans with numbers of its own. If the hunter's jump or speed changes
        // without them, it plans jumps that cannot be made or misses some that can.
        Assert.Equal((DoubleJump.Speed, DoubleJump.RunSpeed), (player.forceToJump, player.cInfos[hunter].movementSpeed));
        Assert.Equal(DoubleJump.Gravity, player.rb.GravityScale * Physics.Gravity.Length(), 0.1f);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(9)]
    public void Jump_pressed_just_before_landing_follows_it(int framesBefore)
    {
        using var arena = new Arena();
        var player = arena.Player;
        // Has two uses. With a negative press it never touches the key during the fall and returns
        // the frame of the landing. Otherwise it presses Space in that frame and returns
        // framesBefore + 8 frames later. With a landing at 50 and framesBefore = 5, it presses at
        // 45 and returns at 58, 8 frames after the expected landing.
        int Fall(int press)   // frames until the ground is reached after two jumps
        {
            arena.Tap(Key.Space);
            arena.Run(0.3);
            // Uses up the second jump, so a further press can only work from the ground.
            arena.Tap(Key.Space);
            for (var frame = 0; ; frame++)
            {
                if (frame == press) arena.Set(Key.Space, true);
                if (frame == press + 3) arena.Set(Key.Space, false);
                if (press < 0 ? !player.isAirborne : frame == press + framesBefore + 8) return frame;
                arena.Run(1 / 60.0);
            }
        }
        // With -9, neither press nor press + 3 is ever equal to a frame, so this fall only
        // measures.
        var landing = Fall(-9);
        arena.Run(0.5);
        Fall(landing - framesBefore);
        // Rising 8 frames after the landing can only come from the early press.
        Assert.True(player.isAirborne && player.rb.Velocity.Y > 0);
    }

    [Theory]
    [InlineData(false, 9)]
    [InlineData(true, 4)]
    public void Dash_works_while_the_attack_key_is_tapped_or_held(bool taps, float least)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var from = 0f;
        for (var frame = 0; frame < 80; frame++)
        {
            // Tapping holds the key for 4 of every 7 frames; otherwise it stays down throughout.
            arena.Set(Key.J, !taps || frame % 7 < 4);
            arena.Set(Key.K, frame is >= 60 and < 63);
            // The distance is measured from the first frame of the dash key, over the last 20
            // frames, a third of a second.
            if (frame == 60) from = arena.Player.Position.X;
            arena.Run(1 / 60.0);
        }
        Assert.True(arena.Player.Position.X - from > least);
    }

    [Fact]
    public void Hunter_attacks_an_enemy_behind_and_then_runs_on_facing_forward()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        // The goblin stands behind a hunter who runs to the right.
        arena.Target(-1.5f);
        arena.Set(Key.D, true);
        arena.Run(0.05);
        arena.Tap(Key.J);
        arena.Run(0.1);
        Assert.Equal(-1, arena.Player.GetFacing());

        // Running must resume by itself, as the direction key has been down all the time.
        Assert.True(arena.RunUntil(() => arena.Player.rb.Velocity.X > 5, 1), "the hunter does not run on");
        Assert.Equal(1, arena.Player.GetFacing());
    }

    [Fact]
    public void Rovo_turns_to_an_enemy_in_range_unless_a_direction_is_held()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Target(-7);
        arena.Tap(Key.L);
        // No direction is held here, so the skill may turn Rovo to the goblin 7 behind her.
        arena.Tap(Key.U);
        Assert.Equal(-1, arena.Player.GetFacing());

        arena.Run(2);
        // The held direction now outweighs the same goblin behind her.
        arena.Set(Key.D, true);
        arena.Run(0.05);
        arena.Tap(Key.J);
        arena.Run(0.1);
        Assert.Equal(1, arena.Player.GetFacing());
    }

    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    public void Direction_key_ends_an_attack_only_after_its_hit(int framesAfter)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var goblin = arena.Target(2);
        arena.Tap(Key.J);
        // The two frames subtracted count for the tap itself: 2 presses the direction at once, and
        // 5 presses it 3 frames later.
        arena.Run((framesAfter - 2) / 60.0);
        arena.Set(Key.D, true);
        arena.Run(0.25);
        // Both must hold: the direction key may not cancel the attack before it hits, nor be
        // ignored once it has.
        Assert.True(goblin.currentHp < Arena.Sturdy);
        Assert.True(arena.Player.isRunning);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Dashing_hunter_is_invulnerable_unless_the_tables_say_otherwise(bool isHitWhileDashing)
    {
        using var arena = new Arena();
        SheetDataManager.Instance.gameInfo.gethitWhileDashing = isHitWhileDashing;
        var (player, goblin) = (arena.Player, arena.Enemy);
        arena.WaitForEntrance(goblin);
        // Tries two ways to do damage, a regular attack and one that goes through the defence, so
        // both have to respect the dash.
        void HitPlayer()
        {
            goblin.GetAttackHandler().Attack(player, isFinalAttack: true, isUpdate: true, null);
            player.HurtThroughDefByObject(10, goblin.Object);
        }
        arena.Tap(Key.K);
        HitPlayer();
        // That the hunter still dashes is checked too; otherwise the hits might have come too late
        // to show anything.
        Assert.Equal((isHitWhileDashing, true), (player.currentHp < player.GetMaxHealth(), player.isDashing));

        arena.Run(0.5);
        // After the dash, the same hits must hurt whatever the setting is.
        HitPlayer();
        Assert.True(player.currentHp < player.GetMaxHealth());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Jump_reaches_its_height_while_the_attack_key_is_held(bool byRovo)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        if (byRovo) arena.Tap(Key.L);
        var ground = arena.Player.Position.Y;
        arena.Set(Key.J, true);
        arena.Run(0.4);
        arena.Tap(Key.Space);
        // Attacks in the air that slowed the rise would keep the hunter below this height.
        Assert.True(arena.RunUntil(() => arena.Player.Position.Y - ground > 5, 0.5));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Running_hunter_reaches_and_hits_the_next_enemy_while_the_attack_key_is_held(bool byRovo)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        if (byRovo) arena.Tap(Key.L);
        // Far out of reach, so the hunter must keep running although the attack key is down.
        var goblin = arena.Target(24);
        var health = goblin.currentHp;
        foreach (var key in new[] { Key.J, Key.D }) arena.Set(key, true);
        Assert.True(arena.RunUntil(() => goblin.currentHp < health, 4));
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(0.8)]
    public void Held_attack_key_does_not_delay_running_when_no_enemy_is_near(double after)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Set(Key.J, true);
        arena.Run(after);
        arena.Set(Key.D, true);
        // The key is pressed at different moments of the attacks, and none of them may hold the
        // hunter back for more than 0.2 seconds.
        Assert.True(arena.RunUntil(() => arena.Player.isRunning, 0.2));
    }

    [Theory]
    [InlineData(true, -0.7f)]
    [InlineData(true, -0.9f)]
    [InlineData(true, -1.1f)]
    [InlineData(false, -1.1f)]
    [InlineData(false, -4.5f)]
    public void Held_attack_key_hits_an_enemy_behind_the_hunter(bool byRovo, float away)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        if (byRovo) arena.Tap(Key.L);
        // Makes the hunter face right, so that a negative distance lies behind. This also moves
        // the hunter a little, which is why the goblin is placed again from the new position
        // below.
        arena.Tap(Key.D);
        var goblin = arena.Target(away);
        goblin.Object.Position = arena.Player.Position + new Vector2(away, 0);
        var health = goblin.currentHp;
        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => goblin.currentHp < health, 2));
    }

    [Theory]
    [InlineData(0.4f, -1.5f)]
    [InlineData(-1.5f, 1)]
    public void Arrow_hits_an_enemy_that_runs_past_Rovo_while_she_draws(float from, float to)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Tap(Key.L);
        var goblin = arena.Target(from);
        arena.Tap(Key.J);
        // The goblin changes sides once the attack has begun: from 0.4 in front to 1.5 behind, or
        // from behind to the front. Rovo has to aim when she shoots and not only when she starts
        // to draw.
        goblin.Object.Position = arena.Player.Position + new Vector2(to, 0);
        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 1));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 2.4f)]
    public void Rovo_hits_close_enemies_on_a_lower_step_or_a_platform_above(float hers, float his)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Tap(Key.L);
        var goblin = arena.Target(0);
        var floor = arena.Player.Position;
        var size = new Vector2(8, 0.2f);
        // The two platforms meet at 0.5: this one spans -7.5 to 0.5 and the next 0.5 to 8.5. Rovo
        // stands at 0 and the goblin at 1.2, either 1 below her or 2.4 above.
        Arena.Ground(floor + new Vector2(-3.5f, hers), size, isOneWay: true);   // she stands at its edge
        Arena.Ground(floor + new Vector2(4.5f, his), size, isOneWay: true);
        arena.Player.Position = floor + new Vector2(0, hers);
        goblin.Object.Position = floor + new Vector2(1.2f, his);
        arena.Run(0.3);
        arena.Player.Flip(1);
        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 2));
    }

    [Fact]
    public void Rovo_ignores_an_enemy_behind_a_pillar_and_turns_to_a_reachable_one()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Tap(Key.L);
        // Both goblins are equally far away, so distance cannot decide between them.
        var (hidden, open) = (arena.Target(2.6f), arena.Target(-2.6f));
        Arena.Ground(arena.Player.Position + new Vector2(1.3f, 4), new Vector2(0.6f, 4));   // the pillar
        // Shows that she starts out facing the hidden goblin, so she really has to turn.
        Assert.Equal(1, arena.Player.GetFacing());

        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => open.currentHp < Arena.Sturdy, 2), "Rovo does not turn");
        Assert.Equal(Arena.Sturdy, hidden.currentHp);
    }

    [Fact]
    public void Held_attack_key_keeps_hitting_a_launched_enemy_after_a_jump()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var goblin = arena.Target(2);
        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => goblin.isAirborne, 2));
        // Read only after the launch, so the hits that threw the goblin up do not count.
        var health = goblin.currentHp;
        arena.Tap(Key.Space);
        Assert.True(arena.RunUntil(() => goblin.currentHp < health, 0.3));
        Assert.True(goblin.isAirborne);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Launched_enemy_can_be_juggled_by_either_hunter(bool partner)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var goblin = arena.Target(2);
        // Three taps with pauses carry the combo to the hit that launches the goblin.
        for (var hit = 0; hit < 3; hit++)
        {
            arena.Tap(Key.J);
            arena.Run(0.28);
        }
        Assert.True(goblin.isAirborne);

        var (cuts, health) = (0, goblin.currentHp);
        arena.Tap(Key.Space);
        arena.Run(0.05);
        if (partner) arena.Tap(Key.L);
        arena.Set(Key.J, true);
        arena.RunUntil(() => !goblin.isAirborne, 3, () =>
        {
            // Counts frames in which health has changed, so several hits within one frame make one
            // cut.
            if (goblin.currentHp == health) return;
            (cuts, health) = (cuts + 1, goblin.currentHp);
        });
        Assert.InRange(cuts, partner ? 2 : 3, 4);
        // The name of the track shows which hunter is attacking: the bow is Rovo's, the fourth
        // combo Zeduz's.
        Assert.Contains(partner ? "bow/" : "combo_4_", arena.Player.Figure.CurrentTrack!.Name);
    }

    [Fact]
    public void Left_mouse_button_attacks_and_keeps_showing_the_keyboard_controls()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var place = new Vector2(700, 300);
        DeviceFeed.Point(place);
        DeviceFeed.Press(Key.MouseLeft);
        // The click arrives both as a key and as a touch at the same place. The touch must not
        // switch the screen to the touch controls.
        DeviceFeed.TouchDown(0, place);
        arena.Run(0.05);
        Assert.True(arena.Player.Moves!.isAttacking);
        // The release in this tap must not end the attack, because the mouse button is still down.
        arena.Tap(Key.J);
        Assert.True(arena.Controls.isAttacking, "releasing the key ends the attack of the mouse button");
        arena.Player.ReleaseControls();
        arena.Run(0.05);
        Assert.True(arena.Controls.isAttacking, "a pause ends the attack");
        DeviceFeed.Release(Key.MouseLeft);
        DeviceFeed.TouchUp(0, place);
        arena.Run(0.05);
        Assert.Equal((false, Device.Keys), (arena.Controls.isAttacking, ControlsLayout.Device));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Camera_shows_the_ground_below_a_hunter_high_in_the_air(bool fights)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var ground = arena.Player.Position.Y;
        var stage = new GameObject("Bounds") { Position = arena.Player.Position + new Vector2(0, 2) };
        // The bounds reach from 7 below the hunter's start to 11 above it, so they alone do not
        // keep the ground in view.
        CameraController.Instance!.SetUp(stage.Add(new BoxCollider { Size = new Vector2(40, 18), IsTrigger = true }));   // as above a dungeon's upper floor
        arena.Tap(Key.Space);
        arena.Run(0.35);
        arena.Tap(Key.Space);
        arena.Run(0.3);
        arena.Set(Key.J, fights);
        arena.Run(fights ? 0.5 : 0.1);
        var camera = Camera.Main!;
        // Makes sure that the hunter is high enough to put the camera to the test.
        Assert.True(arena.Player.Position.Y - ground > 7);
        Assert.InRange(ground, camera.Object.Position.Y - camera.HalfHeight + 1.6f, camera.Object.Position.Y);   // not hidden by the row of keys
        Assert.InRange(arena.Player.Position.Y, ground, camera.Object.Position.Y + camera.HalfHeight - 3);
    }

    [Theory]
    [InlineData(1280, 720, 0)]
    [InlineData(960, 1040, 8)]   // half of a screen; the view is ahead of the area
    public void Camera_keeps_a_hunter_in_a_wide_view_on_the_screen(int width, int height, float ahead)
    {
        using var arena = new Arena();
        arena.World.Resize(width, height);
        HideEnemies(arena);
        var area = Engine.Templates.Assets.Copy("ViewArea");
        area.Find("View")!.LocalPosition = new Vector2(ahead, 0);
        // The area is 20 wide and centred 12 ahead, so it begins 2 in front of the hunter, who
        // enters it from outside.
        area.Position = arena.Player.Position + new Vector2(12, 0);
        area.Get<BoxCollider>()!.Size = new Vector2(20, 20);
        arena.Run(0.1);
        // Runs in, waits 3 seconds so the camera can settle, then runs on for 5. The hunter is
        // checked in every frame, so a short loss of sight fails as well.
        foreach (var (isRunning, seconds) in ((bool, double)[])[(true, 0.4), (false, 3), (true, 5)])
        {
            arena.Set(Key.D, isRunning);
            arena.Run(seconds, () => Assert.True(Camera.Main!.Sees(arena.Player.Position)));
        }
        arena.Set(Key.D, false);
    }

    [Fact]
    public void Camera_stops_shaking_while_the_game_is_paused()
    {
        using var arena = new Arena();
        var camera = CameraController.Instance!;
        camera.ShakeCam(8, 0.5f);
        arena.Run(0.1);
        // Shows that the camera is shaking at all before the pause begins.
        Assert.NotEqual(Vector2.Zero, camera.Object.DrawOffset);
        // Game time stands still while frames go on, so the shake must not depend on game time to
        // end.
        Clock.Scale = 0;
        arena.Run(1);
        Assert.Equal(Vector2.Zero, camera.Object.DrawOffset);
    }

    [Theory]
    [InlineData("GoblinSoldier", 1, 6)]
    [InlineData("GiantSoldier", 0, 1)]
    public void Knockback_of_a_killing_hit_keeps_the_enemy_on_the_screen(string kind, float least, float most)
    {
        using var arena = new Arena();
        var enemy = arena.WaitForEntrance(arena.Spawn(kind, 2));
        // Any damage now kills, so the knockback measured is that of the last hit.
        enemy.currentHp = 1;
        var from = enemy.Position.X;
        arena.Player.GetAttackHandler().Attack(enemy, isFinalAttack: false, isUpdate: false, null);
        arena.Run(1.5);
        Assert.InRange(Math.Abs(enemy.Position.X - from), least, most);
    }

    [Fact]
    public void Swap_button_shows_the_partner_and_has_a_cooldown_only_after_a_swap()
    {
        using var arena = new Arena();
        var ring = arena.Controls.coolDownTimers[(int)ControlAction.Switch]!;
        var face = arena.Controls.iconCharacterImg!;
        // The button shows the hunter who would come in, so the picture is Rovo's while Zeduz
        // fights and changes with the swap.
        Assert.Equal((true, "icons/controls/switch-rovo"), (ring.isReady, face.Sprite!.Name));
        arena.Tap(Key.L);
        Assert.Equal((false, "icons/controls/switch-zeduz"), (ring.isReady, face.Sprite!.Name));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(8)]
    public void Arrow_shot_in_the_air_hits_an_enemy_on_the_ground(float away)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Tap(Key.L);
        var goblin = arena.Target(away);
        arena.Tap(Key.Space);
        // Lets the hunter rise first, so the arrow has to be aimed downwards.
        arena.Run(0.1);
        arena.Tap(Key.J);
        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 1));
    }

    [Theory]
    [InlineData("GoblinSoldier", false)]
    [InlineData("MutantSoldier", false)]
    [InlineData("MutantSoldier", true)]
    public void Held_attack_key_cannot_stagger_an_enemy_permanently(string kind, bool byRovo)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        if (byRovo) arena.Tap(Key.L);
        var enemy = arena.WaitForEntrance(arena.Spawn(kind, 4));
        // With this much health the enemy should outlast the 20 seconds of attacks.
        enemy.cInfo.hp = enemy.currentHp = Arena.Sturdy;
        var free = 0;
        arena.Set(Key.J, true);
        arena.Run(20, () => free += enemy.isCC ? 0 : 1);
        // 20 * 60 / 5 is 240, so the enemy must be free to act in more than a fifth of the 1200
        // frames.
        Assert.True(free > 20 * 60 / 5, $"free for {free / 60.0:0.0} of 20 s");
    }

    [Fact]
    public void Thrown_hunter_cannot_be_thrown_again_at_once()
    {
        using var arena = new Arena();
        var player = arena.Player;
        var hit = new ComboHit(0, [new GameStatusEffect(BattleEffectType.Knockback, value: 8)], 0);
        // Health is filled up before each throw, because the test repeats the throw in every frame
        // and only its effect matters.
        void Throw()
        {
            player.currentHp = player.GetMaxHealth();
            arena.Enemy.GetAttackHandler().Attack(player, isFinalAttack: false, isUpdate: true, hit);
        }
        Throw();
        Assert.True(player.isCC);
        Assert.True(arena.RunUntil(() => !player.isCC, 3, Throw));
        // The protection starts when the hunter is free again: it must last for 0.35 seconds and
        // end within the next 0.2, although throws keep coming.
        Assert.False(arena.RunUntil(() => player.isCC, 0.35, Throw), "thrown again before the player could get away");
        Assert.True(arena.RunUntil(() => player.isCC, 0.2, Throw));
    }

    [Fact]
    public void Knockback_right_after_a_dash_goes_as_far_as_any_other()
    {
        Assert.Equal(Flight(afterDash: false), Flight(afterDash: true), 0.2f);

        static float Flight(bool afterDash)
        {
            using var arena = new Arena();
            HideEnemies(arena);
            var player = arena.Player;
            if (afterDash)
            {
                player.Dash();
                arena.Run(0.2);
                // Ends the dash by force. Whatever it left changed, such as speed or gravity,
                // would show in the distance of the knockback.
                player.CancelDashing();
            }
            // Read after the dash, so its own distance is not counted.
            var from = player.Position.X;
            player.GetEffectHandler().ApplyKnockback(arena.Enemy, 8);
            arena.Run(1);
            return Math.Abs(player.Position.X - from);
        }
    }

    [Fact]
    public void Hunter_knocked_off_a_step_lies_on_the_ground_below()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var player = arena.Player;
        // Ground returns the middle of the top, so the hunter stands on a block only 1 wide and is
        // sure to be pushed off it.
        player.Position = Arena.Ground(player.Position + new Vector2(0, 2), new Vector2(1, 0.5f));
        arena.Run(0.2);
        player.GetEffectHandler().ApplyKnockback(arena.Enemy, 8);

        arena.Run(0.7);
        // Leaving the block must not keep the hunter marked as airborne once the ground below is
        // reached.
        Assert.Equal((false, "katana/knock_back/start"), (player.isAirborne, player.Figure.CurrentTrack!.Name));
    }

    [Theory]
    [InlineData(14, 1)]   // ends on the slope
    [InlineData(19, 1)]   // goes over its top
    [InlineData(28, -1)]   // down it
    public void Dash_over_a_slope_stays_on_the_ground(float from, int direction)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Player.Object.Position = new Vector2(from, 0);
        // Only the horizontal place is chosen, so the hunter needs time to settle on the ground
        // there.
        arena.Run(1);
        arena.Player.Flip(direction);
        Assert.True(arena.Player.Dash());
        AssertStaysOnGround(arena);
    }

    [Fact]
    public void Leap_up_a_slope_stays_on_the_ground()
    {
        using var arena = new Arena();
        var slope = new GameObject("Slope") { Layer = Layers.Platform, Position = new Vector2(0, 20) };
        // The top rises 8 over a width of 20, or 0.4 for each unit. At x = -4 the surface lies at
        // 20 + 6 * 0.4 = 22.4, and the hunter starts just above it at 22.5.
        slope.Add(new PolygonCollider { Points = [new(-10, -1), new(10, -1), new(10, 8), new(-10, 0)] });
        arena.Target(5).Position = new Vector2(1.2f, 24.6f);
        arena.Player.Position = new Vector2(-4, 22.5f);
        arena.Run(0.5);
        var x = arena.Player.Position.X;
        arena.Tap(Key.J);
        AssertStaysOnGround(arena);
        // Without a leap, staying on the ground would prove nothing.
        Assert.True(arena.Player.Position.X > x + 2, "has not leapt");
    }

    static void AssertStaysOnGround(Arena arena)
    {
        // Watches a whole second and fails at the first frame in which the hunter counts as
        // airborne or is more than 0.4 above the ground. The second condition finds a hunter who
        // floats without being marked as airborne.
        Assert.False(arena.RunUntil(() => arena.Player.isAirborne || Height() > 0.4f, 1), $"flies at {arena.Player.Position}, {Height()} high");

        // The ray starts 1 above the feet, so that it does not begin inside the ground; that 1 is
        // subtracted again, which gives 0 for a hunter who stands.
        float Height() => Physics.Ray(arena.Player.Position + Vector2.UnitY, -Vector2.UnitY, 20, LayerMask.Of(Layers.Platform)).Distance - 1;
    }

    /// <summary>The step toward an enemy just out of reach is twice as fast as a run.</summary>
    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.L)]
    public void Jump_or_swap_ends_the_step_of_an_attack(Key key)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Target(5);
        arena.Tap(Key.J);
        arena.Run(0.05);
        // Read in the middle of the step, where the speed shows that it is under way.
        var (x, speed) = (arena.Player.Position.X, arena.Player.rb.Velocity.X);
        arena.Tap(key);
        arena.Run(1.5);
        Assert.True(speed > 15);
        // The jump or swap has to take that speed away: at more than 15, a further 1 is covered in
        // less than 0.07 seconds.
        Assert.InRange(arena.Player.Position.X, x, x + 1);
    }

    [Theory]
    [InlineData(true, -10)]
    [InlineData(false, 0)]
    [InlineData(false, 3)]
    public void Dash_goes_in_the_direction_pressed_with_it(bool isCasting, int framesLater)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        if (isCasting) arena.Tap(Key.O);
        arena.Run(0.3);
        var x = arena.Player.Position.X;
        // The dash key goes down in frame 0. The direction comes 10 frames earlier during a cast,
        // in the same frame, or 3 frames later, when the dash may already have begun the other
        // way.
        for (var frame = -10; frame < 15; frame++)
        {
            if (frame == framesLater) arena.Set(Key.A, true);
            if (frame == 0) arena.Set(Key.K, true);
            arena.Run(1 / 60.0);
        }
        Assert.InRange(arena.Player.Position.X, x - 12, x - 4);
    }

    [Theory]
    [InlineData(Key.Space)]
    [InlineData(Key.K)]
    public void Attack_follows_one_that_was_interrupted_before_its_hit(Key key)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Tap(Key.J);
        // Follows the attack at once, so a jump or a dash cuts it off before its hit.
        arena.Tap(key);
        arena.Run(0.1);
        var began = arena.Player.Moves!.AttackBegan;
        arena.Tap(Key.J);
        // AttackBegan keeps the time of the interrupted attack, so only a later value proves a new
        // one.
        Assert.True(arena.RunUntil(() => arena.Player.Moves.AttackBegan > began, 0.2));
    }

    [Fact]
    public void Direction_released_in_any_frame_at_the_end_of_a_combo_stops_the_hunter()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var player = arena.Player;
        // Each round releases the direction one frame later, from 0 to 29 frames after the attack,
        // so an error in a single frame is found.
        for (var frames = 0; frames < 30; frames++)
        {
            // Changing sides keeps the hunter near the start through all 30 rounds.
            var direction = frames % 2 == 0 ? Key.A : Key.D;
            arena.Set(direction, true);
            arena.Run(0.1);
            arena.Tap(Key.J);
            Assert.True(arena.RunUntil(() => player.Moves is { isAttacking: false }, 1));
            arena.Run(frames / 60.0);
            arena.Set(direction, false);
            // The release takes effect in this frame; the place is read only after it.
            arena.Run(1 / 60.0);
            var x = player.Position.X;
            arena.Run(0.6);
            Assert.Equal(x, player.Position.X, 0.3f);
        }
    }

    /// <summary>The ground is found in some frames before the hunter touches it, in others after that.</summary>
    [Fact]
    public void Hunter_that_lands_without_a_held_direction_does_not_slide()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var player = arena.Player;
        var start = player.Position;
        for (var frames = 0; frames < 12; frames++)
        {
            player.Position = start;
            // Each round waits one frame longer than the last, which shifts the moment of the
            // landing against the search for ground.
            arena.Run(0.2 + frames / 60.0);
            arena.Set(Key.D, true);
            arena.Run(0.1);
            arena.Tap(Key.Space);
            arena.Run(0.3);
            // Let go in the air, so the hunter lands with speed but without a held direction.
            arena.Set(Key.D, false);
            Assert.True(arena.RunUntil(() => !player.isAirborne, 1));
            var x = player.Position.X;
            arena.Run(0.6);
            // The limit is wider than for a stop on the ground, as the speed of the jump has to
            // run out first.
            Assert.Equal(x, player.Position.X, 1.2f);
        }
    }

    [Theory]
    [InlineData(Key.U, 0)]
    [InlineData(Key.U, 3)]
    [InlineData(Key.I, 3)]
    [InlineData(Key.O, 3)]
    public void Skill_goes_in_the_direction_pressed_with_it(Key skill, int framesLater)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var player = arena.Player;
        for (var frame = 0; frame < 6; frame++)
        {
            arena.Set(skill, true);
            // The direction comes up to 3 frames after the skill key, so a skill that has already
            // begun must still turn.
            if (frame == framesLater) arena.Set(Key.A, true);
            arena.Run(1 / 60.0);
        }
        // Waits until all hits are done, so a skill that turns only after hitting does not pass.
        Assert.True(arena.RunUntil(() => player.Moves is { isSkilling: true, HasDoneAllHits: true }, 3));
        Assert.Equal(-1, player.GetFacing());
    }

    [Theory]
    [InlineData(Key.J, 1)]
    [InlineData(Key.U, 1)]
    [InlineData(Key.O, 1)]
    [InlineData(Key.J, -3)]
    [InlineData(Key.U, -3)]
    [InlineData(Key.O, -3)]
    public void Attack_hits_the_only_enemy_close_by_whatever_direction_is_pressed(Key key, int framesLater)
    {
        using var arena = new Arena();
        arena.Target(1.5f);
        // The attack key goes down in frame 0; the direction away from the goblin comes 3 frames
        // before it or 1 frame after it.
        for (var frame = -3; frame < 3; frame++)
        {
            if (frame == 0) arena.Set(key, true);
            if (frame == framesLater) arena.Set(Key.A, true);
            arena.Run(1 / 60.0);
        }
        Assert.True(arena.RunUntil(() => arena.Player.Moves is { isActivating: true, HasDoneAllHits: true }, 3));
        Assert.Equal(1, arena.Player.GetFacing());
    }

    [Fact]
    public void Dragon_of_an_ultimate_looks_the_same_way_as_its_hunter()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Target(-4);
        arena.Tap(Key.O);
        arena.Run(0.3);
        Assert.Equal(-1, arena.Player.GetFacing());
        // Single also fails if there is no dragon or more than one.
        Assert.Equal(-1, HeadlessGame.All<DragonEffectAnim>().Single().Object.Facing);
    }

    /// <summary>The combo that waits for its next attack must not keep the hunter from running.</summary>
    [Fact]
    public void Hunter_can_run_back_out_of_a_dash_after_an_attack()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var player = arena.Player;
        arena.Tap(Key.J);
        // Active but no longer attacking is the state in which the combo waits for the next press.
        Assert.True(arena.RunUntil(() => player.Moves is { isActivating: true, isAttacking: false }, 1));
        arena.Tap(Key.K);
        arena.Run(0.08);
        var x = player.Position.X;
        arena.Set(Key.A, true);
        arena.Run(0.25);
        // Measured from a point within the dash: the hunter must have turned round and gained at
        // least 0.5 to the left, but no more than a run would.
        Assert.InRange(player.Position.X, x - 3, x - 0.5f);
    }

    [Fact]
    public void Hunter_that_jumps_on_a_slope_lands_in_the_same_place()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var slope = new GameObject("Slope") { Layer = Layers.Platform, Position = new Vector2(0, 20) };
        // The top rises 12 over 20, or 0.6 for each unit, so at x = 0 it lies at 26. The hunter
        // starts 0.1 above it.
        slope.Add(new PolygonCollider { Points = [new(-10, -1), new(10, -1), new(10, 12), new(-10, 0)] });
        var player = arena.Player;
        player.Object.Position = new Vector2(0, 26.1f);
        arena.Run(1);
        var x = player.Position.X;

        arena.Tap(Key.Space);
        arena.Run(2);
        Assert.InRange(player.Position.X, x - 1, x + 1);

        // 4.8 / 8 is 0.6, the same as the slope, so this speed runs along the surface and not into
        // it.
        player.rb.Velocity = new Vector2(-8, -4.8f);   // down the slope, as after a few landings
        arena.Run(1);
        Assert.InRange(player.Position.X, x - 1, x + 1);
    }

    [Fact]
    public void Dash_off_an_edge_stays_level()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var player = arena.Player;
        // The block spans from 3 behind the hunter to 1 in front, so the dash soon leaves it.
        var block = Arena.Ground(player.Position + new Vector2(-1, 1), new Vector2(4, 1));
        player.Position += new Vector2(0, 1.5f);
        arena.Run(1);
        var height = player.Position.Y;
        Assert.True(player.Dash());
        arena.Run(0.2, () => Assert.Equal(height, player.Position.Y, 0.05f));
        // Ground returns the middle of a block 4 wide, so its edge is at 2 and the dash must end
        // at least 1 beyond it.
        Assert.True(player.Position.X > block.X + 3);
    }

    [Theory]
    [InlineData(0.05, true)]
    [InlineData(0.25, false)]
    public void Jump_right_after_running_off_an_edge_leaves_the_second_jump(double fallingSeconds, bool isLeft)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var player = arena.Player;
        Arena.Ground(player.Position + new Vector2(-1, 5), new Vector2(4, 5));
        player.Position += new Vector2(0, 5.5f);
        arena.Run(1);
        arena.Set(Key.D, true);
        Assert.True(arena.RunUntil(() => player.isAirborne, 2), "the hunter does not leave the block");
        // After 0.05 seconds the jump still counts as one from the ground and leaves the second;
        // after 0.25 it is itself the second jump.
        arena.Run(fallingSeconds);
        Assert.True(player.Jump());
        arena.Run(0.1);
        // The first jump has to work in both cases, so only this one tells them apart.
        Assert.Equal(isLeft, player.Jump());
    }

    [Fact]
    public void Attacks_without_a_target_do_not_carry_the_hunter_over_an_edge()
    {
        using var arena = new Arena();
        HideEnemies(arena);
        var player = arena.Player;
        Arena.Ground(player.Position + new Vector2(-1, 5), new Vector2(4, 5));
        player.Position += new Vector2(0, 5.5f);
        arena.Run(1);
        var height = player.Position.Y;
        arena.Set(Key.J, true);
        arena.Run(5);
        // The edge is just 1 away, so even small steps forward would add up to a fall within 5
        // seconds.
        Assert.Equal(height, player.Position.Y, 0.05f);
    }

    [Theory]
    [InlineData(2.4f, 0.8f, 5.4f)]
    [InlineData(2.1f, 1.1f, 5.8f)]
    [InlineData(2.4f, 1.1f, 4.5f)]
    public void Attacks_do_not_carry_Zeduz_into_a_narrow_gap_before_the_enemy(float toGap, float width, float toEnemy)
    {
        const float Height = 5;
        using var arena = new Arena();
        HideEnemies(arena);
        var (player, floor) = (arena.Player, arena.Player.Position);
        // This block ends at toGap and the next begins at toGap + width. With 2.4 and 0.8 the gap
        // runs from 2.4 to 3.2, and an enemy at 5.4 stands beyond it.
        Arena.Ground(floor + new Vector2(toGap - 5, Height), new Vector2(10, Height));
        Arena.Ground(floor + new Vector2(toGap + width + 5, Height), new Vector2(10, Height));
        player.Position += new Vector2(0, Height + 0.5f);
        arena.Run(1);
        arena.Target(toEnemy).Object.Position = player.Position + new Vector2(toEnemy, 0.1f);
        arena.Run(0.5);
        arena.Set(Key.J, true);
        arena.Run(1.5);
        // A fall into the gap would take the hunter up to 5 down, far more than the 0.1 allowed.
        Assert.Equal(floor.Y + Height, player.Position.Y, 0.1f);
    }

    [Theory]
    [InlineData(17, 25, false)]   // up a slope
    [InlineData(28, 21, false)]   // down it
    [InlineData(14, 20, true)]    // at a chest, which is low
    [InlineData(14, 14.8f, true)]
    public void Arrows_hit_enemies_on_slopes_and_low_chests(float from, float to, bool isChest)
    {
        using var arena = new Arena();
        HideEnemies(arena);
        arena.Tap(Key.L);
        arena.Player.Object.Position = new Vector2(from, 0);
        arena.Run(1);
        arena.Player.Flip(Math.Sign(to - from));
        var goblin = arena.Target(to - from);
        goblin.Object.Position = new Vector2(to, 0);
        arena.Run(1);
        var chest = isChest ? Engine.Templates.Assets.Copy("ChestWooden").Get<Game.Journey.Battlefield.Props.GoldChest>()! : null;
        if (chest != null)
        {
            // The goblin has served to set up the place; now the chest is to be the only target
            // there.
            goblin.Hide();
            chest.Object.Position = new Vector2(to, -3.5f);
        }
        arena.Set(Key.J, true);
        // With a chest, its destruction decides. Without one, the left side is null, so the health
        // of the goblin is compared instead.
        Assert.True(arena.RunUntil(() => chest?.isDestroy ?? goblin.currentHp < Arena.Sturdy, 4));
    }
}
