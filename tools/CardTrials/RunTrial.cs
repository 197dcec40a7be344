/*
 * Plays whole dungeon runs without a window, as fast as frames can be computed. The constructor
 * starts the game, waits for the home screen and strengthens both hunters; after that, Play can be
 * called repeatedly, since each run begins and ends at home. Play looks at the game every few
 * frames, and each look either answers one open panel or lets the player fight or walk on. The
 * clock, the dice and the key input are static, so only one run can go on at a time.
 */
using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game;
using Game.Campaign.Props;
using Game.Combat.Flow;
using Game.Combat.Hunters;
using Game.Data;
using Game.Data.Saves;
using Game.Dungeon.Cards;
using Game.Dungeon.Run;
using Game.Dungeon.Screens;
using Game.DungeonModes;
using Game.Enemies;
using Game.Registry;
using Game.Shell.Home;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Popups;

namespace CardTrials;

/// <summary>Whole runs of a dungeon by the average player, who takes any card, drinks at every fountain and never revives.</summary>
sealed class RunTrial : IDisposable
{
    /// <summary>
    /// In seconds of the game's clock: a run is cut off after 40 minutes, and 6 frames pass between
    /// looks.
    /// </summary>
    const double LongestRun = 2400, SecondsBetweenLooks = 0.1;

    readonly World world = new();
    /// <summary>
    /// All runs of this object share these saves, so the points added in the constructor count in
    /// each of them.
    /// </summary>
    readonly string saves = Directory.CreateTempSubdirectory("run").FullName;

    static BattleDungeonController Run => BattleDungeonController.Instance!;
    static PlayerController Hunters => PlayerController.Instance!;

    public RunTrial()
    {
        // Time follows the frames, not the computer's clock: 600 frames are ten seconds, however
        // quickly they are computed.
        Clock.RealTime = static () => Clock.Frames / 60.0;
        GameContent.Open(ContentFolder.Path);
        GameContent.OpenSaves(saves);
        HomeController.Teaches = false;
        Scenes.Load("FirstScene").Activate().Forget();
        Wait(static () => HomeController.Instance is { Object.IsActive: true });
        Pass(3);
        Strengthen(0, attack: 830, health: 10300, defence: 630);
        Strengthen(1, attack: 760, health: 8700, defence: 480);
    }

    /// <summary>By points, for profiles are reckoned anew in every battle.</summary>
    static void Strengthen(int id, int attack, int health, int defence)
    {
        var (hunter, info) = (DataManager.Instance.fullSavePackage.cis.listCharacter[id], SheetDataManager.Instance.gameInfo);
        // The gaps below are measured from the hunter's current values. A hunter who already
        // exceeds a target loses nothing, for points are only added.
        hunter.FinalStat();
        hunter.attPoint += Math.Max(0, (attack - hunter.attack) / info.attackIncreasementPerPoints[id]);
        hunter.hpPoint += Math.Max(0, (health - hunter.hp) / info.hpIncreasementPerPoints[id]);
        hunter.defPoint += Math.Max(0, (defence - hunter.def) / info.defIncreasementPerPoints[id]);
        hunter.pointInSkills = [5, 5, 5];
        hunter.FinalStat();
    }

    /// <summary>Answers the stage that was reached, the minutes, and the hand at the end.</summary>
    /// <param name="style">Chosen before the run, in dungeons without a choice too.</param>
    public (int Stage, double Minutes, List<BuffData> Hand) Play(int dungeon, int seed, int style)
    {
        // Seeded before the dungeon starts, so that its first draws depend on the seed too.
        Dice.Source = new Random(seed);
        // The last run may have ended on the stage where this one starts, whose traps would then
        // stay.
        cleaned = -1;
        var records = DataManager.Instance.fullSavePackage.dungeonSave;
        // The record must exist, since it is cleared below after a run that was not won.
        if (records.GetSave(dungeon) == null) records.AddDungeon(new DungeonSaveData(dungeon, isUnlocked: true));
        Controller.StartDungeon(dungeon);
        Wait(static () => DungeonGameUI.Instance is { Object.Shown: true } && !LevelLoading.Instance.IsShown);
        Run.playerBuffs.Add(new BuffData(BuffPool.GetByID(style)!, 0));
        // Created only now, because the first dash and swap are timed from its creation. Its hand
        // is empty, so cards gained on the way do not change how often it dashes, swaps or casts.
        var (start, stage, hand, player) = (Clock.Now, 1, Run.playerBuffs, new AveragePlayer([]));
        while (Clock.Now < start + LongestRun && HomeController.Instance is not { Object.IsActive: true })
        {
            if (Run is { IsDestroyed: false })
            {
                (stage, hand) = (Run.stage + 1, [.. Run.playerBuffs]);
                // Leaves before Act could answer any panel.
                if (Run.isLost) break;
                Act(player);
            }
            Pass(SecondsBetweenLooks);
        }
        player.Rest();
        var minutes = (Clock.Now - start) / 60;
        // A win counts as one stage more than the last one seen: won on stage 30, the answer is
        // 31. Defeat and running out of time both answer the stage itself.
        if (HomeController.Instance is { Object.IsActive: true }) stage++;   // won
        else
        {
            DataManager.Instance.fullSavePackage.dungeonSave.GetSave(dungeon)!.Clear();
            Controller.GoHome();
            Wait(static () => HomeController.Instance is { Object.IsActive: true });
        }
        Pass(3);
        return (stage, minutes, hand);
    }

