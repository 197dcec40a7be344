using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Fight.Combat.Fighters;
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

    /// <summary>Seconds left, once a second.</summary>
    public event Action<int>? onTimePass;

    /// <summary>The hunters lie on the ground; everything waits for what they do about it.</summary>
    [NotAuthored] public bool isLost;

    int timeLimit;
    int stageTimer = NoLimit;
    float toNextSecond;
    Action? onTimeUp;

    /// <summary>A stage's end is being handled: it ends once.</summary>
    bool isOnResult;

    /// <summary>The hunters have left the stage, through its gate or upwards.</summary>
    public bool HasLeft => isOnResult;

    bool isWayOpen;

    /// <summary>The start point has been reached.</summary>
    public void StartChallenge()
    {
        oldman.BeginFight();
        Player.isAction = true;
        isReady = true;
        SoundManager.Instance?.PlaySFX(battleSFX, 1);
        StartTimer(timeLimit, Lose);
        rules.OnBattleStateChanged(true);
        DungeonGameUI.Instance!.ShowProgress(true);
        arena.OnActive();
    }

    // The clock

    /// <summary>Counts down to 0 and calls one second later. It stands still while the hunters are beaten.</summary>
    public void StartTimer(int seconds, Action onEnd)
    {
        (stageTimer, toNextSecond, onTimeUp) = (seconds, 1, onEnd);
        if (seconds != NoLimit) DungeonGameUI.Instance!.ShowTimeBanner(seconds);
    }

    public void StopTimer() => stageTimer = NoLimit;

    public void Step(float seconds)
    {
        if (stageTimer == NoLimit || isLost || (toNextSecond -= seconds) > 0) return;
        toNextSecond += 1;
        if (stageTimer-- > 0) onTimePass?.Invoke(stageTimer);
        else onTimeUp?.Invoke();
    }

    // The dead

    void OnCharacterDie(Character victim, Character? killer, int skillSource)
    {
        if (victim is PlayerController) Lose();
        else if (isReady && !victim.isAdditionalMonster) DungeonGameUI.Instance!.ShowKills(++totalKilledEnemy, totalEnemy);
    }

    void OnArenaCleared()
    {
        isReady = false;
        isFinished = true;
        StopTimer();
        rules.OnBattleStateChanged(false);
        if (!isLost) OpenWay();   // a last bomb may have outlived the hunters
    }

    /// <summary>On through the gate, over the boards, or up into the tower.</summary>
    void OpenWay()
    {
        isWayOpen = true;
        if (!dungeonData.isTower) SaveProgress(StageStep.Cleared);   // a tower's next floor comes by itself
        RaiseStageFinished();
        if (dungeonData.isTower) LeaveFloor().Forget();
        else if (platformMap == null) DirectionMarker.Instance?.ShowDirection(gate!.Object);
        else if (Player.isAuto) gate!.Object.Show();   // hunters who play by themselves leave the boards out
        else
        {
            platformPortal.Register(MoveToPlatformDungeon);
            platformPortal.SetActive(true);
            DirectionMarker.Instance?.ShowDirection(platformPortal.Object);
        }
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
        RankCongratPanel.Instance?.SetUp(LocalizationHandler.GetText("Dungeon/RealmBetween", "The Realm Between"));
        return Task.CompletedTask;
    }).Forget();

    /// <summary>The hunters sink into the floor and come up through the next one.</summary>
    async Task LeaveFloor()
    {
        Player.isFreezeUpdate = true;
        Player.StopMoving();
        Player.Idle();
        await Tasks.Delay(1000, Lifespan);
        await HidePlayer(Player);
        await Tasks.Delay(1000, Lifespan);
        Finish();
    }

    /// <summary>Rebuilds the stage unseen. Whatever fails there leads home, not to a curtain that never opens.</summary>
    static async Task BehindCurtain(Func<Task> build)
    {
        var curtain = LevelLoading.Instance;
        var isCovered = false;
        curtain.RegisterTriggerClose();
        curtain.Active(() => isCovered = true);
        await Tasks.Until(() => isCovered);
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
