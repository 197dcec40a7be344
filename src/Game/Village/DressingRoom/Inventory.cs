using Game.Core.Data.Items;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Village.DressingRoom.Bag;
using Game.Village.DressingRoom.Hunters;
using Game.Village.DressingRoom.Skins;

namespace Game.Village.DressingRoom;

/// <summary>The dressing room: a hunter with the worn items on the left, one of four pages on the right.</summary>
[Template("InventoryPanel")]
public sealed class Inventory : SinglePanel<Inventory>
{
    /// <summary>Raised when a hunter puts on a piece, with the piece worn there before, if any.</summary>
    public static event Action<Equipment?>? onEquip;

    /// <summary>Raised with the index of the shown page, also when the dressing room opens.</summary>
    public static event Action<int>? onChangeTab;

    public CharacterBoard cBoard = null!;
    public Tabs tabs = null!;

    public ItemBoard iBoard = null!;   // the bag: the items that are not worn
    public PointBoard pBoard = null!;
    public SkillBoard sBoard = null!;
    public SkinBoard skinBoard = null!;

    public TabButton pointTab = null!;   // its mark shows unspent ability points
    public TabButton skillTab = null!;   // its mark shows that the player can pay for a skill level
    public TabButton skinTab = null!;   // its mark shows that there are new skins

    /// <summary>The pages, by <see cref="InventoryTab"/>.</summary>
    BoardInf[] Boards => [iBoard, pBoard, sBoard, skinBoard];
    BoardInf Current => Boards[tabs.Current];

    /// <summary>Opens with Zeduz and the first page.</summary>
    public void SetUp()
    {
        foreach (var board in Boards) board.Deactive();
        cBoard.SetUp(0);
        tabs.Current = 0;
        Show();
        onChangeTab?.Invoke(0);
    }

    /// <summary>Switches to a page of the open dressing room.</summary>
    public void Open(InventoryTab tab) => tabs.Open((int)tab);

    /// <summary>Shows the page of the new tab. Called when the tab changes.</summary>
    public void OnChangeBigTab()
    {
        foreach (var board in Boards)
            if (board != Current) board.Deactive();
        Refresh();
        onChangeTab?.Invoke(tabs.Current);
    }

    /// <summary>
    /// Updates the shown page and the marks on the tabs. Also called when the hunter or the worn items have changed.
    /// </summary>
    public override void Refresh()
    {
        cBoard.WriteTexts();
        Current.SetUp();
        UpdateMarks(User);
    }

    /// <summary>Updates the marks on the tabs for points, skills and skins.</summary>
    void UpdateMarks(UserData user)
    {
        var hunter = cBoard.currentCharacter;
        pointTab.NoticeCount = hunter.remainPoint;
        var canLearn = hunter.GetEquipment(0) is not null
            && Enumerable.Range(0, hunter.pointInSkills.Length).Any(skill => new LearntSkill(hunter, skill).IsAffordable);
        skillTab.NoticeCount = canLearn ? -1 : 0;
        skinTab.NoticeCount = SkinBoard.HasNewSkins ? -1 : 0;
    }

    static UserData User => DataManager.Instance.userSaveData;

    protected override void OnEnabled()
    {
        AnyClosed += UpdateAll;
        User.onUpdated += UpdateMarks;
    }

    protected override void OnDisabled()
    {
        AnyClosed -= UpdateAll;
        User.onUpdated -= UpdateMarks;
        base.OnDisabled();
    }

    /// <summary>Updates everything when a panel closes: the player may have bought or crafted something there.</summary>
    void UpdateAll()
    {
        if (!IsOpen || Current == skinBoard) return;   // keeps the skin that is being tried on
        cBoard.UpdateEquipment();
        Refresh();
    }

    /// <summary>Raises <see cref="onEquip"/>.</summary>
    internal static void RaiseEquip(Equipment? before) => onEquip?.Invoke(before);
}
