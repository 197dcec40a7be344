using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Items;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Sound;
using Game.Village.DressingRoom.Details;

namespace Game.Village.Blacksmith.Forge;

/// <summary>Shows a piece of equipment that was enhanced, evolved or reforged, with its stats before and after.</summary>
public sealed class NewItemPanel : SinglePanel<NewItemPanel>
{
    public ItemView mainSlot = null!;
    public Image levelBadge = null!;

    /// <summary>The icon of the main stat.</summary>
    public Image statSign = null!;

    /// <summary>The main stat before. Hidden after reforging, which does not change it.</summary>
    public Label oldPowerText = null!;

    /// <summary>The main stat now.</summary>
    public Label powerText = null!;

    /// <summary>Points from the old main stat to the new one. Hidden after reforging.</summary>
    public GameObject arrowObj = null!;

    /// <summary>Holds <see cref="newStat"/>. Hidden if no sub-stat has become active.</summary>
    public GameObject newStatObj = null!;

    /// <summary>The sub-stat that has just become active.</summary>
    public StatCell newStat = null!;

    /// <summary>Lists all sub-stats before and now. A button shows and hides it.</summary>
    public GameObject detailObj = null!;

    /// <summary>The text of the button that shows and hides all sub-stats.</summary>
    public LocalizationTextUI detailText = null!;

    /// <summary>All sub-stats of the piece before, and now.</summary>
    public List<StatCell> oldStats = [], stats = [];
    public ParticleEffect confetti = null!;

    Equipment before = null!, now = null!;

    public override PanelLayer Layer => PanelLayer.Reward;

    public void SetUp(Equipment before, Equipment now)
    {
        (this.before, this.now) = (before, now);
        SoundManager.Play("NewItemPanel.openSFX");
        SoundManager.Play("NewItemPanel.confettiSFX");
        ShowSubStats(IsReforged);
        Show();
        confetti.Play();
    }

    /// <summary>Only the sub-stats have changed.</summary>
    bool IsReforged => (before.level, before.rank) == (now.level, now.rank);

    public override void Refresh()
    {
        mainSlot.SetUp(now);
        mainSlot.Look.Level = "";
        levelBadge.Sprite = SpriteLibrary.Get($"icons/enhance/{now.level}");
        statSign.Sprite = StatCell.Sign(now.mainStat!);
        (oldPowerText.Text, powerText.Text) = (StatCell.Text(before.mainStat!), StatCell.Text(now.mainStat!));
        oldPowerText.Object.Shown = arrowObj.Shown = !IsReforged;

        var newStats = IsReforged ? []
            : Enumerable.Range(0, now.subStats.Length).Where(i => now.subStats[i].isActive && !before.subStats[i].CompareTo(now.subStats[i])).ToList();
        newStatObj.Shown = newStats.Count > 0;
        if (newStats.Count > 0) newStat.SetUp(now.subStats[newStats[^1]], isActive: true);
        for (var i = 0; i < stats.Count; i++)
        {
            oldStats[i].SetUp(before.subStats[i], before.subStats[i].isActive);
            stats[i].SetUp(now.subStats[i], now.subStats[i].isActive);
        }
    }

    /// <summary>Shows all sub-stats, or hides them if they are shown.</summary>
    public void ShowDetail() => ShowSubStats(!detailObj.Shown);

    void ShowSubStats(bool isShown)
    {
        detailObj.Shown = isShown;
        detailText.textID = isShown ? "NewItemPanel/HideDetail" : "NewItemPanel/ShowDetail";
    }
}
