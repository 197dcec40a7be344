using Engine.Drawing;
using Engine.Interface;
using Engine.Skeletons;
using Game.Shell.Panels;
using Game.Shell.Sound;

namespace Game.Village.Shop.Pass;

/// <summary>Celebrates that the player has reached a season's last level. Closing it claims all remaining rewards.</summary>
[Template("FinishBattlePassPanel")]
public sealed class BattlePassClearPanel : SinglePanel<BattlePassClearPanel>
{
    public Image crest = null!;
    public SkeletonGraphic zeduz = null!, rovo = null!;
    public ParticleEffect? confetti;

    Action? onDone;

    /// <param name="onDone">Called when the popup closes: claims the rewards.</param>
    public void SetUp(SeasonLook look, Action onDone)
    {
        this.onDone = onDone;
        crest.Sprite = SpriteLibrary.Get(look.Crest);
        look.Dress(zeduz, rovo);
        zeduz.Animation.Set("katana/victory", loop: true);
        rovo.Animation.Set("bow/victory", loop: true);
        SoundManager.Play("BattlePassClearPanel.openSFX");
        SoundManager.Play("BattlePassClearPanel.curtainSFX");
        SoundManager.Play("BattlePassClearPanel.confettiSFX");
        SoundManager.Play("BattlePassClearPanel.applauseSFX");
        Show();
        confetti?.Play();
    }

    public override void Close()
    {
        var call = onDone;
        onDone = null;
        base.Close();
        call?.Invoke();
    }
}
