using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Fight.Combat.Flow;
using Game.Journey.Dungeon.Screens;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Run;

/// <summary>The fountain's shrine, which offers healing or a card once.</summary>
public sealed class BuffCheckPoint : Component
{
    public PointTrigger area = null!;   // offers the choice when the hunters enter it
    public ParticleEffect? buffPS;   // plays once the choice is made

    /// <summary>Offers the choice when the hunters come near, and calls back once it is made.</summary>
    public void SetUp(Action onGetBuff)
    {
        area.Register(() => OfferChoice(onGetBuff).Forget());
        area.SetActive(true);
    }

    async Task OfferChoice(Action onGetBuff)
    {
        await BattleDungeonController.Instance!.UntilHuntersAreReady();   // they may glide on while a pause begins
        DungeonGameUI.Instance!.SetActiveInput(false);
        (await BonusBuffSelectPanel.CreateAsync()).SetUp(() =>
        {
            buffPS?.Play();
            SoundManager.Play("BuffCheckPoint.giveSFX");
            DungeonGameUI.Instance!.SetActiveInput(true);
            onGetBuff();
        });
    }
}
