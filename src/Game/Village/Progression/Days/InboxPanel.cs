using Engine.Drawing;
using Engine.Interface;
using Engine.Objects;
using Engine.Skeletons;
using Game.Shell.Kit;
using Game.Shell.Panels;
using Game.Shell.Rewards;
using Game.Shell.Sound;

namespace Game.Village.Progression.Days;

/// <summary>The post office in the old tree: letters in pigeonholes, and the owl who reads them out.</summary>
public sealed class InboxPanel : SinglePanel<InboxPanel>
{
    const float Tall = 648, Low = 396;   // with a parcel, and without

    public CellList rows = null!;

    /// <summary>The open letter, or the owl's regards.</summary>
    public GameObject detailPanel = null!, emptyObj = null!;
    public Rect sheet = null!;
    public Label title = null!, message = null!;

    /// <summary>What is in it, and the button for it.</summary>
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
        if (IsOpen) return;
        SoundManager.Play("InboxPanel.owlSFX");
        Show();
    }

    /// <summary>The first letter that waits lies open at once.</summary>
    void SetInboxes()
    {
        letters!.Items = [.. InboxHandler.Instance?.Messages ?? []];
        emptyObj.Shown = letters.Shown.Count == 0;
        detailPanel.Hide();
        if ((letters.Shown.FirstOrDefault(InboxHandler.IsWaiting) ?? letters.Shown.FirstOrDefault()) is not { } first) return;
        OnSelect(first);
        letters.ScrollTo(first);
    }

    public void OnSelect(Inbox inbox)
    {
        selectedInbox = letters!.Chosen = inbox;
        InboxHandler.Open(inbox);
        letters.Refresh();
        SoundManager.Play("InboxPanel.setInboxSfx");
        owl.Animation.Set("greet");
        owl.Animation.Queue("idle", loop: true);
        (title.Text, message.Text) = (inbox.Title, inbox.Text);
        detailPanel.Show();
        ShowParcel();
    }

    void ShowParcel()
    {
        var hasParcel = selectedInbox!.Rewards.Count > 0;
        parcelObj.Shown = hasParcel;
        sheet.Height = hasParcel ? Tall : Low;
        if (!hasParcel) return;
        var canClaim = InboxHandler.CanClaim(selectedInbox);
        rewards.SetUp(selectedInbox.Rewards, isClaimed: !canClaim);
        claimBtn.Object.Shown = canClaim;
    }

    public void ClaimBtn()
    {
        if (selectedInbox is not { } letter || !InboxHandler.Claim(letter)) return;
        RewardPanel.Create(panel => panel.SetUp([.. letter.Rewards], OpenNext));
        letters!.Refresh();
        ShowParcel();
    }

    /// <summary>The owl hands over the next parcel by herself.</summary>
    void OpenNext()
    {
        if (IsOpen && letters!.Shown.FirstOrDefault(InboxHandler.CanClaim) is { } next) OnSelect(next);
    }
}

/// <summary>A pigeonhole, with or without a letter.</summary>
public sealed class InboxRow : Component, ICell
{
    const float PulledOut = 27;

    public Image letter = null!;
    public Label titleText = null!;
    public GameObject noticeObj = null!, checkObj = null!;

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
