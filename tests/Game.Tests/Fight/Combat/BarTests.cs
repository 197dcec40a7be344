/*
 * Checks what the battle display shows: the wide bars of hunter and boss, the small bars above
 * enemies, damage and healing numbers, and the combo counter. Each test opens its own arena,
 * changes health directly or through an attack handler, and reads fills, texts, positions and
 * alphas. A test that writes currentHp to change a bar calls UpdateStateUI afterwards. Where
 * layout or fading takes time the arena runs first, often with a callback that holds fighters in
 * place at every step.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Templates;
using Game.Core;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Effects;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Hud;
using Game.Fight.Enemies;
using Game.Fight.Enemies.Bosses;
using Game.Fight.Hunters;
using Game.Fight.Hunters.Hud;

namespace Game.Tests.Fight.Combat;

/// <summary>Health bars show the current health at once, and recent damage for a moment.</summary>
public sealed class BarTests
{
    [Fact]
    public void Lost_health_drains_slowly_from_the_bar_and_healing_shows_at_once()
    {
        using var arena = new Arena();
        var bar = arena.Display<HealthBarControl>("HunterBars/Health");
        bar.Clear();
        bar.UpdateP(100, 100);
        bar.UpdateP(60, 100);
        // The main fill drops to 60 / 100 = 0.6 in the call itself, while the trailing fill still
        // stands at 1.
        Assert.Equal((0.6f, 1f), (bar.img.Fill, bar.fadeBar.Fill));

        arena.Run(1);
        // After one second the trailing fill has lost 0.3 of its 0.4; at that pace the rest takes
        // a third of a second more, so another half second is enough to reach 0.6 exactly.
        Assert.InRange(bar.fadeBar.Fill, 0.69f, 0.71f);
        arena.Run(0.5);
        Assert.Equal(0.6f, bar.fadeBar.Fill);

        bar.UpdateP(80, 100);
        Assert.Equal((0.8f, 0.8f), (bar.img.Fill, bar.fadeBar.Fill));
        // A maximum of zero must give an empty bar, not the result of dividing 5 by 0.
        bar.UpdateP(5, 0);
        Assert.Equal(0, bar.img.Fill);
    }

    [Fact]
    public void Level_shown_in_a_fight_follows_a_level_up()
    {
        using var arena = new Arena();
        var user = PlayerController.Instance!.save.userSaveData;
        user.LevelUp();
        // No step runs after LevelUp, so the text has to change during that call and not in the
        // next frame.
        Assert.Equal($"Lv {user.level}", arena.Display<PlayerHealthBar>("HunterBars").levelText!.Text);
    }

    [Theory]
    [InlineData(0.7f, true)]
    [InlineData(0.12f, false)]   // the hunter's head is below the plate, beside the partner's health
    public void Health_bars_are_translucent_only_while_the_hunter_is_behind_them(float height, bool isBehind)
    {
        using var arena = new Arena();
        var fade = arena.Display<FadeGroup>("HunterBars");
        var camera = Camera.Main!;
        // The offset is a share of the camera's half size: -0.6 and 0.7 mean 60% of the way to the
        // left edge and 70% to the top. It is set anew at every step, since a hunter left in the
        // air would fall.
        arena.Run(0.3, () => arena.Player.Position = camera.Object.Position + camera.HalfSize * new Vector2(-0.6f, height));
        Assert.Equal(isBehind, fade.alpha < 0.5f);
        arena.Run(2);
        Assert.Equal(1, fade.alpha);
    }

    [Fact]
    public void Each_enemy_has_one_health_bar_until_it_dies()
    {
        using var arena = new Arena();
        var bar = Assert.Single(arena.Bars);
        arena.WaitForEntrance(arena.Enemy);
        arena.Enemy.cInfo.hp = 300;
        arena.Enemy.currentHp = 150;
        arena.Enemy.UpdateStateUI();
        Assert.Equal(0.5f, bar.bar.Scale.X);
        Assert.Equal("150", bar.hpText!.Text);
        Assert.Equal(arena.Enemy.Position.X, bar.Position.X);

        arena.Enemy.currentHp = 0;
        arena.Enemy.UpdateStateUI();
        Assert.False(bar.Object.Shown);

        var next = arena.Spawn("GoblinArcher", 6);
        // Bars also lists hidden ones, so a single entry that is the same object proves that the
        // dead goblin's bar was taken over and no second one made.
        Assert.Same(bar, Assert.Single(arena.Bars));
        next.currentHp--;
        next.UpdateStateUI();
        Assert.Equal(next.currentHp.ToString(), bar.hpText.Text);
    }

    [Fact]
    public void Level_above_an_enemy_follows_a_change_of_language()
    {
        using var arena = new Arena();
        var level = Assert.Single(arena.Bars).levelText!;
        Assert.Equal($"Lv {arena.Enemy.level}", level.Text);
        LocalizationHandler.ChangeLanguage(LanguageKey.Russian);
        Assert.Equal(GameUtility.Level(arena.Enemy.level), level.Text);
        // The comparison above would also hold if Level still gave the English text, so this rules
        // that out.
        Assert.DoesNotContain("Lv", level.Text);
    }

    [Fact]
    public void Damaged_enemies_in_a_crowd_have_stacked_bars_and_undamaged_ones_share_one()
    {
        using var arena = new Arena();
        for (var i = 0; i < 3; i++) arena.Spawn("GoblinSoldier", 8);
        arena.RunUntil(() => arena.Enemies.All(static enemy => !enemy.isFreezeUpdate), 5);
        // Puts all goblins, four with the arena's own, on the first one's place at every step,
        // because they would otherwise push each other apart.
        void Gather(double seconds) => arena.Run(seconds, () => arena.Enemies.ForEach(enemy => enemy.Object.Position = arena.Enemy.Position));
        int Seen() => arena.Bars.Count(static bar => bar.overlapFade.alpha > 0);
        Gather(0.5);
        Assert.Equal(1, Seen());

        foreach (var enemy in arena.Enemies.Take(3))
        {
            enemy.currentHp /= 2;
            enemy.UpdateStateUI();
        }
        Gather(0.5);
        Assert.Equal(3, Seen());
        var heights = arena.Bars.Where(static bar => bar.overlapFade.alpha > 0).Select(static bar => bar.Position.Y).Order().ToArray();
        // Zip pairs each height with the next higher one: three sorted heights give two gaps, and
        // both must be 0.6 to 0.7.
        Assert.All(heights.Zip(heights.Skip(1)), static pair => Assert.InRange(pair.Second - pair.First, 0.6f, 0.7f));
    }

    [Fact]
    public void Stacked_bars_stay_still_while_their_enemies_push_each_other()
    {
        using var arena = new Arena();
        var goblins = arena.Targets(4, 6);
        // BarOf picks the nearest bar, so the pairs are fixed here, while the goblins still stand
        // apart; once they gather, the nearest bar could be the other's.
        var bars = goblins.ConvertAll(arena.BarOf);
        goblins.ForEach(static goblin => goblin.currentHp /= 2);
        goblins.ForEach(static goblin => goblin.UpdateStateUI());
        void Place(float distance) => arena.Run(0.5, () => goblins[1].Object.Position = goblins[0].Object.Position + new Vector2(distance, 0));
        Place(1);
        var height = bars[1].Position.Y;
        Assert.InRange(height - bars[0].Position.Y, 0.5f, 0.7f);
        // At a distance of 1 the second bar is stacked above the first. At 1.5 it has to keep that
        // height and only at 2 come down, so small pushes do not make it jump.
        Place(1.5f);
        Assert.Equal(height, bars[1].Position.Y, 0.1f);
        Place(2);
        Assert.Equal(bars[0].Position.Y, bars[1].Position.Y, 0.1f);
    }

    /// <summary>A bar farther from its enemy would seem to belong to the hunter or to another enemy.</summary>
    [Fact]
    public void Bar_moves_aside_from_the_hunters_face_and_hides_while_its_enemy_is_too_close()
    {
        using var arena = new Arena();
        var goblin = arena.Target(4);
        var bar = arena.BarOf(goblin);
        var height = bar.Position.Y;
        void Place(float away) => arena.Run(0.5, () => goblin.Object.Position = arena.Player.Position + new Vector2(away, 0));
        Place(1);
        Assert.Equal(height, bar.Position.Y, 0.1f);
        Assert.InRange(bar.Position.X - goblin.Position.X, 0.5f, 1);
        // Half a unit is too close, so the bar fades out; at a full unit to the left it returns,
        // now shifted to the left, away from the hunter.
        Place(-0.5f);
        Assert.Equal(0, bar.overlapFade.alpha);
        Place(-1);
        Assert.Equal(1, bar.overlapFade.alpha);
        Assert.InRange(bar.Position.X - goblin.Position.X, -1, -0.5f);
    }

    /// <summary>There, bars move aside to clear the hunter's face.</summary>
    [Fact]
    public void Undamaged_enemies_beside_the_hunter_share_one_bar()
    {
        using var arena = new Arena();
        var goblins = arena.Targets(1, 1, 1);
        foreach (var goblin in goblins)
        {
            // Targets gives them a large currentHp of its own; setting it to GetMaxHealth() makes
            // them count as undamaged.
            goblin.currentHp = goblin.GetMaxHealth();
            goblin.UpdateStateUI();
        }
        arena.Run(0.5, () => goblins.ForEach(goblin => goblin.Object.Position = arena.Player.Position + Vector2.UnitX));
        // The limit of 2 units to the right leaves out the bar of the arena's own goblin, which
        // starts 8 units away.
        Assert.Single(arena.Bars, bar => bar.overlapFade.alpha > 0 && bar.Position.X < arena.Player.Position.X + 2);
    }

    [Fact]
    public void Damage_numbers_of_simultaneous_hits_do_not_overlap()
    {
        using var arena = new Arena();
        arena.WaitForEntrance(arena.Enemy);
        arena.Enemy.cInfo.hp = arena.Enemy.currentHp = 1_000_000;
        // No step runs between the six attacks, so all the numbers start at the same moment and
        // something has to spread them.
        for (var i = 0; i < 6; i++) arena.Player.GetAttackHandler().Attack(arena.Enemy, false, false, null);
        arena.Run(0.35);

        var numbers = EffectManager.Instance!.Object.AllBelow<DamageText>();
        Assert.Equal(6, numbers.Count);
        foreach (var one in numbers)
            foreach (var other in numbers)
            {
                var offset = Vector2.Abs(one.words.Position - other.words.Position);
                Assert.True(one == other || offset.X > 0.5f || offset.Y > 0.3f, $"two numbers are {offset} apart");
            }
    }

    [Fact]
    public void Critical_damage_to_hunters_has_a_colour_of_its_own()
    {
        using var arena = new Arena();
        var goblin = arena.Target(1);
        arena.Player.cInfo.critRate = goblin.cInfo.critRate = 100;
        arena.Player.GetAttackHandler().Attack(goblin, false, false, null);
        goblin.GetAttackHandler().Attack(arena.Player, false, false, null);
        arena.Run(0.2);

        var numbers = EffectManager.Instance!.Object.AllBelow<DamageText>();
        Assert.NotEqual(numbers[0].critColor, numbers[0].hunterCritColor);
        // Relies on the numbers being listed in the order of the attacks: goblin struck first,
        // hunter second. Alpha is set to 1 because a number may already be fading.
        Assert.Equal([numbers[0].critColor, numbers[0].hunterCritColor], numbers.Select(static number => number.text.color.WithAlpha(1)));
    }

    [Fact]
    public void Healing_number_appears_above_the_healed_hunter()
    {
        using var arena = new Arena();
        arena.Player.SetHealth(1, 1);
        arena.Player.Heal(50);
        arena.Run(0.3);
        var number = Assert.Single(EffectManager.Instance!.Object.AllBelow<HealText>());
        Assert.InRange(number.words.Position.Y - arena.Player.Position.Y, 2, 5);
    }

    /// <summary>Each of them can have the wide health bar, which would otherwise show the English name of its template.</summary>
    [Fact]
    public void Bosses_and_giants_have_names_in_all_languages()
    {
        using var arena = new Arena();
        var enemies = Assets.InFolder("fighters").Select(static name => (name, Enemy: Assets.Sketch<EnemyController>(name))).ToList();
        // Without a giant in the list the next check could pass for nothing.
        Assert.Contains(enemies, static one => one.Enemy is { isGiant: true });
        Assert.DoesNotContain(enemies, static one => one.Enemy is { title: "", isGiant: true } or { title: "", isBoss: true });
    }

    [Fact]
    public void Latest_boss_has_the_wide_health_bar_and_earlier_ones_get_a_small_one()
    {
        using var arena = new Arena();
        var bar = arena.Display<BossHealthBar>("BossBar");
        Assert.False(bar.Object.Shown);

        var first = arena.Spawn("GiantSoldier", 6, isBoss: true);
        Assert.Single(arena.Bars);
        Assert.True(bar.Object.Shown);
        Assert.Equal("Giant Soldier", bar.bossNameText!.Text);

        first.currentHp = 0;
        first.UpdateStateUI();
        arena.Run(0.5);
        var second = arena.Spawn("GiantArcher", 6, isBoss: true);
        arena.Run(1);
        Assert.True(bar.Object.Shown);
        // The first boss left the bar empty, and it has to be full again for the second.
        Assert.Equal(1, bar.img.Fill);

        Assert.Single(arena.Bars);
        var third = arena.Spawn("GiantSoldier", 6, isBoss: true);
        Assert.Equal(2, arena.Bars.Count);   // the second boss is alive and now has a bar above its head

        third.currentHp = 0;
        third.UpdateStateUI();
        arena.Run(1.1);
        // The second boss still lives, with its small bar, but the wide one is not handed back to
        // it.
        Assert.False(bar.Object.Shown);
    }

    [Fact]
    public void Combo_counter_counts_quick_hits_and_restarts_after_a_pause()
    {
        using var arena = new Arena();
        var badge = arena.Display<ComboViewHandler>("ComboBadge/Badge");
        var hits = arena.Display<Label>("ComboBadge/Hits");
        void Hit(Character attacker, Character victim) => attacker.GetAttackHandler().Attack(victim, false, false, null);
        arena.WaitForEntrance(arena.Enemy);
        arena.Enemy.cInfo.hp = arena.Enemy.currentHp = 1_000_000;

        // A blow received must not count.
        Hit(arena.Enemy, arena.Player);
        Assert.False(hits.Object.Shown);
        for (var i = 0; i < 4; i++) Hit(arena.Player, arena.Enemy);
        Assert.Equal("4 Hits", hits.Text);
        Assert.False(badge.Object.Shown);
        // The fifth hit brings the badge; four show only the number.
        Hit(arena.Player, arena.Enemy);
        Assert.True(badge.Object.Shown);

        arena.Run(7);
        Assert.False(badge.Object.Shown);
        Hit(arena.Player, arena.Enemy);
        Assert.Equal("1 Hit", hits.Text);
    }
}
