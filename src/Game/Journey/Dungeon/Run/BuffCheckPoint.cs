using Engine.Drawing;
using Engine.Objects;
using Engine.Physics;
using Game.Fight.Combat.Flow;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

/// <summary>The fountain's shrine: a drink or a card, once.</summary>
public sealed class BuffCheckPoint : Component, ITriggerEnter
{
    public ParticleEffect? buffPS;

    /// <summary>Null once it has given.</summary>
    Action? onGetBuff;

    public void SetUp(Action onGetBuff) => this.onGetBuff = onGetBuff;

    public void TriggerEnter(Collider other)
    {
        if (onGetBuff is not { } call || other.Object.Tag != BattleGameUtility.PLAYER_TAG) return;
        onGetBuff = null;
        DungeonGameUI.Instance!.SetActiveInput(false);
        BonusBuffSelectPanel.Create(panel => panel.SetUp(() =>
        {
            buffPS?.Play();
            SoundManager.Play("BuffCheckPoint.giveSFX");
            DungeonGameUI.Instance!.SetActiveInput(true);
            call();
        }));
    }
}
