using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Flow;

/// <summary>The way out of a stage. In campaigns it stands open; a dungeon's opens when its last enemy has died.</summary>
public sealed class DungeonGateCheckPoint : Component, ITriggerStay, IFrame, IBlinkTrigger
{
    public PropRenderer portal = null!;

    /// <summary>Leads into a sub-level of the campaign.</summary>
    public bool subLevelGate;
    bool canFinish = true;

    public bool isPlayerInside { get; private set; }

    GameController? stage;
    bool hums;

    public bool IsOpen { get; private set; }

    /// <summary>Shuts the gate and puts it somewhere else.</summary>
    public void SetUp(Vector2 place, bool canFinish)
    {
        this.canFinish = canFinish;
        isPlayerInside = false;
        Object.LocalPosition = place;
        Object.Show();
        SetOpen(false);
    }

    protected override void OnEnabled()
    {
        stage = GameController.Current;
        SetOpen(subLevelGate || stage is not { OpensGateAtEnd: true } || stage.isFinished);
        if (stage is not null) stage.onStageFinished += Open;
    }

    protected override void OnDisabled()
    {
        if (stage is not null) stage.onStageFinished -= Open;
        hums = false;
    }

    /// <summary>An open gate is heard where it is seen, not through the whole level.</summary>
    public void Frame()
    {
        if (hums == (IsOpen && Camera.Main is { } camera && camera.Sees(Object.Position))) return;
        hums = !hums;
        if (hums) Get<SoundHandler>()?.Loop("DungeonGateCheckPoint.portalSFX");
        else Get<SoundHandler>()?.StopLoopFade(1);
    }

    void Open() => SetOpen(true);

    void SetOpen(bool open)
    {
        IsOpen = open;
        portal.state = open ? "open" : "shut";
    }

    public void TriggerStay(Collider other)
    {
        if (IsOpen && other.Object.Tag == BattleGameUtility.PLAYER_TAG) ActionOnPlayerTrigger();
    }

    /// <summary>A blink leads through an open gate, but not into a hidden sub-level.</summary>
    void IBlinkTrigger.Crossed()
    {
        if (IsOpen && !subLevelGate) ActionOnPlayerTrigger();
    }

    /// <summary>The hunters leave through it.</summary>
    public void ActionOnPlayerTrigger()
    {
        if (isPlayerInside || !canFinish || GameController.Current is not { isProcessing: true }) return;   // hunters on the ground may still get up
        isPlayerInside = true;
        Get<SoundHandler>()?.Play("DungeonGateCheckPoint.teleportSFX");
        if (subLevelGate) GameController.Current!.MoveToSubLevel();
        GameController.Current!.Finish();
    }
}
