/*
 * Plays short scenes with exact key timing and checks that the hunters respond as a player would
 * expect: combos, jumps, dashes, turning, aiming, the camera and knockback. Many tests first call
 * SendAway, which has to come before Target or Call because it hides the enemies present at that
 * moment. Input then goes through Set for held keys or Tap for a press that takes two steps, and
 * RunUntil tells whether the expected thing happens within its time limit. A step is 1/60 second,
 * so frame counts and seconds convert directly.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Objects;
using Engine.Physics;
using Engine.Time;
using Game.Core;
using Game.Core.Registry;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Damage;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hunters;
using Game.Fight.Combat.ScreenControls;
using Game.Fight.Moves;
using Game.Shell;

namespace Game.Tests.Fight.Combat;

/// <summary>What the hands notice: every press counts, and the hunters do what was meant.</summary>
public sealed class FeelTests
{
    /// <summary>
    /// Hides only the enemies registered so far, so goblins made afterwards by Target stay in play.
    /// </summary>
    static void SendAway(Arena arena) => arena.Enemies.ForEach(static enemy => enemy.Object.Hide());

    [Theory]
    [InlineData(12)]
    [InlineData(10)]
    [InlineData(9)]
    public void Five_quick_taps_are_a_combo(int framesApart)
    {
        using var arena = new Arena();
        SendAway(arena);
        // BlowBegan grows when a new blow starts, so each rise counts one. With presses 12 frames
        // apart the key goes down at frames 0, 12, 24, 36 and 48 and up three frames later; the
        // loop runs on to let late blows begin.
        var (blows, last) = (0, 0.0);
        for (var frame = 0; frame < 120; frame++)
        {
            if (frame < 5 * framesApart && frame % framesApart == 0) arena.Set(Key.J, true);
            if (frame % framesApart == 3) arena.Set(Key.J, false);
            arena.Run(1 / 60.0);
            if (arena.Player.Moves!.BlowBegan > last) (blows, last) = (blows + 1, arena.Player.Moves.BlowBegan);
        }
        Assert.InRange(blows, 4, 5);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void Whoever_looks_for_ways_reckons_with_the_jump_that_hunters_have(int hunter)
    {
        using var arena = new Arena();
        var player = arena.Player;
        // DoubleJump states the jump in constants of its own; if the hunters' speed, jump or
        // gravity changes, the two must be changed together.
        Assert.Equal((DoubleJump.Speed, DoubleJump.RunSpeed), (player.forceToJump, player.cInfos[hunter].movementSpeed));
        Assert.Equal(DoubleJump.Gravity, player.rb.GravityScale * Physics.Gravity.Length(), 0.1f);
    }

    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    [InlineData(9)]
    public void A_jump_asked_for_just_before_landing_follows_it(int framesBefore)
    {
        using var arena = new Arena();
        var player = arena.Player;
        // With a negative press it jumps twice, presses nothing more and returns the frame of
        // landing. Otherwise it presses again at that frame and returns framesBefore + 8 frames
        // later. If the landing is frame 40 and framesBefore is 5, the key goes down at 35 and up
        // at 38, and the return is at 48, 8 frames after the landing.
        int Fall(int press)   // frames until the ground is reached after two jumps
        {
            arena.Tap(Key.Space);
            arena.Run(0.3);
            arena.Tap(Key.Space);
            for (var frame = 0; ; frame++)
            {
                if (frame == press) arena.Set(Key.Space, true);
                if (frame == press + 3) arena.Set(Key.Space, false);
                if (press < 0 ? !player.isAirborne : frame == press + framesBefore + 8) return frame;
                arena.Run(1 / 60.0);
            }
        }
        // -9 and not -1, because press + 3 must be negative too, or the key would be released on
        // some frame.
        var landing = Fall(-9);
        arena.Run(0.5);
        Fall(landing - framesBefore);
        // Still rising 8 frames after the expected landing means that the early press was kept and
        // carried out on the ground.
        Assert.True(player.isAirborne && player.rb.Velocity.Y > 0);
    }

    [Theory]
    [InlineData(false, 9)]
    [InlineData(true, 4)]
    public void A_dash_gets_away_though_the_player_goes_on_striking(bool taps, float least)
    {
        using var arena = new Arena();
        SendAway(arena);
        var from = 0f;
        for (var frame = 0; frame < 80; frame++)
        {
            // When tapping, the key is down for 4 frames of every 7; otherwise it is held
            // throughout. The dash key follows for three frames from frame 60, which leaves 20
            // frames, a third of a second, to cover the distance.
            arena.Set(Key.J, !taps || frame % 7 < 4);
            arena.Set(Key.K, frame is >= 60 and < 63);
            if (frame == 60) from = arena.Player.Position.X;
            arena.Run(1 / 60.0);
        }
        Assert.True(arena.Player.Position.X - from > least);
    }

    [Fact]
    public void Who_strikes_somebody_behind_runs_on_face_first()
    {
        using var arena = new Arena();
        SendAway(arena);
        arena.Target(-1.5f);
        arena.Set(Key.D, true);
        arena.Run(0.05);
        arena.Tap(Key.J);
        arena.Run(0.1);
        Assert.Equal(-1, arena.Player.GetFacing());

        // D is still held, so once the blow backwards is over the hunter must run right again and
        // also face right, not run backwards.
        Assert.True(arena.RunUntil(() => arena.Player.rb.Velocity.X > 5, 1), "the hunter does not run on");
        Assert.Equal(1, arena.Player.GetFacing());
    }

    [Fact]
    public void Rovo_turns_to_whom_she_can_shoot_unless_a_direction_is_held()
    {
        using var arena = new Arena();
        SendAway(arena);
        arena.Target(-7);
        arena.Tap(Key.L);
        arena.Tap(Key.U);
        Assert.Equal(-1, arena.Player.GetFacing());

        arena.Run(2);
        // A held direction outranks the target: the goblin is still on the left, yet the shot goes
        // right.
        arena.Set(Key.D, true);
        arena.Run(0.05);
        arena.Tap(Key.J);
        arena.Run(0.1);
        Assert.Equal(1, arena.Player.GetFacing());
    }

    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    public void A_direction_ends_a_blow_only_when_it_has_struck(int framesAfter)
    {
        using var arena = new Arena();
        SendAway(arena);
        var goblin = arena.Target(2);
        arena.Tap(Key.J);
        // Tap already takes two steps, so this makes D go down exactly framesAfter frames after J;
        // for 2 the run has zero length.
        arena.Run((framesAfter - 2) / 60.0);
        arena.Set(Key.D, true);
        arena.Run(0.25);
        Assert.True(goblin.currentHp < Arena.Sturdy);
        Assert.True(arena.Player.isRunning);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Nothing_wounds_a_hunter_who_dashes_unless_the_tables_allow_it(bool isHitWhileDashing)
    {
        using var arena = new Arena();
        SheetDataManager.Instance.gameInfo.gethitWhileDashing = isHitWhileDashing;
        var (player, goblin) = (arena.Player, arena.Enemy);
        arena.LetIn(goblin);
        // Tries two ways to be hurt, a blow through the attack handler and damage given directly,
        // so that neither slips past the dash.
        void Strike()
        {
            goblin.GetAttackHandler().Attack(player, isFinalAttack: true, isUpdate: true, null);
            player.HurtThroughDefByObject(10, goblin.Object);
        }
        arena.Tap(Key.K);
        Strike();
        Assert.Equal((isHitWhileDashing, true), (player.currentHp < player.GetMaxHealth(), player.isDashing));

        // Once the dash is over, the same strikes must wound in either case, which shows that they
        // were able to.
        arena.Run(0.5);
        Strike();
        Assert.True(player.currentHp < player.GetMaxHealth());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_jump_rises_though_the_attack_key_is_held(bool byRovo)
    {
        using var arena = new Arena();
        SendAway(arena);
        if (byRovo) arena.Tap(Key.L);
        var ground = arena.Player.Position.Y;
        arena.Set(Key.J, true);
        arena.Run(0.4);
        arena.Tap(Key.Space);
        Assert.True(arena.RunUntil(() => arena.Player.Position.Y - ground > 5, 0.5));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_runs_gets_to_the_next_enemy_though_the_attack_key_is_held(bool byRovo)
    {
        using var arena = new Arena();
        SendAway(arena);
        if (byRovo) arena.Tap(Key.L);
        var goblin = arena.Target(24);
        var health = goblin.currentHp;
        foreach (var key in new[] { Key.J, Key.D }) arena.Set(key, true);
        Assert.True(arena.RunUntil(() => goblin.currentHp < health, 4));
    }

    [Theory]
    [InlineData(0.5)]
    [InlineData(0.8)]
    public void Who_strikes_at_nobody_runs_on_at_once_though_the_attack_key_is_held(double after)
    {
        using var arena = new Arena();
        SendAway(arena);
        arena.Set(Key.J, true);
        arena.Run(after);
        arena.Set(Key.D, true);
        Assert.True(arena.RunUntil(() => arena.Player.isRunning, 0.2));
    }

    [Theory]
    [InlineData(true, -0.7f)]
    [InlineData(true, -0.9f)]
    [InlineData(true, -1.1f)]
    [InlineData(false, -1.1f)]
    [InlineData(false, -4.5f)]
    public void A_held_key_strikes_who_stands_behind(bool byRovo, float away)
    {
        using var arena = new Arena();
        SendAway(arena);
        if (byRovo) arena.Tap(Key.L);
        arena.Tap(Key.D);
        var goblin = arena.Target(away);
        // Target measures from where the hunter stood and waits for the entrance; this puts the
        // goblin at exactly the wanted distance, which matters for differences as small as 0.2.
        goblin.Object.Position = arena.Player.Position + new Vector2(away, 0);
        var health = goblin.currentHp;
        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => goblin.currentHp < health, 2));
    }

    [Theory]
    [InlineData(1, 0)]
    [InlineData(0, 2.4f)]
    public void Rovo_hits_who_strikes_her_from_a_step_lower_or_a_board_above(float hers, float his)
    {
        using var arena = new Arena();
        SendAway(arena);
        arena.Tap(Key.L);
        var goblin = arena.Target(0);
        var floor = arena.Player.Position;
        // Each board is 8 wide, so hers ends 0.5 to her right and his begins there. A value of 1
        // for hers puts her a step above the goblin; 2.4 for his puts the goblin on a board above
        // her.
        Ground(floor + new Vector2(-3.5f, hers));   // she stands at its edge
        Ground(floor + new Vector2(4.5f, his));
        arena.Player.Position = floor + new Vector2(0, hers);
        goblin.Object.Position = floor + new Vector2(1.2f, his);
        arena.Run(0.3);
        arena.Player.Flip(1);
        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 2));

        // Takes the middle of the top surface; the centre lies 0.1 lower because the board is 0.2
        // thick.
        static void Ground(Vector2 top) =>
            new GameObject("Ground") { Layer = Layers.Platform, Position = top - new Vector2(0, 0.1f) }.Add(new BoxCollider { Size = new Vector2(8, 0.2f), IsOneWay = true });
    }

    [Fact]
    public void Rovo_turns_from_a_goblin_behind_a_pillar_to_the_one_behind_her()
    {
        using var arena = new Arena();
        SendAway(arena);
        arena.Tap(Key.L);
        var (hidden, open) = (arena.Target(2.6f), arena.Target(-2.6f));
        // At 0.6 wide around 1.3, the pillar fills 1.0 to 1.6 and so stands between her and the
        // goblin at 2.6, reaching 4 units up from her position.
        new GameObject("Pillar") { Layer = Layers.Platform, Position = arena.Player.Position + new Vector2(1.3f, 2) }
            .Add(new BoxCollider { Size = new Vector2(0.6f, 4) });
        Assert.Equal(1, arena.Player.GetFacing());

        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => open.currentHp < Arena.Sturdy, 2), "she does not turn");
        Assert.Equal(Arena.Sturdy, hidden.currentHp);
    }

    [Fact]
    public void A_held_key_goes_on_striking_who_is_thrown_up()
    {
        using var arena = new Arena();
        SendAway(arena);
        var goblin = arena.Target(2);
        arena.Set(Key.J, true);
        Assert.True(arena.RunUntil(() => goblin.isAirborne, 2));
        var health = goblin.currentHp;
        arena.Tap(Key.Space);
        Assert.True(arena.RunUntil(() => goblin.currentHp < health, 0.3));
        Assert.True(goblin.isAirborne);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_rising_cut_launches_for_a_juggle_in_which_the_partner_can_take_over(bool partner)
    {
        using var arena = new Arena();
        SendAway(arena);
        var goblin = arena.Target(2);
        // Three taps, each about 0.31 seconds long with its pause; after the third blow the goblin
        // must be in the air.
        for (var blow = 0; blow < 3; blow++)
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
        // Counts the steps in which the goblin's health changed, until it lands, so two hits in
        // one step are one cut.
        arena.RunUntil(() => !goblin.isAirborne, 3, () =>
        {
            if (goblin.currentHp == health) return;
            (cuts, health) = (cuts + 1, goblin.currentHp);
        });
        Assert.InRange(cuts, partner ? 2 : 3, 4);
        // The name of the running track proves that the swap took place, or that it did not.
        Assert.Contains(partner ? "bow/" : "combo_4_", arena.Player.Figure.CurrentTrack!.Name);
    }

    [Fact]
    public void The_left_mouse_button_strikes_and_keeps_the_keys_on_show()
    {
        using var arena = new Arena();
        SendAway(arena);
        var place = new Vector2(700, 300);
        DeviceFeed.Point(place);
        DeviceFeed.Press(Key.MouseLeft);
        // The click is fed both as a key and as a touch at the same place; the touch must neither
        // keep the attack going after release nor switch the layout to touch controls.
        DeviceFeed.TouchDown(0, place);
        arena.Run(0.05);
        Assert.True(arena.Player.Moves!.isAttacking);
        DeviceFeed.Release(Key.MouseLeft);
        DeviceFeed.TouchUp(0, place);
        arena.Run(0.05);
        Assert.Equal((false, Device.Keys), (arena.Controls.isAttacking, ControlsLayout.Device));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_jumps_or_fights_high_above_the_ground_still_sees_it(bool fights)
    {
        using var arena = new Arena();
        SendAway(arena);
        var ground = arena.Player.Position.Y;
        arena.Tap(Key.Space);
        arena.Run(0.35);
        arena.Tap(Key.Space);
        arena.Run(0.3);
        arena.Set(Key.J, fights);
        arena.Run(fights ? 0.5 : 0.1);
        var camera = Camera.Main!;
        Assert.True(arena.Player.Position.Y - ground > 7);
        // The ground must lie at least 1.6 above the lower edge and below the middle of the
        // picture, and the hunter at least 3 below the upper edge.
        Assert.InRange(ground, camera.Object.Position.Y - camera.HalfHeight + 1.6f, camera.Object.Position.Y);   // and the row of keys does not hide it
        Assert.InRange(arena.Player.Position.Y, ground, camera.Object.Position.Y + camera.HalfHeight - 3);
    }

    [Fact]
    public void Who_runs_on_out_of_a_wider_view_stays_in_the_picture()
    {
        using var arena = new Arena();
        SendAway(arena);
        var area = Engine.Templates.Assets.Copy("ViewArea");
        area.Position = arena.Player.Position + new Vector2(12, 0);
        // The area reaches from 2 to 22 units to the right, so the hunter runs into it and on
        // towards its far side while the check is made at every step.
        area.Get<BoxCollider>()!.Size = new Vector2(20, 20);
        arena.Run(0.1);
        arena.Set(Key.D, true);
        arena.Run(5, () => Assert.True(Camera.Main!.Sees(arena.Player.Position)));
        arena.Set(Key.D, false);
    }

    [Fact]
    public void A_strike_that_shakes_the_picture_does_not_go_on_shaking_it_in_a_pause()
    {
        using var arena = new Arena();
        var camera = CameraController.Instance!;
        camera.ShakeCam(8, 0.5f);
        arena.Run(0.1);
        Assert.NotEqual(Vector2.Zero, camera.Object.DrawOffset);
        // With the clock's scale at 0 the shake still has to end; timed by scaled time alone it
        // would stay as it was.
        Clock.Scale = 0;
        arena.Run(1);
        Assert.Equal(Vector2.Zero, camera.Object.DrawOffset);
    }

    [Theory]
    [InlineData("GoblinSoldier", 1, 6)]
    [InlineData("GiantSoldier", 0, 1)]
    public void The_fallen_stay_in_the_picture(string kind, float least, float most)
    {
        using var arena = new Arena();
        var enemy = arena.LetIn(arena.Call(kind, 2));
        enemy.currentHp = 1;
        var from = enemy.Position.X;
        arena.Player.GetAttackHandler().Attack(enemy, isFinalAttack: false, isUpdate: false, null);
        arena.Run(1.5);
        Assert.InRange(Math.Abs(enemy.Position.X - from), least, most);
    }

    [Fact]
    public void The_swap_key_shows_who_would_come_and_rests_only_after_a_swap()
    {
        using var arena = new Arena();
        var ring = arena.Controls.coolDownTimers[(int)ControlAction.Switch]!;
        var face = arena.Controls.iconCharacterImg!;
        // The icon shows the partner who would come in, not the hunter in play, so it changes with
        // the swap.
        Assert.Equal((true, "icons/controls/switch-rovo"), (ring.isReady, face.Sprite!.Name));
        arena.Tap(Key.L);
        Assert.Equal((false, "icons/controls/switch-zeduz"), (ring.isReady, face.Sprite!.Name));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(8)]
    public void An_arrow_from_the_air_finds_who_stands_on_the_ground(float away)
    {
        using var arena = new Arena();
        SendAway(arena);
        arena.Tap(Key.L);
        var goblin = arena.Target(away);
        arena.Tap(Key.Space);
        arena.Run(0.1);
        arena.Tap(Key.J);
        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 1));
    }

    [Theory]
    [InlineData("GoblinSoldier", false)]
    [InlineData("MutantSoldier", false)]
    [InlineData("MutantSoldier", true)]
    public void Nobody_is_held_for_good_by_a_held_key(string kind, bool byRovo)
    {
        using var arena = new Arena();
        SendAway(arena);
        if (byRovo) arena.Tap(Key.L);
        var enemy = arena.LetIn(arena.Call(kind, 4));
        enemy.cInfo.hp = enemy.currentHp = Arena.Sturdy;
        var free = 0;
        arena.Set(Key.J, true);
        arena.Run(20, () => free += enemy.isCC ? 0 : 1);
        // 20 seconds are 1200 steps, so the enemy must be free of isCC in more than 240 of them,
        // or 4 seconds.
        Assert.True(free > 20 * 60 / 5, $"free for {free / 60.0:0.0} of 20 s");
    }

    [Fact]
    public void No_crowd_keeps_a_hunter_on_the_ground()
    {
        using var arena = new Arena();
        var player = arena.Player;
        var blow = new ComboHit(0, [new GameStatusEffect(BattleEffectType.Knockback, value: 8)], 0);
        // Runs at every step below: it refills the hunter's health and strikes again, so only the
        // hunter's own protection can interrupt the throwing.
        void Throw()
        {
            player.currentHp = player.GetMaxHealth();
            arena.Enemy.GetAttackHandler().Attack(player, isFinalAttack: false, isUpdate: true, blow);
        }
        Throw();
        Assert.True(player.isCC);
        Assert.True(arena.RunUntil(() => !player.isCC, 3, Throw));
        // Once free, the hunter is spared for at least 0.35 seconds and by 0.55 is thrown again,
        // so the respite is there but has an end.
        Assert.False(arena.RunUntil(() => player.isCC, 0.35, Throw), "thrown again before anybody could get away");
        Assert.True(arena.RunUntil(() => player.isCC, 0.2, Throw));
    }

    [Fact]
    public void Who_is_thrown_back_right_after_a_dash_flies_as_far_as_anybody()
    {
        // Each flight has its own arena, and distance is measured from where the knockback starts,
        // so the dash adds nothing unless something of it is left over.
        Assert.Equal(Flight(afterDash: false), Flight(afterDash: true), 0.2f);

        static float Flight(bool afterDash)
        {
            using var arena = new Arena();
            SendAway(arena);
            var player = arena.Player;
            if (afterDash)
            {
                player.Dash();
                arena.Run(0.2);
                player.CancelDashing();
            }
            var from = player.Position.X;
            player.GetEffectHandler().ApplyKnockback(arena.Enemy, 8);
            arena.Run(1);
            return Math.Abs(player.Position.X - from);
        }
    }

    [Theory]
    [InlineData(14, 1)]   // ends on the slope
    [InlineData(19, 1)]   // goes over its top
    [InlineData(28, -1)]   // down it
    public void A_dash_over_a_slope_stays_on_the_ground(float from, int way)
    {
        using var arena = new Arena();
        SendAway(arena);
        arena.Player.Object.Position = new Vector2(from, 0);
        arena.Run(1);
        arena.Player.Flip(way);
        Assert.True(arena.Player.Dash());
        // A result of false is wanted: for a whole second the hunter was neither airborne nor more
        // than 0.4 above the ground.
        Assert.False(arena.RunUntil(() => arena.Player.isAirborne || Height() > 0.4f, 1), $"flies at {arena.Player.Position}, {Height()} high");

        // The ray starts 1 above the hunter's position so that it does not begin at or under the
        // surface; that 1 is taken off again.
        float Height() => Physics.Ray(arena.Player.Position + Vector2.UnitY, -Vector2.UnitY, 20, LayerMask.Of(Layers.Platform)).Distance - 1;
    }

    [Fact]
    public void A_dash_off_an_edge_flies_level()
    {
        using var arena = new Arena();
        SendAway(arena);
        var player = arena.Player;
        // The block's top is 1 above the hunter's first position and its right edge 1 unit to the
        // right; raised by 1.5, the hunter drops onto it.
        var block = new GameObject("Block") { Layer = Layers.Platform, Position = player.Position + new Vector2(-1, 0.5f) };
        block.Add(new BoxCollider { Size = new Vector2(4, 1) });
        player.Position += new Vector2(0, 1.5f);
        arena.Run(1);
        var height = player.Position.Y;
        Assert.True(player.Dash());
        arena.Run(0.2, () => Assert.Equal(height, player.Position.Y, 0.05f));
        // The edge is 2 from the block's centre, so beyond 3 the hunter really has left it.
        Assert.True(player.Position.X > block.Position.X + 3);
    }

    [Fact]
    public void Blows_into_empty_air_end_at_the_edge()
    {
        using var arena = new Arena();
        SendAway(arena);
        var player = arena.Player;
        // The top is 5 units up and the right edge 1 unit ahead: a step off it during five seconds
        // of blows would show as a fall.
        var block = new GameObject("Block") { Layer = Layers.Platform, Position = player.Position + new Vector2(-1, 2.5f) };
        block.Add(new BoxCollider { Size = new Vector2(4, 5) });
        player.Position += new Vector2(0, 5.5f);
        arena.Run(1);
        var height = player.Position.Y;
        arena.Set(Key.J, true);
        arena.Run(5);
        Assert.Equal(height, player.Position.Y, 0.05f);
    }

    [Theory]
    [InlineData(17, 25, false)]   // up a slope
    [InlineData(28, 21, false)]   // down it
    [InlineData(14, 20, true)]    // at a chest, which is low
    [InlineData(14, 14.8f, true)]
    public void Arrows_fly_at_what_is_there(float from, float to, bool isChest)
    {
        using var arena = new Arena();
        SendAway(arena);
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
            goblin.Hide();
            chest.Object.Position = new Vector2(to, -3.5f);
        }
        arena.Set(Key.J, true);
        // With a chest, isDestroy alone decides; without one the left side is null and the
        // goblin's health is compared.
        Assert.True(arena.RunUntil(() => chest?.isDestroy ?? goblin.currentHp < Arena.Sturdy, 4));
    }
}
