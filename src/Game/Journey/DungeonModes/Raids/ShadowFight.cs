/*
 * Runs a scripted fight of four skeletons without end: enabling the component starts Fight at turn
 * 0, which gives each fighter its clip through Play and sets the rhythm by the waits in between.
 */
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;

namespace Game.Journey.DungeonModes.Raids;

/// <summary>An endless shadow fight behind a paper screen, as decoration.</summary>
public sealed class ShadowFight : Component
{
    static readonly string[] attacks = ["katana/normal_attack/combo_1", "katana/normal_attack/combo_2", "katana/normal_attack/combo_3"];

    public SkeletonGraphic zeduz = null!, rovo = null!, goblin = null!, ogre = null!;

    protected override void OnEnabled() => StartRoutine(Fight());

    IEnumerator<Wait> Fight()
    {
        // The waits of one turn add up to 2.1 seconds; the choices by turn % 3 and turn % 2
        // together repeat after six turns, about 12.6 seconds.
        for (var turn = 0; ; turn++)
        {
            Play(zeduz, attacks[turn % attacks.Length], "katana/idle/fight");
            yield return Wait.RealSeconds(0.25f);
            Play(goblin, "get_hit/1", "idle/fight");
            yield return Wait.RealSeconds(0.45f);
            Play(rovo, "bow/combo_1", "bow/idle/fight");
            yield return Wait.RealSeconds(0.3f);
            // True in turns 2, 5, 8 and so on, the turns in which zeduz plays combo_3.
            Play(ogre, turn % 3 == 2 ? "scream" : "get_hit/1", "idle/fight");
            yield return Wait.RealSeconds(0.5f);
            if (turn % 2 == 1) Play(goblin, "attack/combo_1", "idle/fight");
            yield return Wait.RealSeconds(0.6f);
        }
    }

    /// <summary>Plays one clip once, then another one in a loop.</summary>
    static void Play(SkeletonGraphic fighter, string clip, string then)
    {
        fighter.Animation.Set(clip);
        fighter.Animation.Queue(then, loop: true);
    }
}
