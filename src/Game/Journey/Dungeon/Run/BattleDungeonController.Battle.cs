using Engine;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Fighters;
using Game.Fight.Combat.Flow;
using Game.Fight.Combat.Hud;
using Game.Fight.Combat.Hunters;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes;
using Game.Shell.Overlays;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

// The fight: its clock, its dead, and the way that opens when nobody is left.
partial class BattleDungeonController
{
    const int NoLimit = -1;

    int timeLimit;

    /// <summary>The hunters stand, and their time is up.</summary>
    bool isLate;

    /// <summary>The start point has been reached.</summary>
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
        if (World.Current.IsPaused) DungeonGameUI.Instance.ShowSettings();   // a tower's fights begin by themselves, as all do in auto-play
    }

    /// <summary>The time in which the stage's enemies must fall, if there is one.</summary>
    void StartTimer()
    {
        if (timeLimit == NoLimit) return;
        DungeonGameUI.Instance!.AnnounceClock(timeLimit);
        DungeonGameUI.Instance.timer.SetUp(timeLimit, () =>
        {
            isLate = true;
            Lose();
        });
    }

    // The dead

    void OnCharacterDie(Character victim, Character? killer, int skillSource)
    {
        if (victim is PlayerController) Lose();
        else if (Standing == RunPhase.Fight && !victim.isAdditionalMonster) DungeonGameUI.Instance!.ShowKills(++totalKilledEnemy, totalEnemy);
    }

    /// <summary>Nobody is left. Hunters whom a last bomb has outlived get up first.</summary>
    void OnArenaCleared()
    {
        DungeonGameUI.Instance!.timer.Clear();
        if (!Enter(RunPhase.Cleared)) return;
        Player.isAction = false;
        rules.OnBattleStateChanged(false);
        if (!dungeonData.isTower) SaveProgress(StageStep.Cleared);   // a tower's next floor comes by itself
        RaiseStageFinished();
        if (dungeonData.isTower) Finish();
        else if (platformMap == null) DirectionMarker.Instance?.ShowDirection(gate!.Object);
        else if (Player.isAuto) LeaveBoardsOut();
        else
        {
            platformPortal.Register(MoveToPlatformDungeon);
            platformPortal.SetActive(true);
            DirectionMarker.Instance?.ShowDirection(platformPortal.Object);
        }
    }

    /// <summary>Hunters who play by themselves take the gate, whenever they are told to; who stands on the boards already goes on at once.</summary>
    public void LeaveBoardsOut()
    {
        if (Phase != RunPhase.Cleared || platformMap == null) return;
        platformPortal.Clear();
        if (platformMap.Shown) Finish();
        else gate!.Object.Show();
    }

    /// <summary>The boards have a gate of their own, which is open from the beginning.</summary>
    void MoveToPlatformDungeon() => BehindCurtain(() =>
    {
        DungeonGameUI.Instance!.ShowProgress(false);
        mainMap!.Hide();
        platformMap!.Show();
        builder.ConfineCamera(platformMap);
        gate = platformMap.Find("Gates")?.Below<DungeonGateCheckPoint>();
        Place(entrance);
        DirectionMarker.Instance?.ShowDirection(gate!.Object);
        RankCongratPanel.Instance?.SetUp(LocalizationHandler.GetText("Dungeon/RealmBetween", "The Realm Between"));
        return Task.CompletedTask;
    }).Forget();

    /// <summary>The hunters sink into the floor, and will come up through the next one.</summary>
    async Task LeaveFloor()
    {
        Player.SetFreeze(true);
        Player.StopMoving();
        Player.Idle();
        await Tasks.Delay(1000, Lifespan);
        await HidePlayer(Player);
        await Tasks.Delay(1000, Lifespan);
    }

    /// <summary>Rebuilds the stage unseen. Whatever fails there leads home, not to a curtain that never opens.</summary>
    async Task BehindCurtain(Func<Task> build)
    {
        if (Phase == RunPhase.Closed) return;   // the curtain is closing already, and leads home
        var curtain = LevelLoading.Instance;
        var isCovered = false;
        curtain.RegisterTriggerClose();
        curtain.Active(() => isCovered = true);
        await Tasks.Until(() => isCovered, Lifespan);
        try
        {
            await build();
            curtain.Close();
        }
        catch (Exception error)
        {
            Engine.Log.Error(error, "the next stage");
            Fight.Combat.Flow.Controller.GiveUp();
        }
    }
}
