/*
 * Draws fights into a DrawList without a window and checks what lies in front of what. Three tests
 * trigger effects and ask EffectsOverHunter for the clips that cover the hunter in the finished
 * picture. Two others compare the order values of animations and flames. The remaining two look up
 * the light edge in the picture and measure the health bars against the face of the hunter. Each
 * test creates its own Arena, which has to run for a moment before there is anything to judge.
 */
using System.Numerics;
using Engine.Drawing;
using Engine.Input;
using Engine.Physics;
using Game.Fight.Combat.Effects;
using Game.Fight.Hunters;

namespace Game.Tests.Fight.Combat;

/// <summary>The player always finds the hunter.</summary>
public sealed class VisibilityTests
{
    [Fact]
    public void Smoke_of_a_swap_does_not_cover_the_hunter()
    {
        using var arena = new Arena();
        arena.Tap(Key.L);
        // The assertion runs as a callback while the smoke unfolds. A single check after 0.2
        // seconds could miss smoke that had covered the hunter and drifted away.
        arena.Run(0.2, () => Assert.Empty(EffectsOverHunter(arena)));
    }

    [Fact]
    public void Light_flames_and_remains_of_enemies_do_not_cover_the_hunter()
    {
        using var arena = new Arena();
        var enemy = arena.Target(0);
        EffectManager.Instance!.Get(EffectName.Appear).Active(enemy.Position);
        EffectManager.Instance.Get(EffectName.BodyFlames).Active(enemy);
        EffectManager.Instance.Get(EffectName.Dissolve).Active(enemy.Position);
        arena.Run(0.3, () => Assert.Empty(EffectsOverHunter(arena)));
    }

    [Fact]
    public void Flash_of_an_explosion_covers_the_hunter_but_its_smoke_does_not()
    {
        using var arena = new Arena();
        for (var times = 0; times < 2; times++)   // the second explosion uses the effect of the first again
        {
            EffectManager.Instance!.GetEnemyEffects(EffectEnemyName.BomberSuicideExplode).Active(arena.Player.GetMidPos());
            arena.Run(0.05);
            // The list must match exactly, so a second covering effect, or the same clip drawn
            // twice, fails as well.
            Assert.Equal(["blast-big"], EffectsOverHunter(arena));
            // These 0.1 seconds go unchecked to let the flash end. It may thus last until 0.15
            // seconds after the start, and from then on nothing may cover the hunter for a whole
            // second.
            arena.Run(0.1);
            arena.Run(1, () => Assert.Empty(EffectsOverHunter(arena)));
        }
    }

    [Fact]
    public void Attacking_enemy_is_drawn_in_front_of_the_others()
    {
        using var arena = new Arena();
        var (attacker, other) = (arena.WaitForEntrance(arena.Spawn("GoblinSoldier", away: 1)), arena.Target(1.2f));
        arena.WaitFor(() => attacker.IsMidAttack);
        arena.Run(0.05);
        Assert.True(attacker.animControl.anim.order > other.animControl.anim.order);
        // The huge hit ends the attack. The orders must then be equal again, so the attacker may
        // be in front only while it attacks.
        attacker.Hurt(int.MaxValue / 4, arena.Player);
        arena.Run(0.05);
        Assert.Equal(other.animControl.anim.order, attacker.animControl.anim.order);
    }

    [Fact]
    public void Flames_stay_in_front_of_a_burning_enemy_that_attacks()
    {
        using var arena = new Arena();
        var enemy = arena.WaitForEntrance(arena.Spawn("MutantSoldier", away: 1));
        var flames = EffectManager.Instance!.GetEnemyEffects(EffectEnemyName.EnemySelfBurning);
        flames.Active(enemy);
        // An attack moves the enemy forward in the drawing order, so the flames are compared only
        // once it has begun. Flames that kept the order from their activation could end up behind
        // the enemy.
        arena.WaitFor(() => enemy.IsMidAttack);
        arena.Run(0.05);
        Assert.True(flames.par.order > enemy.animControl.anim.order);
    }

