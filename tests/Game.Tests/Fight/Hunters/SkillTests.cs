/*
 * Plays short fights in a simulated arena and checks what casting a skill does to targets,
 * cooldowns, the camera and the hunter. Each test makes its own Arena, usually places goblins at
 * horizontal offsets from the player, picks the hunter with SwapTo, casts by a key tap or by
 * calling Skill, and then advances game time with Run or RunUntil. Placed goblins start with
 * Arena.Sturdy health, so a lower value afterwards means that they were hit. World, clock, camera
 * and the death event are reached through static members, which is why the arena is disposed at
 * the end of a test and event handlers are taken off again.
 */
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Physics;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Items;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Enemies.Bars;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Moves;
using Game.Journey.Battlefield.Props;

namespace Game.Tests.Fight.Hunters;

/// <summary>The hunters' skills, cast by their keys against a row of goblins.</summary>
public sealed class SkillTests
{
    static readonly Key[] keys = [Key.U, Key.I, Key.O];

    /// <summary>
    /// Feeds both the hit test and the kill test, so a new row must hold for both. The third number
    /// is a lower bound: Rovo's skill 0 passes with one goblin hit, and also with three.
    /// </summary>
    public static TheoryData<int, int, int, bool> Skills => new()
    {
        // hunter, skill, how many of three goblins it hits at least, whether in its other form
        { PlayerController.Zeduz, 0, 3, false },
        { PlayerController.Zeduz, 1, 3, false },
        { PlayerController.Zeduz, 2, 3, false },
        { PlayerController.Rovo, 0, 1, false },
        { PlayerController.Rovo, 1, 3, false },
        { PlayerController.Rovo, 2, 3, false },
        { PlayerController.Zeduz, 0, 1, true },
        { PlayerController.Zeduz, 1, 1, true },
        { PlayerController.Rovo, 0, 1, true },
        { PlayerController.Rovo, 1, 1, true },
    };

    [Theory]
    [MemberData(nameof(Skills))]
    public void Skill_hits_its_targets_and_leaves_a_cooldown_but_no_objects_behind(int hunter, int skill, int reached, bool isOther)
    {
        using var arena = new Arena();
        var goblins = arena.Targets(3, 4, 5);
        var player = SwapTo(arena, hunter, isOther);
        static int Objects() => World.Current.Roots.Count(static root => root.Name != "after-image");   // those are kept for the next dash
        // Counted after the swap, so that whatever the swap itself adds is in both counts and only
        // leftovers of the cast can make them differ.
        var before = Objects();
        var cast = player.Moves!.listSkills[skill];
        cast.level = cast.listSkillInfos.Count;   // the highest

        arena.Tap(keys[skill]);
        Assert.True(player.Moves.isSkilling);
        Assert.True(arena.RunUntil(() => !player.Moves.isSkilling, 4), "the cast does not end");
        // Gives projectiles and effects that outlast the cast time to finish before objects are
        // counted.
        arena.Run(4);

        Assert.True(goblins.Count(static goblin => goblin.currentHp < Arena.Sturdy) >= reached, "too few are hit");
        // timeCoolDown is the moment on the game clock at which the cooldown ends, not a duration.
        // It must still lie ahead after the cast and the extra wait.
        Assert.True(cast.timeCoolDown > Clock.Now, "the skill has no cooldown");
        Assert.False(player.isCC);
        Assert.True(player.getDmgBox.IsOn);
        // A skill that changes the speed of time or switches off the hunter's hit box must put
        // both back, or the rest of the fight would run with them.
        Assert.Equal(1, Clock.Scale);
        Assert.Equal(before, Objects());
    }

    [Theory]
    [MemberData(nameof(Skills))]
    public void Kill_by_a_skill_counts_for_that_skill(int hunter, int skill, int reached, bool isOther)
    {
        using var arena = new Arena();
        // With one health point left, the first damage kills, so the recorded source is that of
        // the skill's own hit.
        arena.Targets(3, 4, 5).ForEach(static goblin => goblin.currentHp = 1);
        SwapTo(arena, hunter, isOther);
        var sources = new List<int>();
        void Record(Character victim, Character? killer, int source) => sources.Add(source);

        Character.onDie += Record;
        arena.Tap(keys[skill]);
        arena.Run(4);
        // The event belongs to the type and outlives the arena, so the handler has to come off, or
        // deaths in later tests would still be added to this list. Removing works because both
        // conversions of Record give equal delegates.
        Character.onDie -= Record;

        // Needed before the next check, which would pass on an empty list.
        Assert.True(sources.Count >= reached);
        // Sources count skills from one: a kill by skill 0 is reported as 1, and a kill by skill 2
        // as 3.
        Assert.All(sources, source => Assert.Equal(skill + 1, source));
    }

