using System.Numerics;
using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Shell.Sound;

namespace Game.Fight.Combat.Flow;

/// <summary>The exit of a stage. In campaigns it is always open; in dungeons it opens once all enemies are defeated.</summary>
public sealed class DungeonGateCheckPoint : Component, ITriggerStay, IFrame, IBlinkTrigger
{
    public PropRenderer portal = null!;   // the picture of the gate, open or shut

    /// <summary>Whether the gate leads into a sub-level of the campaign.</summary>
    public bool subLevelGate;
    bool canFinish = true;   // whether hunters may leave through the open gate

    /// <summary>Whether the hunters have left through the gate.</summary>
    public bool isPlayerInside { get; private set; }

    GameController? stage;   // the stage whose end opens the gate
    bool isHumming;

    public bool IsOpen { get; private set; }

    /// <summary>Shuts the gate and moves it to another place.</summary>
    /// <param name="canFinish">Whether the hunters may leave once it is open.</param>
    public void SetUp(Vector2 place, bool canFinish)
    {
        this.canFinish = canFinish;
        isPlayerInside = false;
        Object.LocalPosition = place;
        Object.Show();
        SetOpen(false);
    }

    /// <summary>Opens the gate. If the stage opens it only after the last enemy, shuts it until then.</summary>
    protected override void OnEnabled()
    {
        stage = GameController.Current;
        SetOpen(subLevelGate || stage is not { OpensGateAtEnd: true } || stage.isFinished);
        if (stage is not null) stage.onStageFinished += Open;
    }

    protected override void OnDisabled()
    {
        if (stage is not null) stage.onStageFinished -= Open;
        isHumming = false;
    }

    /// <summary>Plays the hum of an open gate, but only while the gate is in view.</summary>
    public void Frame()
    {
        if (isHumming == (IsOpen && Camera.Main is { } camera && camera.Sees(Object.Position))) return;
        isHumming = !isHumming;
        if (isHumming) Get<SoundHandler>()?.Loop("DungeonGateCheckPoint.portalSFX");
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

    /// <summary>Lets the hunters leave and ends the stage. Does not check whether the gate is open.</summary>
    public void ActionOnPlayerTrigger()
    {
        if (isPlayerInside || !canFinish || GameController.Current is not { isProcessing: true }) return;   // not while defeated hunters may still get up
        isPlayerInside = true;
        Get<SoundHandler>()?.Play("DungeonGateCheckPoint.teleportSFX");
        if (subLevelGate) GameController.Current.MoveToSubLevel();
        GameController.Current.Finish();
    }
}
