using Game.Core.Data.Items;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Village.DressingRoom.Bag;
using Game.Village.DressingRoom.Hunters;
using Game.Village.DressingRoom.Skins;

namespace Game.Village.DressingRoom;

/// <summary>The hunters' dressing room: a hunter with everything worn on the left, one of four pages on the right.</summary>
[Template("InventoryPanel")]
public sealed class Inventory : SinglePanel<Inventory>
{
    /// <summary>Somebody was dressed; the argument is what was worn there before, null for an empty place.</summary>
    public static event Action<Equipment?>? onEquip;

    public static event Action<int>? onChangeTab;

    public CharacterBoard cBoard = null!;
    public Tabs tabs = null!;

    public ItemBoard iBoard = null!;
    public PointBoard pBoard = null!;
    public SkillBoard sBoard = null!;
    public SkinBoard skinBoard = null!;

    BoardInf[] Boards => [iBoard, pBoard, sBoard, skinBoard];
    BoardInf Current => Boards[tabs.Current];

    /// <summary>Every visit begins with Zeduz and the bag.</summary>
    public void SetUp()
    {
        foreach (var board in Boards) board.Deactive();
        Show();
        cBoard.SetUp(0);
        tabs.Current = 0;
        OnChangeBigTab();
    }

    public void Open(InventoryTab tab) => tabs.Open((int)tab);

    /// <summary>Another tab was chosen.</summary>
    public void OnChangeBigTab()
    {
        foreach (var board in Boards)
            if (board != Current) board.Deactive();
        Current.SetUp();
        onChangeTab?.Invoke(tabs.Current);
    }

    /// <summary>The hunter or what he wears has changed.</summary>
    public void Refresh() => Current.SetUp();

    protected override void OnEnabled() => AnyClosed += LookAgain;

    protected override void OnDisabled()
    {
        AnyClosed -= LookAgain;
        base.OnDisabled();
    }

    /// <summary>The smith melts, merchants sell: whatever lay over the room may have changed what is in it.</summary>
    void LookAgain()
    {
        if (!IsOpen || !iBoard.Object.Shown) return;
        cBoard.OnDressed();
        iBoard.SetTab();
    }

    internal static void RaiseEquip(Equipment? before) => onEquip?.Invoke(before);
}