    /// <summary>
    /// Checks that a kill is credited to the hunter who cast the skill, even when the partner is
    /// already on the field as the goblin dies. The flag burns chooses the moment of the swap: once
    /// the goblin is on fire, or once the skill has done all its hits.
    /// </summary>
    [Theory]
    [InlineData(PlayerController.Zeduz, 0, false)]   // the thrown blade
    [InlineData(PlayerController.Rovo, 1, false)]    // the fire pits
    [InlineData(PlayerController.Rovo, 1, true)]     // the burns that they leave
    [InlineData(PlayerController.Rovo, 2, false)]    // the ultimate's arrow
    public void Kills_count_for_the_weapon_that_struck_after_a_swap(int hunter, int skill, bool burns)
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        var goblin = arena.Target(4);
        var player = SwapTo(arena, hunter);
        arena.Run(12);   // until the partner may come back

        arena.Tap(keys[skill]);
        Assert.True(arena.RunUntil(() => burns ? goblin.GetEffectHandler().IsBurning : player.Moves!.HasDoneAllHits, 4), "the skill does not hit");
        Assert.True(player.ChangeCharacter());
        // Lowered only after the swap, so that the killing damage comes from what the skill has
        // left behind and not from the hit before the swap.
        goblin.currentHp = 1;
        Assert.True(arena.RunUntil(() => goblin.isDead, 4), "the goblin survives");
        // For Rovo's skills this must be true although Zeduz is now the current hunter, and for
        // Zeduz's blade false although Rovo is.
        Assert.Equal(hunter == PlayerController.Rovo, goblin.wasHitByBow);
    }

    [Theory]
    [InlineData("0402")]
    [InlineData("0408")]
    [InlineData("0412")]
    public void Outfit_replaces_the_effects_and_clips_of_both_ultimates(string outfit)
    {
        using var arena = new Arena();
        var player = arena.Player;
        player.Figure.SetSkin(outfit, isTrial: true);
        player.SetUp();
        arena.Run(0.1);
        // The outfit is already set up here. Setting it up again must replace its effects, so the
        // list of root names has to come out the same, in the same order; effects that were added
        // a second time would make it longer.
        var before = World.Current.Roots.Select(static root => root.Name).ToList();
        player.SetUp();
        arena.Run(0.1);
        Assert.Equal(before, World.Current.Roots.Select(static root => root.Name));   // the former effects are gone
        var goblins = arena.Targets(3, 5);

        for (var hunter = 0; hunter < 2; hunter++)
        {
            // The swap comes first, so the first pass tests the partner and the second the hunter
            // the arena began with. The result is not checked here, which makes the wait at the
            // end of the loop essential: a refused swap would test the same hunter twice.
            player.ChangeCharacter();
            player.SetHealth(Arena.Sturdy, Arena.Sturdy);
            // Restored for each pass, since damage from the first ultimate would otherwise make
            // the second pass look like a hit.
            goblins.ForEach(static goblin => goblin.currentHp = Arena.Sturdy);
            Assert.True(player.Skill(2));
            // Clip names count skills from one, so skill index 2 plays a skill3 clip. It ends in
            // the skin of the hunter who is now active, which shows that the outfit's own clip was
            // chosen.
            Assert.EndsWith("skill3/start_" + player.Figure.SkinOf(player.currentCharacter), player.Figure.CurrentTrack!.Name);
            Assert.True(arena.RunUntil(() => !player.Moves!.isSkilling, 4));
            Assert.All(goblins, static goblin => Assert.True(goblin.currentHp < Arena.Sturdy));
            arena.Run(12);   // until the partner may come back
        }
    }

    /// <summary>
    /// Interrupts an ultimate half a time unit after its key, either by the hunter's death or by a
    /// jump. Both ways must end the cast at once, charge only part of the cooldown and undo the
    /// darkening and zoom.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Skill_cancelled_before_its_hit_has_a_short_cooldown_and_resets_the_camera(bool byDeath)
    {
        using var arena = new Arena();
        var (goblin, player) = (arena.Target(3), arena.Player);
        var ultimate = player.Moves!.listSkills[2];

        arena.Tap(Key.O);
        arena.Run(0.5);
        if (byDeath)
        {
            player.SetHealth(0, 0);
            player.Dead();
            Assert.True(player.isDead);
        }
        else arena.Tap(Key.Space);
        Assert.False(player.Moves.isSkilling);
        // What remains may be at most 30 percent of the full cooldown: with a cooldown of 10, no
        // more than 3.
        Assert.InRange(ultimate.timeCoolDown - Clock.Now, 0, ultimate.coolDown * 0.3);

        arena.Run(2);
        // Checked after a further wait, so that a hit which was scheduled before the cancel and
        // still landed would be noticed.
        Assert.Equal(Arena.Sturdy, goblin.currentHp);
        Assert.Equal(0, CameraController.Instance!.darkRenderer!.Alpha);
        Assert.Equal(1, CameraController.Instance.Get<Camera>()!.Zoom, 0.02f);
    }

    /// <summary>
    /// Players keep attacking while they cast, so J is either held throughout or tapped quickly.
    /// The skill must still deliver its hits, and an attack must follow without any new kind of
    /// input.
    /// </summary>
    [Theory]
    [InlineData(PlayerController.Zeduz, 0, true)]
    [InlineData(PlayerController.Zeduz, 2, true)]
    [InlineData(PlayerController.Zeduz, 2, false)]
    [InlineData(PlayerController.Rovo, 0, true)]
    [InlineData(PlayerController.Rovo, 0, false)]
    [InlineData(PlayerController.Rovo, 1, true)]
    [InlineData(PlayerController.Rovo, 2, true)]
    public void Attack_key_does_not_cancel_a_skill(int hunter, int skill, bool isHeld)
    {
        using var arena = new Arena();
        var player = SwapTo(arena, hunter);
        var cast = player.Moves!.listSkills[skill];
        // J goes down well before the skill key, so the skill is cast out of a running attack.
        arena.Set(Key.J, true);
        arena.Run(0.4);
        arena.Tap(keys[skill]);
        Assert.True(player.Moves.isSkilling);

        var frame = 0;
        // When J is not held, it is down for five calls and up for five: frames 0 to 4 press it, 5
        // to 9 release it. The wait also stops when the cast ends early, so a cancelled skill
        // fails at once instead of running into the time limit.
        var hasStruck = arena.RunUntil(() => cast.HasDoneAllHits || !player.Moves.isSkilling, 4, () => arena.Set(Key.J, isHeld || frame++ % 10 < 5));
        // The wait succeeds for either reason, so the hits are checked again to tell a finished
        // skill from a cancelled one.
        Assert.True(hasStruck && cast.HasDoneAllHits, "the skill is cancelled");
        Assert.True(arena.RunUntil(() => player.Moves.isAttacking, 3, () => arena.Set(Key.J, isHeld || frame++ % 10 < 5)), "no attack follows");
    }

    [Theory]
    [InlineData(PlayerController.Zeduz, 0)]
    [InlineData(PlayerController.Zeduz, 2)]
    [InlineData(PlayerController.Rovo, 0)]
    [InlineData(PlayerController.Rovo, 1)]
    [InlineData(PlayerController.Rovo, 2)]
    public void Other_skills_a_swap_and_directions_do_not_cancel_a_skill_before_its_hit(int hunter, int skill)
    {
        using var arena = new Arena();
        var player = SwapTo(arena, hunter);
        var cast = player.Moves!.listSkills[skill];
        cast.level = cast.listSkillInfos.Count;
        arena.Tap(keys[skill]);
        // Picks a skill other than the one being cast: O during skill 0, U during the others.
        arena.Tap(keys[skill == 0 ? 2 : 0]);
        Assert.False(player.ChangeCharacter());
        var frame = 0;
        // D is pressed and released in turn, since a fresh press could cancel the cast where a
        // held key would not.
        Assert.True(arena.RunUntil(() => cast.HasDoneAllHits, 2, () => arena.Set(Key.D, frame++ % 10 < 5)), "the skill is cancelled");
    }

    /// <summary>
    /// A key tapped during the cast must neither interrupt the skill nor be lost. It is remembered
    /// and acted on shortly after the last hit.
    /// </summary>
    [Theory]
    [InlineData(0, Key.I)]
    [InlineData(1, Key.Space)]
    [InlineData(2, Key.J)]
    [InlineData(2, Key.L)]
    public void Key_pressed_during_a_skill_takes_effect_after_its_hit(int skill, Key key)
    {
        using var arena = new Arena();
        var player = arena.Player;
        var moves = player.Moves!;
        arena.Tap(keys[skill]);
        arena.Tap(key);
        Assert.True(arena.RunUntil(() => moves.listSkills[skill].HasDoneAllHits, 2), "the skill is cancelled");
        arena.Run(0.05);
        // Each key leaves a different trace. The last case stands for L, the swap: the arena
        // starts with Zeduz, so the press has worked if Rovo is now the current hunter.
        Assert.True(key switch
        {
            Key.I => moves.listSkills[1].isActivating,
            Key.Space => player.isAirborne,
            Key.J => moves.isAttacking,
            _ => player.currentCharacter == PlayerController.Rovo,
        });
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, true)]
    [InlineData(2, false)]   // an ultimate is seen to its end
    public void Direction_pressed_during_a_skill_lets_the_hunter_run_after_its_hit(int skill, bool runs)
    {
        using var arena = new Arena();
        var moves = arena.Player.Moves!;
        arena.Tap(keys[skill]);
        arena.Run(0.05);
        arena.Set(Key.D, true);
        Assert.True(arena.RunUntil(() => moves.listSkills[skill].HasDoneAllHits, 2), "the skill is cancelled");
        // The short limit is part of the check: after an ordinary skill the run must begin within
        // 0.1, while after an ultimate the hunter must still not be running by then.
        Assert.Equal(runs, arena.RunUntil(() => arena.Player.isRunning, 0.1));
    }

    /// <summary>
    /// A dash sets gravity to zero while it lasts. Both keys change the hunter in the middle of it,
    /// and the value from before the dash must come back; otherwise the hunter would float from
    /// then on.
    /// </summary>
    [Theory]
    [InlineData(Key.F12)]   // the next outfit
    [InlineData(Key.Home)]   // other versions of the skills
    public void Hunter_changed_in_the_sandbox_during_a_dash_keeps_its_gravity(Key key)
    {
        using var arena = new Arena();
        var gravity = arena.Player.rb.GravityScale;
        arena.Tap(Key.K);
        Assert.Equal(0, arena.Player.rb.GravityScale);
        arena.Tap(key);
        Assert.Equal(gravity, arena.Player.rb.GravityScale);
    }

    /// <summary>
    /// Reviving interrupts the skill from outside. If it left the cast half open, the next attack
    /// could not start or would not end, so both are checked.
    /// </summary>
    [Fact]
    public void Hunter_revived_during_a_skill_can_attack_afterwards()
    {
        using var arena = new Arena();
        var player = arena.Player;

        arena.Tap(Key.U);
        player.Revive();
        arena.Run(0.7);
        arena.Tap(Key.J);
        Assert.True(player.Moves!.isAttacking);
        Assert.True(arena.RunUntil(() => !player.Moves.isAttacking, 3), "the attack does not end");
    }

    [Fact]
    public void Skill_cast_after_landing_from_a_shot_in_the_air_restores_gravity()
    {
        using var arena = new Arena();
        var player = SwapTo(arena, PlayerController.Rovo);

        arena.Tap(Key.Space);
        arena.Run(0.2);
        arena.Tap(Key.J);
        // Waits for the moment after the shot when the move is still active but no longer counts
        // as an attack.
        Assert.True(arena.RunUntil(() => player.Moves is { isActivating: true, isAttacking: false }, 1), "no next shot may follow");
        // Sets the landing by hand at exactly that moment, rather than waiting for the fall, so
        // that the skill starts before the move in the air has wound up by itself.
        player.isAirborne = false;
        Assert.True(player.Skill(0));
        Assert.True(player.rb.GravityScale > 0);
    }

    /// <summary>
    /// The blow comes 0.05 after the key, before the hunter has blinked away. The skill has to stop
    /// in the same call, and the loss of control that replaces it has to wear off.
    /// </summary>
    [Fact]
    public void Knockback_before_the_blink_cancels_it_and_the_hunter_recovers()
    {
        using var arena = new Arena();
        var player = SwapTo(arena, PlayerController.Zeduz);

        arena.Tap(Key.I);
        arena.Run(0.05);
        Assert.True(player.Moves!.isSkilling);
        player.GetEffectHandler().ApplyKnockback(arena.Enemy, 8);
        Assert.False(player.Moves.isSkilling);
        Assert.True(player.isCC);
        Assert.True(arena.RunUntil(() => !player.isCC, 3), "the fall has no end");
    }

    [Fact]
    public void Hunter_is_invulnerable_during_an_ultimate()
    {
        using var arena = new Arena();
        var (goblin, player) = (arena.Target(2), arena.Player);
        var health = player.currentHp;

        arena.Tap(Key.O);
        player.Hurt(10, goblin);
        Assert.Equal(health, player.currentHp);
        Assert.True(arena.RunUntil(() => !player.Moves!.isSkilling, 4));
        // The same blow as before, now after the ultimate. It shows that the first one failed
        // because of the cast and not because Hurt does nothing here.
        player.Hurt(10, goblin);
        Assert.True(player.currentHp < health);
    }

    [Fact]
    public void Ultimate_briefly_lights_the_background_and_hides_the_health_bars()
    {
        using var arena = new Arena();
        // The light is hidden until an ultimate needs it, so the search has to include hidden
        // objects.
        var light = CameraController.Instance!.Object.AllBelow<Backlight>(includeHidden: true)[0].Object;
        var bars = HealthBarSpawner.Instance!.Get<FadeGroup>()!;
        var picture = new DrawList();
        // Draws a whole frame and returns the tone that the list is left with, which is the one in
        // force for what is drawn last.
        Color ToneInFront()
        {
            World.Current.Draw(picture, 1280, 720);
            return picture.Tone;
        }

        arena.Tap(Key.O);
        Assert.True(arena.RunUntil(() => light.IsActive, 3), "no light");
        Assert.Equal(Color.White, ToneInFront());   // the interface keeps its colours
        Assert.Equal(0, bars.alpha);
        Assert.True(arena.RunUntil(() => !light.IsActive, 1), "the light stays");
        Assert.True(arena.RunUntil(() => bars.alpha == 1, 3), "the health bars stay hidden");
    }

    [Fact]
    public void Skill_can_be_cast_once_the_account_level_unlocks_it_and_not_on_cooldown()
    {
        using var arena = new Arena();
        var player = arena.Player;
        var unlockLevel = player.Moves!.listSkills[1].unlockLevel;
        // With no points in the skill and an account one level short, the skill counts as locked.
        // SetUp then applies the changed save to the hunter.
        player.save.cis.listCharacter[0].pointInSkills[1] = 0;
        player.save.userSaveData.level = unlockLevel - 1;
        player.SetUp();

        Assert.True(player.Attack());
        Assert.False(player.Skill(1));
        // The attack begun above is still running and blocks another one. Had the refused skill
        // cancelled it, a new attack would be possible.
        Assert.False(player.CanAttack(), "the locked skill has cancelled the attack");
        // SetUp is deliberately not called again: the level has to be read when the skill is cast.
        player.save.userSaveData.level = unlockLevel;   // a level-up during a run
        Assert.True(player.Skill(1));
        arena.Run(2);
        Assert.False(player.Skill(1));
    }

    [Theory]
    [InlineData(0.4f)]
    [InlineData(1.6f)]
    public void Thrown_blade_hits_close_enemies(float away)
    {
        using var arena = new Arena();
        var goblin = arena.Target(away);

        arena.Tap(Key.U);
        arena.Run(1.5);
        Assert.NotEqual(Arena.Sturdy, goblin.currentHp);
    }

    /// <summary>
    /// The wall stands five units ahead. After one time unit the blade must hang no more than two
    /// units in front of it, and after another 1.5 it must be gone.
    /// </summary>
    [Fact]
    public void Thrown_blade_keeps_spinning_at_an_arena_wall_for_a_moment()
    {
        using var arena = new Arena();
        var wall = Assets.Copy("WallVines");
        wall.Position = arena.Player.Position + new Vector2(5, 0);
        wall.Show();
        arena.Tap(Key.U);
        arena.Run(1);
        var sword = HeadlessGame.All<RotatingSword>().Single().Object;

        Assert.InRange(sword.Position.X, wall.Position.X - 2, wall.Position.X);
        arena.Run(1.5);
        Assert.False(sword.IsActive);
    }

    [Fact]
    public void Glow_of_a_thrown_blade_does_not_stay_in_the_empty_hand()
    {
        using var arena = new Arena();
        var player = arena.Player;
        // The glow depends on the level of the weapon in slot 0, so that is raised to the highest
        // and applied by SetUp.
        player.save.cis.listCharacter[PlayerController.Zeduz].GetEquipment(0, player.save.playerInventory)!.level = Equipment.HighestLevel;
        player.SetUp();
        var glow = player.weapEffectPars[0].Below<ParticleEffect>()!;
        arena.Tap(Key.U);
        arena.Run(0.3);
        // The glow is made transparent while the blade is in flight, and its alpha must return
        // once the blade is back.
        Assert.Equal(0, glow.color.A);
        arena.Run(1);
        Assert.NotEqual(0, glow.color.A);
    }

    /// <summary>
    /// Three goblins stand behind and one ahead. The hunter must turn, hit all three and leave the
    /// lone one unhurt.
    /// </summary>
    [Fact]
    public void Blink_goes_to_the_side_with_most_enemies()
    {
        using var arena = new Arena();
        var lone = arena.Target(6);
        var crowd = arena.Targets(-2, -2.5f, -3);   // the sandbox's own goblin may walk beside the lone one

        arena.Tap(Key.I);
        arena.Run(1.5);
        Assert.Equal(-1, arena.Player.GetFacing());
        Assert.All(crowd, static goblin => Assert.True(goblin.currentHp < Arena.Sturdy));
        Assert.Equal(Arena.Sturdy, lone.currentHp);
    }

    /// <summary>
    /// Neither side has more enemies here, so either choice is fine. The blink must only not miss
    /// both, for instance by stopping between them.
    /// </summary>
    [Fact]
    public void Blink_hits_an_enemy_when_one_is_behind_and_one_ahead()
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        var pair = arena.Targets(-2, 8);

        arena.Tap(Key.I);
        arena.Run(1.5);
        Assert.Contains(pair, static goblin => goblin.currentHp < Arena.Sturdy);
    }

    [Fact]
    public void Blink_passes_a_board_at_the_height_of_the_head()
    {
        using var arena = new Arena();
        var goblin = arena.Target(7);
        Arena.Ground(arena.Player.Position + new Vector2(3, 2.1f), new Vector2(2, 0.3f), isOneWay: true);

        arena.Tap(Key.I);

        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 2));
    }

    [Fact]
    public void Blink_hits_an_enemy_on_a_lower_step()
    {
        using var arena = new Arena();
        var player = arena.Player;
        arena.Enemy.Clear();
        // The ground is centred on the given point, so this step reaches from eleven units behind
        // the hunter to one unit ahead. The goblin three units ahead stands beyond its end, on the
        // lower floor.
        Ground(player.Position + new Vector2(-5, 1.5f));
        player.Position += new Vector2(0, 1.6f);
        var goblin = arena.Target(3);

        Assert.True(player.Skill(1));
        arena.Run(1.5);
        Assert.NotEqual(Arena.Sturdy, goblin.currentHp);
    }

    /// <summary>A boss's cut scene stops the hunters.</summary>
    [Fact]
    public void Zeduz_blinking_into_a_cut_scene_stands_idle()
    {
        using var arena = new Arena();
        var player = arena.Player;
        var trigger = new GameObject("Trigger") { Position = player.Position + new Vector2(3, 2) };
        trigger.Add(new BoxCollider { Size = new Vector2(1, 5), IsTrigger = true });
        trigger.Add<PointTrigger>().Register(player.Halt);

        Assert.True(player.Skill(1));
        // The trigger hides itself once the hunter has passed into it, so this shows that the
        // blink went through and that Halt was called.
        Assert.True(arena.RunUntil(() => !trigger.Shown, 2), "Zeduz does not blink");
        Assert.True(player.Figure.IsIdleAnim(player.currentWeapName, player.isAction));
    }

    [Theory]
    [InlineData(5, false)]
    [InlineData(1, true)]
    public void Blink_does_not_end_in_a_pit(float beforeIt, bool hasEnemyBeyond)
    {
        using var arena = new Arena();
        var player = arena.Player;
        arena.Enemy.Clear();
        // Both pieces of ground are built six units above the arena's floor, so a fall into the
        // pit shows clearly in the hunter's height. The near piece ends at the edge, and the far
        // one begins five units on.
        var edge = player.Position + new Vector2(1, 6);
        Ground(edge - new Vector2(6, 0));
        Ground(edge + new Vector2(11, 0));   // the pit is five units wide
        player.Position = edge - new Vector2(beforeIt, 0);
        var goblin = hasEnemyBeyond ? arena.Target(0) : null;
        // One unit past the far rim, so the hunter can reach it only by blinking across the whole
        // pit.
        if (goblin != null) goblin.Object.Position = edge + new Vector2(6, 0);
        arena.Run(0.5);

        Assert.True(player.Skill(1));
        arena.Run(1.5);
        // Both sides are equally high, so this accepts a stop before the pit as well as a landing
        // beyond it.
        Assert.Equal(edge.Y, player.Position.Y, 0.2f);
        if (goblin != null) Assert.NotEqual(Arena.Sturdy, goblin.currentHp);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(2, false)]
    [InlineData(2, true)]   // a held direction is kept
    public void Zeduz_turns_to_an_enemy_behind_if_none_is_ahead_and_no_direction_is_held(int skill, bool isHeld)
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        var goblin = arena.Target(-5);
        // A chest can be hit too but is no enemy. It must not keep the hunter from turning to the
        // goblin behind.
        Engine.Templates.Assets.Copy("ChestWooden").Position = arena.Player.Position + new Vector2(4, 0);
        arena.Player.Flip(1);
        if (isHeld) arena.Set(Key.D, true);
        arena.Run(0.1);

        arena.Tap(keys[skill]);
        arena.Run(2.5);
        // With D held the goblin must stay unhurt, and without it the goblin must be hit.
        Assert.Equal(isHeld, goblin.currentHp == Arena.Sturdy);
    }

    [Theory]
    [InlineData(PlayerController.Zeduz, 0)]
    [InlineData(PlayerController.Zeduz, 1)]
    [InlineData(PlayerController.Rovo, 0)]
    [InlineData(PlayerController.Rovo, 1)]
    public void Skill_cast_during_a_dash_hits_an_enemy_close_ahead(int hunter, int skill)
    {
        using var arena = new Arena();
        var player = SwapTo(arena, hunter);
        arena.Enemy.Clear();
        var goblin = arena.Target(0);
        // Kept far overhead so that it cannot meet the hunter during the first part of the dash.
        goblin.Object.Position += new Vector2(0, 30);

        arena.Tap(Key.K);
        // Waits for the part of the dash in which the hunter can no longer evade but is still
        // moving, and makes sure that the dash has not ended with it.
        Assert.True(arena.RunUntil(() => !player.IsEvading, 1) && player.isDashing);
        goblin.Object.Position = player.Position + new Vector2(2.5f, 0);
        arena.Tap(keys[skill]);
        arena.Run(1.5);
        Assert.NotEqual(Arena.Sturdy, goblin.currentHp);
    }

    [Fact]
    public void Skill_pressed_early_does_not_cut_a_dash_short()
    {
        using var arena = new Arena();
        arena.Tap(Key.K);
        arena.Tap(keys[0]);
        Assert.True(arena.Player.isDashing);
    }

    [Theory]
    [InlineData(PlayerController.Zeduz)]
    [InlineData(PlayerController.Rovo)]
    public void Ultimate_hits_breakable_objects_once(int hunter)
    {
        using var arena = new Arena();
        var player = SwapTo(arena, hunter);
        var cage = Assets.Copy("Cage").Get<TrapCage>()!;
        cage.Object.Position = player.Position + new Vector2(5, 0);
        var hits = cage.hitToDestroy;

        Assert.True(player.Skill(2));
        arena.Run(3);
        // Each hit takes one from hitToDestroy, so the exact difference catches an ultimate that
        // strikes the cage several times as well as one that misses.
        Assert.Equal(hits - 1, cage.hitToDestroy);
    }

    [Theory]
    [InlineData(PlayerController.Zeduz)]
    [InlineData(PlayerController.Rovo)]
    public void Ultimate_hits_an_enemy_on_a_lower_step(int hunter)
    {
        using var arena = new Arena();
        var player = SwapTo(arena, hunter);
        arena.Enemy.Clear();
        Ground(player.Position + new Vector2(-5, 2.5f));
        player.Position += new Vector2(0, 2.6f);
        var goblin = arena.Target(5);

        Assert.True(player.Skill(2));
        arena.Run(3);
        Assert.NotEqual(Arena.Sturdy, goblin.currentHp);
    }

    [Fact]
    public void Outfit_with_leaves_drops_them_only_while_its_hunter_runs()
    {
        using var arena = new Arena();
        arena.Player.Figure.SetSkin("0402", isTrial: true);
        arena.Player.SetUp();
        var trails = Arena.All<ParticleEffect>().FindAll(static effect => effect.clip == "run-0402");

        arena.Set(Key.A, true);
        arena.Run(0.5);
        Assert.Contains(trails, static trail => trail.rate > 0);

        arena.Set(Key.A, false);
        arena.Run(0.2);
        // At least one trail must emit during the run, but all of them must stop with it. The rate
        // is checked rather than the particles, as leaves already in the air may still be falling.
        Assert.All(trails, static trail => Assert.Equal(0, trail.rate));
    }

    [Fact]
    public void Stream_of_arrows_follows_a_target_that_runs_past()
    {
        using var arena = new Arena();
        var player = SwapTo(arena, PlayerController.Rovo);
        arena.Enemy.Clear();
        var goblin = arena.Target(3);
        arena.Tap(Key.U);
        Assert.True(arena.RunUntil(() => goblin.currentHp < Arena.Sturdy, 2), "the first arrow misses");

        var health = goblin.currentHp;
        // Moved from three units ahead to three units behind during the stream, so further damage
        // means that later arrows were aimed anew.
        goblin.Position = player.Position - new Vector2(3, 0);
        arena.Run(0.5);
        Assert.True(goblin.currentHp < health);
    }

    [Fact]
    public void Row_of_fire_burns_an_enemy_at_the_hunters_feet()
    {
        using var arena = new Arena();
        var player = SwapTo(arena, PlayerController.Rovo);
        arena.Enemy.Clear();
        var goblin = arena.Target(0);
        goblin.Object.Position = player.Position;

        Assert.True(player.Skill(1));
        arena.Run(1.2);
        Assert.NotEqual(Arena.Sturdy, goblin.currentHp);
    }

    [Fact]
    public void Row_of_fire_ends_at_a_chasm()
    {
        using var arena = new Arena();
        var player = SwapTo(arena, PlayerController.Rovo);
        var edge = player.Position + new Vector2(4, 20);
        // Ground that ends four units ahead of the hunter, twenty units up, so that the arena's
        // own floor is too far below to carry the fire on.
        Ground(edge - new Vector2(6, 0));
        player.Position = edge - new Vector2(4, 0);
        arena.Run(0.3);

        Assert.True(player.Skill(1));
        arena.Run(1.2);
        // At least one pit must burn, but no more than three fit on the ground before the edge.
        Assert.InRange(Arena.All<FirePit_Remake>().Count(static fire => fire.Object.IsActive), 1, 3);
    }

    /// <summary>Adds ground, twelve units wide.</summary>
    static void Ground(Vector2 top) => Arena.Ground(top, new Vector2(12, 1));

    [Fact]
    public void Fire_pits_burn_each_enemy_once_and_set_arrows_on_fire()
    {
        using var arena = new Arena();
        var goblin = arena.Target(4);
        var player = SwapTo(arena, PlayerController.Rovo);
        // Rules out critical hits, so that damage does not depend on chance and the two readings
        // can be compared exactly.
        player.cInfo.critRate = 0;

        arena.Tap(Key.I);
        Assert.True(arena.RunUntil(() => goblin.GetEffectHandler().IsBurning, 2), "it does not burn");
        var damage = Arena.Sturdy - goblin.currentHp;
        arena.Run(0.8);   // further pits flare up where it stands
        Assert.Equal(damage, Arena.Sturdy - goblin.currentHp);

        // With the enemies out of the way, the arrows fly on through the fire instead of stopping
        // at a target.
        arena.Enemies.ForEach(static enemy => enemy.Object.Hide());
        arena.Set(Key.J, true);
        // An arrow that has caught fire is recognised by its bonus damage of 20. Hidden arrows are
        // searched as well.
        var isOnFire = arena.RunUntil(static () => Arena.All<NormalArrow>(includeHidden: true).Exists(static arrow => arrow.bonusDmg == 20), 1);
        Assert.True(isOnFire, "no arrow catches fire");
    }

    [Fact]
    public void Fire_pit_destroys_a_cage()
    {
        using var arena = new Arena();
        arena.Enemy.Clear();
        var player = SwapTo(arena, PlayerController.Rovo);
        var cage = Assets.Copy("Cage").Get<TrapCage>()!;
        cage.Object.Position = player.Position + new Vector2(3, 0);

        Assert.True(player.Skill(1));
        // The time limit grows with the hits that the cage withstands: a cage that takes three
        // hits gets five units of time.
        Assert.True(arena.RunUntil(() => cage.isDestroy, cage.hitToDestroy + 2), "it does not burn");
    }

    /// <summary>
    /// Taps the swap key only if the other hunter is active, since a tap in any case would swap
    /// away from the wanted one. Both hunters share one controller, so the returned player stays
    /// valid after later swaps, and currentCharacter tells who is active.
    /// </summary>
    static PlayerController SwapTo(Arena arena, int hunter, bool withOtherForms = false)
    {
        if (hunter != arena.Player.currentCharacter) arena.Tap(Key.L);
        if (withOtherForms) arena.Tap(Key.Home);
        return arena.Player;
    }
}
