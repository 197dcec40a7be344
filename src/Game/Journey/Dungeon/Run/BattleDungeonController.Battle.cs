using Engine;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Hunters.Hud;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Overlays;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

// The fight: its time limit, the enemies' deaths, and the way out after the last one.
partial class BattleDungeonController
{
    const int NoLimit = -1;   // the time limit of stages without one

    int timeLimit;   // of the stage's fight, in seconds, or NoLimit

    /// <summary>Starts the stage's fight. Called when the hunters reach the start point.</summary>
    public void StartChallenge()
    {
        if (!Enter(RunPhase.Fight)) return;
        oldman.BeginFight();
        Player.isAction = true;
        advice.Begin();
        SoundManager.Play("BattleDungeonController.battleSFX");
        StartTimer();
        rules.OnBattleStateChanged(true);
        DungeonGameUI.Instance!.ShowProgress(true);
        arena.OnActive();
        if (World.Current.IsPaused) DungeonGameUI.Instance.ShowSettings();   // a fight can begin while the game is paused: in a tower, or with auto-play
    }

    /// <summary>Starts the countdown if the stage has a time limit.</summary>
    void StartTimer()
    {
        if (timeLimit == NoLimit) return;
        DungeonGameUI.Instance!.AnnounceTimeLimit(timeLimit);
        DungeonGameUI.Instance.timer.SetUp(timeLimit, () =>
        {
            currentSave.isTimeUp = true;
            Lose();
        });
    }

    // Deaths

    /// <summary>The stage is lost if the hunters have died. Otherwise counts the dead enemy.</summary>
    void OnCharacterDie(Character victim, Character? killer, int skillSource)
    {
        if (victim.IsHunter) Lose();
        else if (PhaseAfterRevival == RunPhase.Fight && !victim.isAdditionalMonster) DungeonGameUI.Instance!.ShowKills(++totalKilledEnemy, totalEnemy);
    }

    /// <summary>
    /// Ends the fight after the last enemy's death and opens the way out. Does nothing if the hunters died with it:
    /// <see cref="Revive"/> calls this again.
    /// </summary>
    void OnArenaCleared()
    {
        DungeonGameUI.Instance!.timer.Clear();
        if (!Enter(RunPhase.Cleared)) return;
        Player.isAction = false;
        rules.OnBattleStateChanged(false);
        if (Kind.HasGate) SaveProgress(StageStep.Cleared);
        RaiseStageFinished();
        if (!Kind.HasGate) Finish();
        else if (platformMap == null) DirectionMarker.Instance?.ShowDirection(gate!.Object);
        else if (Player.isAuto) SkipPlatformStage();
        else
        {
            platformPortal.Register(MoveToPlatformDungeon);
            platformPortal.SetActive(true);
            DirectionMarker.Instance?.ShowDirection(platformPortal.Object);
        }
    }

    /// <summary>
    /// With auto-play, skips the platform stage after a won fight: opens the fight's gate, or ends a platform stage that has
    /// begun.
    /// </summary>
    public void SkipPlatformStage()
    {
        if (Phase != RunPhase.Cleared || platformMap == null) return;
        platformPortal.Clear();
        if (platformMap.Shown) Finish();
        else gate!.Object.Show();
    }

    /// <summary>Moves to the platform stage, whose gate is open from the beginning.</summary>
    void MoveToPlatformDungeon() => BehindLoadingScreen(() =>
    {
        DungeonGameUI.Instance!.ShowProgress(false);
        mainMap!.Hide();
        platformMap!.Show();
        builder.ConfineCamera(platformMap);
        gate = platformMap.Find("Gates")?.Below<DungeonGateCheckPoint>();
        Place(Kind.Entrance);
        DirectionMarker.Instance?.ShowDirection(gate!.Object);
        RankCongratPanel.Instance?.SetUp(LocalizationHandler.GetText("Dungeon/RealmBetween", "The Realm Between"));
        return Task.CompletedTask;
    }).Forget();

    /// <summary>Builds the next stage while the loading screen covers it. If that fails, returns to the village.</summary>
    async Task BehindLoadingScreen(Func<Task> build)
    {
        if (Phase == RunPhase.Closed) return;   // the run is being left
        var loadingScreen = LevelLoading.Instance;
        var isCovered = false;
        loadingScreen.RegisterTriggerClose();
        loadingScreen.Active(() => isCovered = true);
        await Tasks.Until(() => isCovered, Lifespan);
        try
        {
            await build();
            loadingScreen.Close();
        }
        catch (Exception error)
        {
            Engine.Log.Error(error, "the next stage");
            Fight.Combat.Flow.Controller.GiveUp();
        }
    }
}
