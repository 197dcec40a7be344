using Engine.Interface;
using Engine.Skeletons;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Journey.Dungeon.Run;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;
using Game.Shell.Services;
using Game.Shell.Sound;

namespace Game.Journey.Dungeon.Screens;

/// <summary>Both hunters are down. Once in a stage they can get up again, for gems or as a gift of the day.</summary>
public sealed class DungeonLosePanel : SinglePanel<DungeonLosePanel>
{
    [GiftOfTheDay] const string Gift = "DungeonRevive";

    public LocalizationTextUI titleText = null!, adviceText = null!;
    public Label stageText = null!;

    /// <summary>What the run has brought. It is kept.</summary>
    public RewardStripView rewards = null!;

    /// <summary>The paper, which is higher when there is something on it.</summary>
    public Rect sheet = null!;
    public float lowSheet = 300, highSheet = 414;
    public PriceButton reviveGemBtn = null!;
    public GiftButton reviveAdBtn = null!;

    /// <summary>Keys begin with the gift; once it is taken, with leaving.</summary>
    public SelectedLast leaveBtn = null!;

    /// <summary>They lie in the lamp's light.</summary>
    public SkeletonGraphic zeduz = null!, rovo = null!;

    bool hasRevive;
    Action<bool>? onContinue;

    static BattleDungeonController Run => BattleDungeonController.Instance!;

    /// <param name="why">The key of the headline.</param>
    /// <param name="advice">The key of what the old man says to it.</param>
    /// <param name="onContinue">True: the hunters get up.</param>
    public void SetUp(string why, string advice, bool hasRevive, Action<bool> onContinue)
    {
        (titleText.textID, adviceText.textID) = (why, advice);
        (this.hasRevive, this.onContinue) = (hasRevive, onContinue);
        Show();
        zeduz.Animation.Set("katana/die", loop: false);
        rovo.Animation.Set("bow/die", loop: false);
        SoundManager.Instance?.ChangeMusic(SoundCatalogue.Clip("DungeonLosePanel.themeSFX"), 0.6f, noFade: true);
        SoundManager.Play("DungeonLosePanel.penSFX");
    }

    public override void Refresh()
    {
        stageText.Text = Run.StageName;
        rewards.SetUp(Run.Earned);
        sheet.Height = Run.Earned.Count > 0 ? highSheet : lowSheet;
        reviveGemBtn.Object.Shown = hasRevive;
        reviveAdBtn.Object.Shown = hasRevive;
        reviveAdBtn.SetUp(Gift);
        leaveBtn.IsOn = reviveAdBtn.Get<Button>()!.Clickable;
        reviveGemBtn.Get<TagLook>()!.Kind = leaveBtn.IsOn ? TagKind.Indigo : TagKind.Amber;   // what is free stands out
        reviveGemBtn.SetUp(SheetDataManager.Instance.dungeonConfigData.reviveGem, CurrencyType.gem, Place.DungeonRevive, GetUp);
    }

    public void ReviveWithGift() => AdController.Instance.ShowRewardedAd(Gift, isGiven => { if (isGiven) GetUp(); });

    void GetUp()
    {
        SoundManager.Play("DungeonLosePanel.reviveSFX");
        Answer(ref onContinue, true);
    }

    /// <summary>While there is a way back, nobody gives the run up by a slip.</summary>
    public async void Leave()
    {
        var question = Run.dungeonData.isTower ? "Tower/Lose/LeaveDungeon" : "Dungeon/Lose/LeaveDungeon";
        if (hasRevive && !await ConfirmPanel.Ask(LocalizationHandler.GetText(question))) return;
        SoundManager.Play("DungeonLosePanel.leaveSFX");
        Answer(ref onContinue, false);
    }

    public override void OnBack() => Leave();
}