    /// <summary>
    /// Answers at most one panel per look, the first open one in this order. The player only fights
    /// when none of them is open.
    /// </summary>
    void Act(AveragePlayer player)
    {
        if (LevelLoading.Instance.IsShown) return;
        if (Open(BuffSelectPanel.Instance) is { } offer) TakeAny(offer.cards);
        else if (Open(StyleSelectPanel.Instance) is { } styles) Take(styles.cards[0]);
        else if (Open(BonusBuffSelectPanel.Instance) is { } fountain) Take(fountain.healthCard);
        else if (Open(DungeonWinPanel.Instance) is { } won) won.Continue();
        else if (Open(FinishDungeonPanel.Instance) is { } finished) finished.Close();
        else if (Open(SideQuestConfirmPanel.Instance) is { } question) question.Decline();   // nothing but fights is compared
        else if (Open(DialogBox.Instance) is not null) Tap(Key.Enter);
        else Fight(player);
    }

    /// <summary>
    /// The number of looks without an enemy nearby, over all runs, and the stage whose traps are
    /// already hidden.
    /// </summary>
    int steps, cleaned = -1;

    void Fight(AveragePlayer player)
    {
        if (cleaned != Run.stage)
        {
            cleaned = Run.stage;   // the player does not see traps
            foreach (var trap in Run.mainMap!.AllBelow<Blade>()) trap.Object.Hide();
            foreach (var trap in Run.mainMap.AllBelow<FlameThrower>()) trap.Object.Hide();
        }
        if (Run.platformMap is { Shown: true } && Run.gate is { } end) Hunters.Position = end.Position;   // climbing is no matter of cards
        var enemies = World.Current.Roots.SelectMany(static root => root.AllBelow<EnemyController>()).Where(static enemy => enemy is { isDead: false, isFreezeUpdate: false }).ToList();
        // With enemies only farther away than 25 units, the hunters walk on towards the exit
        // instead.
        if (enemies.Count > 0 && enemies.Exists(static enemy => Math.Abs(enemy.Position.X - Hunters.Position.X) < 25))
        {
            player.Act(enemies);
            return;
        }
        // Releases the keys of the fight and the direction of the last look, which may have
        // changed.
        player.Rest();
        // A visible portal comes before an open gate. With neither, the way is to the right.
        var way = Run.platformPortal.Object.Shown ? Run.platformPortal.Object : Run.gate is { IsOpen: true } gate ? gate.Object : null;
        DeviceFeed.Press(way != null && Hunters.Position.X > way.Position.X ? Key.A : Key.D);
        // Jumps at every third such look, to get over obstacles: about every 22 frames, 18 between
        // looks and 4 for the tap.
        if (++steps % 3 == 0) Tap(Key.Space);
        if (Run.Below<TrapCage>() is { } cage && cage.Get<Engine.Physics.Collider>()!.IsOn) cage.OnHit();
    }

    /// <summary>As many as the old man allows.</summary>
    static void TakeAny(List<BuffCard> cards)
    {
        // Takes several looks: if two cards are allowed, the first two looks choose one each, and
        // the third confirms both.
        if (cards.FindAll(static card => card.IsChosen) is { } chosen && chosen.Count == Run.CardsPerOffer) chosen.ForEach(Take);
        else if (cards.FindAll(static card => card.Object.Shown && !card.IsChosen) is { Count: > 0 } others) Take(Dice.Pick(others));
    }

    /// <summary>
    /// Null for a panel that is missing or closed, so that Act goes on to the next one.
    /// </summary>
    static T? Open<T>(T? panel) where T : Panel => panel is { IsOpen: true } ? panel : null;

    /// <summary>
    /// The first call selects the card; a later look finds it chosen and confirms it.
    /// </summary>
    static void Take(BuffCard card)
    {
        if (card.IsChosen) card.Confirm();
        else card.OnSelect();
    }

    /// <summary>
    /// Four frames of the game pass in here, two with the key down and two with it up, so the state
    /// may differ afterwards.
    /// </summary>
    void Tap(Key key)
    {
        DeviceFeed.Press(key);
        Pass(2 / 60.0);
        DeviceFeed.Release(key);
        Pass(2 / 60.0);
    }

    void Pass(double seconds)
    {
        // Rounded to whole frames, since a product such as 2 / 60.0 * 60 need not be exact.
        for (var frame = Math.Round(seconds * 60); frame > 0; frame--) world.Frame();
    }

    void Wait(Func<bool> happened)
    {
        // Checked before the first frame, so nothing passes if it has already happened.
        for (var frame = 1; !happened(); frame++)
        {
            world.Frame();
            if (frame % 10 == 0) Thread.Sleep(1);   // files are read beside the game
        }
    }

    public void Dispose()
    {
        world.Dispose();
        Saves.Forget(saves);
    }
}
