using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Village.Progression.Days;

/// <summary>The inbox: a list of letters, and the selected one with its rewards.</summary>
public sealed class InboxPanel : SinglePanel<InboxPanel>
{
    const float HeightWithRewards = 648;   // of a letter, in canvas units
    const float HeightWithoutRewards = 396;   // of a letter, in canvas units

    public CellList rows = null!;

    public GameObject detailPanel = null!;   // the selected letter and the owl
    public GameObject emptyObj = null!;   // says that there are no letters
    public Rect sheet = null!;   // the selected letter's paper
    public Label title = null!, message = null!;

    /// <summary>The letter's rewards and the button to claim them.</summary>
    public GameObject parcelObj = null!;
    public RewardStripView rewards = null!;
    public Button claimBtn = null!;
    public SkeletonGraphic owl = null!;

    Cells<Inbox, InboxRow>? letters;
    Inbox? selectedInbox;

    public void SetUp()
    {
        letters ??= rows.Bind<Inbox, InboxRow>(static (row, letter) => row.SetUp(letter), OnSelect);
        SetInboxes();
        if (IsOpen)
        {
            Refresh();
            return;
        }
        SoundManager.Play("InboxPanel.owlSFX");
        Show();
    }

    /// <summary>Fills the list and opens the first letter that is unread or can be claimed, or else the first of all.</summary>
    void SetInboxes()
    {
        letters!.Items = InboxHandler.Instance?.Messages ?? [];
        detailPanel.Hide();
        if ((letters.Shown.FirstOrDefault(InboxHandler.IsWaiting) ?? letters.Shown.FirstOrDefault()) is not { } first) return;
        Open(first);
        letters.ScrollTo(first);
    }

    /// <summary>Opens a letter and updates the panel.</summary>
    public void OnSelect(Inbox inbox)
    {
        Open(inbox);
        Refresh();
    }

    /// <summary>Selects a letter and marks it as read. The owl greets. Texts change only in <see cref="Refresh"/>.</summary>
    void Open(Inbox inbox)
    {
        selectedInbox = letters!.Chosen = inbox;
        InboxHandler.Open(inbox);
        SoundManager.Play("InboxPanel.setInboxSfx");
        owl.Animation.Set("greet");
        owl.Animation.Queue("idle", loop: true);
        detailPanel.Show();
    }

    public override void Refresh()
    {
        letters!.Refresh();   // also adds letters that arrive with a new day
        emptyObj.Shown = letters.Shown.Count == 0;
        if (!detailPanel.Shown) return;
        (title.Text, message.Text) = (selectedInbox!.Title, selectedInbox.Text);
        ShowParcel();
    }

    /// <summary>Shows the selected letter's rewards, if it has any.</summary>
    void ShowParcel()
    {
        var hasParcel = selectedInbox!.Rewards.Count > 0;
        parcelObj.Shown = hasParcel;
        sheet.Height = hasParcel ? HeightWithRewards : HeightWithoutRewards;
        if (!hasParcel) return;
        var canClaim = InboxHandler.CanClaim(selectedInbox);
        rewards.SetUp(selectedInbox.Rewards, isClaimed: !canClaim);
        claimBtn.Object.Shown = canClaim;
    }

    /// <summary>Claims the letter's rewards and shows them. Afterwards, opens the next letter that can be claimed.</summary>
    public void ClaimBtn()
    {
        if (selectedInbox is not { } letter || !InboxHandler.Claim(letter)) return;
        RewardPanel.Create(panel => panel.SetUp([.. letter.Rewards], OpenNext));
        letters!.Refresh();
        ShowParcel();
    }

    /// <summary>Opens the first letter whose rewards can be claimed.</summary>
    void OpenNext()
    {
        if (IsOpen && letters!.Shown.FirstOrDefault(InboxHandler.CanClaim) is { } next) OnSelect(next);
    }
}

/// <summary>A pigeonhole in the list, with a letter or empty.</summary>
public sealed class InboxRow : Component, ICell
{
    const float PulledOut = 27;   // how far the selected letter sticks out, in canvas units

    public Image letter = null!;
    public Label titleText = null!;
    public GameObject noticeObj = null!;   // a red dot for letters that are unread or can be claimed
    public GameObject checkObj = null!;   // a check mark for claimed letters

    public void SetUp(Inbox inbox)
    {
        var (isWaiting, status) = (InboxHandler.IsWaiting(inbox), InboxHandler.StatusOf(inbox));
        letter.Object.Show();
        letter.Sprite = SpriteLibrary.Get("days/letter-" + (isWaiting, inbox.type) switch
        {
            (true, InboxType.Reward) => "parcel",
            (true, InboxType.TowerSeason) => "tower",
            (true, _) => "sealed",
            (false, InboxType.Normal) => "read",
            _ => "emptied",
        });
        titleText.Text = inbox.Title;
        (titleText.Kind, titleText.color) = isWaiting ? (TextKind.Strong, Palette.Ink) : (TextKind.Body, Palette.Ink2);
        noticeObj.Shown = isWaiting;
        checkObj.Shown = status == Core.Data.Saves.InboxStatus.Claimed;
        Get<Button>()!.IsOn = true;
    }

    void ICell.Clear()
    {
        letter.Object.Hide();
        Get<Button>()!.IsOn = false;
        ((ICell)this).Chosen = false;
    }

    bool ICell.Chosen
    {
        set
        {
            letter.outline = value ? Palette.Ember : Engine.Drawing.Color.Clear;
            letter.Rect.At = new System.Numerics.Vector2(value ? PulledOut : 0, 0);
        }
    }
}
