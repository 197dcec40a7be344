using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game.Core;
using Game.Core.Data;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.Screens;
using Game.Journey.DungeonModes.Challenges;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Popups;

namespace Game.Journey.DungeonModes.Leaderboards;

/// <summary>Shows a leaderboard page by page, with the player's own place beside it.</summary>
public abstract class RankingPanel<T> : SinglePanel<T> where T : RankingPanel<T>
{
    const int PageSize = 10, MaxPages = 101;
    const float BestHeightAlone = 810;   // of the best result without a list below it, in canvas units
    const float BestHeightAboveList = 474;   // of the best result above a list, in canvas units
    const float GapAboveList = 27;   // canvas units

    public CellList list = null!;
    public PageTurner pages = null!;
    public Label placeText = null!, powerText = null!, scoreText = null!;

    public OwnBestResult best = null!;   // only on a local leaderboard
    public GameObject mine = null!;   // only on a shared leaderboard: the player's place, power and score
    public GameObject strength = null!;   // only on a local leaderboard: the hunters' power
    public Label strengthText = null!;   // the hunters' power

    Cells<LeaderBoardEntry, RankView> rows = null!;
    int requestNumber;   // of the latest page request; replies to earlier ones are ignored
    int? place;   // the player's, from 0; null if unknown
    bool isPlaceFetched;   // the board has replied, perhaps without a place

    protected abstract LeaderBoardHandler Board { get; }

    /// <summary>The player's score, and the number that decides between equal ones.</summary>
    protected abstract (long Score, long Seconds) Mine { get; }

    /// <summary>A text beside the player's score, such as the time.</summary>
    protected virtual string Note => "";

    /// <summary>Goals that the player can reach next, shown on a local leaderboard.</summary>
    protected abstract IEnumerable<NextGoal> Next { get; }

    /// <summary>Shows an entry in a row of the list.</summary>
    protected abstract void Fill(RankView row, LeaderBoardEntry entry);

    public override void PostInit()
    {
        base.PostInit();
        rows = list.Bind<LeaderBoardEntry, RankView>((row, entry) =>
        {
            var me = Board.SaveOf(entry)?.userSaveData;
            Fill(row, me == null ? entry : entry with { text = me.userName ?? "" });   // the player may have changed the name since
            row.IsMine = row.Get<Button>()!.IsOn = me != null;
        }, ViewEquipment);
        pages.Changed += page => FetchList(page).Forget();
    }

    /// <summary>Opens the leaderboard. Publishes the player's result first, then loads the first page.</summary>
    public void SetUp()
    {
        (place, isPlaceFetched) = (null, false);
        foreach (var hunter in DataManager.Instance.cis.listCharacter) hunter.FinalStat();   // the account level may have risen
        pages.SetUp(1, MaxPages);
        rows.Items = [];
        (mine.Shown, strength.Shown, best.Object.Shown) = (Board.IsShared, !Board.IsShared, !Board.IsShared);
        if (!Board.IsShared)
        {
            var others = (Rect)list.Object.Placement!;
            others.Margin = others.Margin with { Y = BestHeightAboveList + GapAboveList };
        }
        Show();
        Open().Forget();
    }

    public override void Refresh()
    {
        var power = DataManager.Instance.cis.listCharacter.Max(static hunter => hunter?.combatPower ?? 0);
        (powerText.Text, powerText.color) = (GameUtility.Amount(power), Palette.OfPower(power));
        (strengthText.Text, strengthText.color) = (powerText.Text, powerText.color);
        scoreText.Text = GameUtility.Amount((int)Mine.Score);
        if (!Board.IsShared) best.SetUp(Mine.Score, Note, Next);
        WritePlace();
        pages.Refresh();
        rows.Refresh();
    }

    /// <summary>Publishes the player's result, then loads the first page, which already contains it, and the place.</summary>
    async Task Open()
    {
        if (Mine is { Score: > 0 } mine) await Board.PublishScore(mine.Score, mine.Seconds);
        await FetchList(1);
        (place, isPlaceFetched) = (await Board.GetRank(), true);
        if (IsDestroyed) return;
        ShowPlace(place);
        WritePlace();
    }

    /// <summary>Writes the player's place and shows its medal. Writes "..." until the place is known.</summary>
    void WritePlace()
    {
        best.ShowMedal(place);
        placeText.Text = !isPlaceFetched ? "..."
            : place is { } known ? string.Format(LocalizationHandler.GetText("LeaderBoardPanel/Place", "No. {0}"), GameUtility.Amount(known + 1))
            : LocalizationHandler.GetText("LeaderBoardPanel/Unknown", "Unknown");
    }

    /// <summary>Called when the player's place is known; from 0, null if there is none.</summary>
    protected virtual void ShowPlace(int? place) { }

    /// <summary>Turns to the page with the player's own line. Does nothing if the place is unknown or too far down.</summary>
    public void GoToMyPlace()
    {
        if (place is not { } known || known / PageSize >= MaxPages) return;
        pages.SetUp(known / PageSize + 1, MaxPages);
        FetchList(pages.Page).Forget();
    }

