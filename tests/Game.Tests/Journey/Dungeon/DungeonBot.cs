using Engine.Input;
using Engine.Physics;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Props;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Run;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Shell.Overlays;
using Game.Shell.Popups;

namespace Game.Tests.Journey.Dungeon;

/// <summary>
/// Plays a dungeon run: runs to the right, takes the first card, accepts everything and kills all enemies.
/// Constantly heals the hunters.
/// </summary>
sealed class DungeonBot(PlayedGame game)
{
    public static BattleDungeonController Run => BattleDungeonController.Instance!;
    int steps;

    /// <summary>The share of their health to which the hunters are healed.</summary>
    public float Health { get; set; } = 1;

    static PlayerController Player => PlayerController.Instance!;

    /// <summary>Starts a dungeon, or continues an interrupted run.</summary>
    public void Enter(int dungeon, int tier = BattleDungeonController.NoChallenge)
    {
        BattleDungeonController.StartChallenge(dungeon, tier);
        game.WaitFor(static () => DungeonGameUI.Instance is { Object.Shown: true } && !LevelLoading.Instance.IsShown);
    }

    /// <summary>Continues a run that was saved at a step of a stage. Stages count from 0.</summary>
    public void Continue(int stage, StageStep step, int dungeon = 0)
    {
        RunKinds.Of(dungeon).Record = new DungeonSaveData(dungeon, isUnlocked: true) { battleId = "1", stage = stage, step = step };
        Enter(dungeon);
    }

    /// <summary>Starts a dungeon and plays to the first fight.</summary>
    public void EnterFight(int dungeon = 0, int tier = BattleDungeonController.NoChallenge)
    {
        Enter(dungeon, tier);
        PlayUntil(static () => Run.isReady, "the fight");
    }

    /// <summary>Plays until something has happened.</summary>
    public void PlayUntil(Func<bool> happened, string what, double seconds = 120)
    {
        for (var left = seconds; !happened(); left -= 0.1)
        {
            if (left < 0) Assert.Fail($"{what} does not come: stage {Run.stage + 1}, step {Run.currentSave.step}, the hunters stand at {Player.Position}");
            Act();
            game.Run(0.1);
        }
        ReleaseKeys();
    }

    static void ReleaseKeys()
    {
        DeviceFeed.Release(Key.A);
        DeviceFeed.Release(Key.D);
    }

    void Act()
    {
        ReleaseKeys();
        if (Run == null || LevelLoading.Instance.IsShown) return;
        if (Open<BuffSelectPanel>(BuffSelectPanel.Instance) is { } offer) Take(offer.cards.First(static card => !card.IsConfirmed));
        else if (Open<StyleSelectPanel>(StyleSelectPanel.Instance) is { } styles) Take(styles.cards[1]);
        else if (Open<BonusBuffSelectPanel>(BonusBuffSelectPanel.Instance) is { } fountain) Take(fountain.healthCard);
        else if (Open<DungeonWinPanel>(DungeonWinPanel.Instance) is { } won) won.Continue();
        else if (Open<FinishDungeonPanel>(FinishDungeonPanel.Instance) is { } finished) finished.Close();
        else if (Open<SideQuestConfirmPanel>(SideQuestConfirmPanel.Instance) is { } question) question.Accept();
        else if (Open<DialogBox>(DialogBox.Instance) is not null) game.Tap(Key.Enter);
        else
        {
            var exit = Run.platformPortal.Object.Shown ? Run.platformPortal.Object : Run.gate is { IsOpen: true } gate ? gate.Object : null;
            DeviceFeed.Press(exit != null && Player.Position.X > exit.Position.X ? Key.A : Key.D);   // back after jumping past it
            if (++steps % 3 == 0) game.Tap(Key.Space);
            Protect();
            if (Run.Below<TrapCage>() is { } cage && cage.Get<Collider>()!.IsOn) cage.OnHit();
        }
    }

    /// <summary>Heals the hunters and kills all enemies that have entered.</summary>
    public void Protect()
    {
        if (!Player.isDead) Player.currentHp = (int)(Player.GetMaxHealth() * Health);
        foreach (var enemy in PlayedGame.All<EnemyController>())
            if (enemy is { isDead: false, isFreezeUpdate: false }) enemy.Hurt(int.MaxValue / 4, Player);
    }

    static T? Open<T>(T? panel) where T : Game.Shell.Panels.Panel => panel is { IsOpen: true } ? panel : null;

    static void Take(BuffCard card)
    {
        if (card.IsChosen) card.Confirm();
        else card.OnSelect();
    }
}
