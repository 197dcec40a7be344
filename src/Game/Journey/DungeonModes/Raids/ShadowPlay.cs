/*
 * Keeps four skeletons fighting in a fixed rhythm: enabling the component starts the routine Play,
 * whose waits time the cues that Strike passes on to the fighters.
 */
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;

namespace Game.Journey.DungeonModes.Raids;

/// <summary>An endless shadow fight behind a paper screen, as decoration.</summary>
public sealed class ShadowPlay : Component
{
    static readonly string[] blows = ["katana/normal_attack/combo_1", "katana/normal_attack/combo_2", "katana/normal_attack/combo_3"];

    public SkeletonGraphic zeduz = null!, rovo = null!, goblin = null!, ogre = null!;

    protected override void OnEnabled() => StartRoutine(Play());

    IEnumerator<Wait> Play()
    {
        for (var turn = 0; ; turn++)
        {
            Strike(zeduz, blows[turn % blows.Length], "katana/idle/fight");
            yield return Wait.RealSeconds(0.25f);
            Strike(goblin, "get_hit/1", "idle/fight");
            yield return Wait.RealSeconds(0.45f);
            Strike(rovo, "bow/combo_1", "bow/idle/fight");
            yield return Wait.RealSeconds(0.3f);
            Strike(ogre, turn % 3 == 2 ? "scream" : "get_hit/1", "idle/fight");
            yield return Wait.RealSeconds(0.5f);
            // Only in odd turns, 1.25 seconds after its get_hit clip began; in even turns the
            // goblin gets no second cue.
            if (turn % 2 == 1) Strike(goblin, "attack/combo_1", "idle/fight");
            yield return Wait.RealSeconds(0.6f);
        }
    }

    static void Strike(SkeletonGraphic who, string clip, string then)
    {
        // Set comes before Queue, so that the looping clip follows the single one and the fighter
        // has something to play until its next cue.
        who.Animation.Set(clip);
        who.Animation.Queue(then, loop: true);
    }
}