    /// <summary>Loads and shows a page. If the player has turned to another page meanwhile, the result is ignored.</summary>
    async Task FetchList(int page)
    {
        var mine = ++requestNumber;
        var found = await Board.GetLeaderBoard((page - 1) * PageSize, PageSize);
        if (IsDestroyed || mine != requestNumber) return;
        if (page > 1 && found is { entry.Count: 0 })   // the page before was full, and the last one
        {
            pages.SetUp(page - 1, page - 1);
            await FetchList(page - 1);
            return;
        }
        rows.Items = found?.entry ?? [];
        if (rows.Shown.FirstOrDefault(entry => Board.SaveOf(entry) != null) is { } own) rows.ScrollTo(own);
        else rows.ScrollToTop();
        if (found == null) QuickMessagePopup.Say(LocalizationHandler.GetText("Common/NoInternet", "No connection. Please try again"));
        else if (found.entry.Count < PageSize) pages.SetUp(page, page);   // this is the last page
        pages.Object.Shown = page > 1 || rows.Shown.Count == PageSize;
        // A list with only the player's line would repeat the best result above it.
        list.Object.Shown = Board.IsShared || page > 1 || rows.Shown.Count > (Mine.Score > 0 ? 1 : 0);
        ((Rect)best.Object.Placement!).Height = list.Object.Shown ? BestHeightAboveList : BestHeightAlone;
    }

    /// <summary>Shows the hunters of an entry's player, then returns to the leaderboard.</summary>
    void ViewEquipment(LeaderBoardEntry entry)
    {
        if (Board.SaveOf(entry) is not { } save || LeaderBoardHandler.Visit is not { } visit) return;
        Close();
        visit(save, static () => Create(static panel => panel.SetUp()));
    }

    protected static Sprite SpriteNamed(string name) => SpriteLibrary.Get(name);
}

/// <summary>The leaderboard of the challenges: cleared tiers, and their total time.</summary>
public sealed class LeaderboardPanel : RankingPanel<LeaderboardPanel>
{
    public Label timeText = null!;

    protected override LeaderBoardHandler Board => ChallengeLeaderBoard.Instance;
    protected override (long Score, long Seconds) Mine => ChallengeLeaderBoard.MyResult;
    protected override string Note => GameUtility.Duration(TimeSpan.FromSeconds(Mine.Seconds));
    protected override IEnumerable<NextGoal> Next => ChallengeSelectPanel.Next;

    public override void Refresh()
    {
        base.Refresh();
        timeText.Text = Note;
    }

    protected override void Fill(RankView row, LeaderBoardEntry entry) =>
        row.SetUp(entry.rank + 1, entry.text, (SpriteNamed("ui/icon-time"), entry.Time), (SpriteNamed("icons/challenges/tier-3"), entry.score));
}

/// <summary>The leaderboard of the tower season. If it is shared, a second tab shows the rewards of each place.</summary>
public sealed class TowerLeaderBoardPanel : RankingPanel<TowerLeaderBoardPanel>
{
    public Label seasonText = null!;
    public GameObject tabs = null!;   // only on a shared leaderboard
    public CellList rewards = null!;
    Cells<Dungeon.LeaderBoardRewardInfo, LBRewardRow> rewardRows = null!;

    protected override LeaderBoardHandler Board => TowerLeaderBoard.Instance;
    protected override (long Score, long Seconds) Mine => TowerLeaderBoard.MyResult;
    protected override IEnumerable<NextGoal> Next => TowerPanel.Next;

    public override void PostInit()
    {
        base.PostInit();
        rewardRows = rewards.Bind<Dungeon.LeaderBoardRewardInfo, LBRewardRow>(static (row, reward) => row.SetUp(reward));
        rewardRows.Items = SheetDataManager.Instance.dungeonMapData.towerLBRewards;
    }

    /// <summary>Marks the rewards that the player's place brings, and scrolls to them.</summary>
    protected override void ShowPlace(int? place)
    {
        if (place is not { } known || rewardRows.Shown.FirstOrDefault(row => row.Includes(known + 1)) is not { } own) return;
        rewardRows.Chosen = own;
        rewardRows.ScrollTo(own);
    }

    public override void Refresh()
    {
        base.Refresh();
        tabs.Shown = Board.IsShared;
        seasonText.Text = SeasonText(DataManager.Instance.towerSaveData.season + 1);
    }

    static string SeasonText(object number) => string.Format(LocalizationHandler.GetText("Tower/SeasonText", "Season {0}"), number);

    protected override void Fill(RankView row, LeaderBoardEntry entry) =>
        row.SetUp(entry.rank + 1, entry.text, (SpriteNamed("icons/dungeons/100000"), entry.score),
            entry.round == "" ? null : (SpriteNamed("ui/icon-calendar"), SeasonText(entry.round)));
}

/// <summary>A line with the rewards that a place on the tower's leaderboard brings at the end of the season.</summary>
public sealed class LBRewardRow : Component, ICell
{
    const string AllOthers = "1000";   // the rank of the last row, which is for all lower places

    public Image paper = null!;
    public Label rankText = null!;
    public RewardStripView rewards = null!;

    public void SetUp(Dungeon.LeaderBoardRewardInfo place)
    {
        rankText.Text = place.rank == AllOthers ? ">" + place.rank : place.rank;
        rewards.SetUp(RewardPackage.Of(place.rewards));
    }

    /// <summary>Marks the player's own place.</summary>
    bool ICell.Chosen { set => paper.outline = value ? Palette.Ember : Color.Clear; }

    void ICell.Clear() { }   // the list has no empty slots
}