    [Theory]
    [InlineData(0.5f, false, true)]
    [InlineData(5, false, false)]
    [InlineData(0.5f, true, false)]   // the edge must not betray the enemy
    public void Light_edge_surrounds_the_hunter_in_front_of_a_big_enemy(float away, bool hasVanished, bool isShown)
    {
        using var arena = new Arena();
        var enemy = arena.Duel("GoblinOgreGuardian", away);
        if (hasVanished) enemy.Vanish();
        arena.Run(1);   // the edge fades
        var (picture, edge) = (new DrawList(), arena.Player.Figure.anim.Get<CrowdEdge>()!);
        arena.World.Draw(picture, 1280, 720);
        // Single demands exactly one entry for the edge, even when it is not to be seen. A hidden
        // edge therefore shows up as an entry without corners, which is what the assertion below
        // tests.
        var drawn = Enumerable.Range(0, picture.Things.Length).Single(thing => picture.Things[thing].Renderer == edge.Id);
        Assert.Equal(isShown, picture.CornersOf(drawn).Length > 0);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Health_bars_do_not_cover_the_face_of_a_hunter_who_leans_out_in_attacks(bool isRovo)
    {
        using var arena = new Arena();
        if (isRovo) arena.Tap(Key.L);
        arena.Run(0.5);
        var goblin = arena.Target(1.25f);
        // Health is written directly instead of through Hurt, so the display has to be refreshed
        // by the explicit call that follows.
        goblin.currentHp--;
        goblin.UpdateStateUI();
        arena.Run(0.5);
        arena.Set(Key.J, true);
        arena.Run(2, () =>
        {
            // The attacks move the hunter, so the goblin is put back 1.25 to his right to keep its
            // bar close to his face.
            goblin.Object.Position = arena.Player.Position + new Vector2(1.25f, 0);
            var figure = arena.Player.Figure.anim;
            // The factors apply from left to right: from the marker to the skeleton, then to the
            // object, then to the world. The bars are measured in world coordinates too.
            var crown = figure.Skeleton.PlaceOf(figure.Skeleton.Data.FindMarker("thread-head")) * figure.ToObject * figure.Object.WorldMatrix;
            // The face is a box 0.6 wide and 0.5 high that begins 0.1 below the crown. A crown at
            // (2, 3) gives a box from (1.7, 2.4) to (2.3, 2.9).
            var face = Bounds.Between(crown.Translation - new Vector2(0.3f, 0.6f), crown.Translation + new Vector2(0.3f, -0.1f));
            foreach (var bar in arena.Bars.Where(static bar => bar.Object.Shown))
                Assert.False(face.Meets(Bounds.Between(bar.Position - new Vector2(0.65f, 0.1f), bar.Position + new Vector2(0.65f, 0.5f))));
        });
    }

    /// <summary>The effects that are drawn over the hunter.</summary>
    static List<string> EffectsOverHunter(Arena arena)
    {
        var picture = new DrawList();
        arena.World.Draw(picture, 1280, 720);
        var (toWindow, body) = (Camera.Main!.ToWindow(1280, 720), arena.Player.getDmgBox.Bounds);
        // The body is converted to window coordinates because the corners in the picture use them.
        // The size must be the same 1280 by 720 that the picture was drawn with.
        var hunter = Bounds.Between(Vector2.Transform(body.Min, toWindow), Vector2.Transform(body.Max, toWindow));
        var effects = HeadlessGame.All<ParticleEffect>().ToDictionary(static effect => effect.Id);
        var (covering, isBehind) = (new List<string>(), true);
        // Later things are painted over earlier ones, so effects count only after the figure of
        // the hunter has been passed. Things without corners are skipped before their bounds are
        // taken.
        for (var thing = 0; thing < picture.Things.Length; thing++)
        {
            var renderer = picture.Things[thing].Renderer;
            if (renderer == arena.Player.Figure.anim.Id) isBehind = false;
            var corners = picture.CornersOf(thing).ToArray();
            if (!isBehind && effects.TryGetValue(renderer, out var effect) && corners.Length > 0
                && Bounds.Around([.. corners.Select(static corner => corner.Position)]).Meets(hunter)) covering.Add(effect.clip);
        }
        return covering;
    }
}
