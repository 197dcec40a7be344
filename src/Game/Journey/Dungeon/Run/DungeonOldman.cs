using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Skeletons;
using Engine.Time;
using Game.Fight.Combat.Flow;
using Game.Journey.Dungeon.Cards;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

/// <summary>The old man, who offers cards when the hunters come near. Then he disappears, but his booth stays.</summary>
public sealed class DungeonOldman : Component, IFrame
{
    const float SecondsBetweenTricks = 3;
    const float TrickChance = 0.4f;   // from 0 to 1: otherwise he leaves a trick out
    const int Hops = 5;   // of the frog, which is gone after them
    const float HopsPerSecond = 2.6f;   // of the frog
    const float HopWidth = 2.4f, HopHeight = 1.3f;   // of the frog, in units

    /// <summary>Offers the cards when the hunters enter it.</summary>
    public PointTrigger area = null!;

    /// <summary>The old man's figure. The rest of this object is his booth.</summary>
    public SkeletonRenderer anim = null!;
    public ParticleEffect? appearEffect;   // plays when he disappears
    public GameObject frog = null!;   // sits at the booth until the fight begins

    int totalCard;   // the number of cards to offer
    double nextTrick;   // in game time
    Action<List<BuffData>>? onReady;   // called with the chosen cards

    /// <summary>Shows the old man with a number of cards to offer.</summary>
    /// <param name="onReady">Called with the chosen cards.</param>
    public void SetUp(int totalCard, Action<List<BuffData>> onReady)
    {
        (this.totalCard, this.onReady) = (totalCard, onReady);
        Object.Show();
        area.Register(() => OfferCards().Forget());
        area.SetActive(true);
        anim.Object.Show();
        frog.Show();
        anim.Animation.Set("idle", loop: true);
        nextTrick = Clock.Now + SecondsBetweenTricks;
        SoundManager.Play("DungeonOldman.appearSFX");
        SoundManager.Play("DungeonOldman.appearSFX2");
    }

    /// <summary>Called when the fight begins: no cards are offered any more, and the frog hops away.</summary>
    public void BeginFight()
    {
        area.Clear();
        if (!Object.IsActive || !frog.Shown) return;
        SoundManager.Play("DungeonOldman.frogSFX");
        StartRoutine(LetFrogHopAway());
    }

    IEnumerator<Wait> LetFrogHopAway()
    {
        var from = frog.LocalPosition;
        for (var t = 0f; t < Hops; t += Clock.FrameSeconds * HopsPerSecond)
        {
            frog.LocalPosition = from + new Vector2(-t * HopWidth, MathF.Sin(t % 1 * MathF.PI) * HopHeight);
            yield return Wait.Frame;
        }
        frog.LocalPosition = from;
        frog.Hide();
    }

    /// <summary>Plays a card trick now and then.</summary>
    public void Frame()
    {
        if (Clock.Now < nextTrick) return;
        nextTrick = Clock.Now + SecondsBetweenTricks;
        if (Dice.Value > TrickChance) return;
        anim.Animation.Set("cast_1", loop: false);
        anim.Animation.Queue("idle", loop: true);
    }

    async Task OfferCards()
    {
        var run = BattleDungeonController.Instance!;
        run.OnCardsOffered();
        await run.UntilHuntersAreReady();   // a dash can reach him while the pause menu opens
        DungeonGameUI.Instance!.Close();
        BuffSelectPanel.Create(panel => panel.SetUp(run.CardsPerOffer, totalCard, chosen =>
        {
            Leave();
            onReady?.Invoke(chosen);
            run.OnCardsChosen();
        }));
    }

    /// <summary>Lets the old man disappear. His booth stays.</summary>
    void Leave()
    {
        appearEffect?.Play();
        SoundManager.Play("DungeonOldman.disappearSFX");
        anim.Object.Hide();
    }
}
