using System.Numerics;
using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Core.Data.Localization;
using Game.Shell.Kit;

namespace Game.Village.Shop.Pass;

/// <summary>The banner of a pass's season, with its two outfits and whether the season is locked, open or completed.</summary>
public sealed class BattlePassMainBanner : Component
{
    const float InactiveScale = 0.875f;   // of banners whose season is not running
    const float FigureScale = 1.3f, FigureY = -252;   // of both hunters, when the banner stands beside the rewards

    static readonly Color LockedColor = Color.Parse("#3b3560");   // darkens the hunters on the banner of a later season

    /// <summary>The banner itself.</summary>
    public Image cloth = null!;

    /// <summary>The emblem on the banner.</summary>
    public Image crest = null!;

    /// <summary>The ribbon behind the season's name.</summary>
    public Image ribbon = null!;

    /// <summary>Fills with the reached levels of the current season.</summary>
    public Image levelBar = null!;
    public LocalizationTextUI nameText = null!;
    public Label levelText = null!;
    public SkeletonGraphic zeduz = null!, rovo = null!;

    /// <summary>Holds the reached level. Shown only for the current season.</summary>
    public GameObject levelObj = null!;

    /// <summary>Marks a completed season.</summary>
    public GameObject clearObj = null!;

    /// <summary>Mark a season that has not begun: a lock, and a shade over the banner.</summary>
    public GameObject lockObj = null!, shade = null!;

    /// <summary>Parts that are hidden when the banner is shown beside the rewards.</summary>
    public List<GameObject> ornaments = [];

    /// <summary>Shown only when the banner stands beside the rewards.</summary>
    public GameObject moon = null!;

    /// <summary>The red dot of the current season.</summary>
    public GameObject notice = null!;

    /// <summary>How many quests and rewards can be claimed.</summary>
    public Label noticeText = null!;

    /// <summary>The index of the season.</summary>
    public int season { get; private set; }

    /// <summary>The season comes after the current one.</summary>
    public bool isLocked { get; private set; }

    /// <summary>The season comes before the current one.</summary>
    public bool isCleared { get; private set; }

    Action<BattlePassMainBanner>? onClick;
    BattlePassSaveData? pass;   // null for the banner beside the rewards

    /// <summary>Sets up a banner on the page with all seasons.</summary>
    public void SetUp(BattlePassSaveData pass, SeasonLook look, int season, Action<BattlePassMainBanner> onClick)
    {
        (this.pass, this.season, this.onClick, isLocked, isCleared) = (pass, season, onClick, pass.seasonId < season, season < pass.seasonId);
        var isRunning = !isLocked && !isCleared;
        ShowLook(look);
        Get<Button>()!.IsMain = isRunning;
        Object.Scale = new Vector2(isRunning ? 1 : InactiveScale);
        (levelObj.Shown, clearObj.Shown, lockObj.Shown, shade.Shown) = (isRunning, isCleared, isLocked, isLocked);
        zeduz.color = rovo.color = isLocked ? LockedColor : Color.White;
        var claimable = isRunning ? pass.CountClaimableWithGifts() : 0;
        notice.Shown = claimable > 0;
        noticeText.Text = claimable.ToString();
        if (isRunning) levelBar.Fill = (float)pass.level / BattlePassCollectionDataSO.Levels;
        WriteLevel();
    }

    /// <summary>Writes the reached level. Only for banners on the page with all seasons.</summary>
    public void WriteLevel() =>
        levelText.Text = $"{LocalizationHandler.GetText("Common/LevelText", "Level")} {pass!.level} / {BattlePassCollectionDataSO.Levels}";

    /// <summary>Sets up the banner beside the rewards.</summary>
    public void SetUp(SeasonLook look, bool isLocked, Action<BattlePassMainBanner> onClick)
    {
        this.onClick = onClick;
        ShowLook(look);
        zeduz.color = rovo.color = isLocked ? LockedColor : Color.White;
        foreach (var ornament in ornaments) ornament.Hide();
        moon.Show();
        zeduz.size = rovo.size = new Vector2(FigureScale);
        zeduz.Object.Placement!.At = new Vector2(-105, FigureY);
        rovo.Object.Placement!.At = new Vector2(126, FigureY);
    }

    /// <summary>Shows the name, the drawings and the outfits of a season.</summary>
    void ShowLook(SeasonLook look)
    {
        cloth.Sprite = SpriteLibrary.Get(look.Cloth);
        crest.Sprite = SpriteLibrary.Get(look.Crest);
        ribbon.Sprite = SpriteLibrary.Get(look.Ribbon);
        nameText.textID = look.NameKey;
        look.Dress(zeduz, rovo);
    }

    public void OnSelected() => onClick?.Invoke(this);
}
