using Engine;
using Engine.Objects;
using Game.Core.Data.Remote;
using Game.Core.Data.Rewards;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Shell.Features;

namespace Game.Village.Progression.Days;

/// <summary>Reads the letters from the remote settings, marks them as read and grants their rewards.</summary>
public sealed class InboxHandler : Component
{
    public static InboxHandler? Instance { get; private set; }

    /// <summary>All letters, also those for other players. Null if there are none or they cannot be read.</summary>
    [NotAuthored] public Inboxes? inboxes;

    static UserProgressSaveData Progress => DataManager.Instance.userProgressSaveData;

    protected override void OnCreated() => Instance ??= this;

    protected override void OnStart()
    {
        if (RemoteConfigHandler.Instance is { } remote) Read(remote.inbox);
    }

    /// <summary>Replaces all letters. If the delivery is faulty, logs that and keeps none.</summary>
    /// <param name="delivery">The JSON of <see cref="Inboxes"/>, plain or compressed. Empty if there are no letters.</param>
    public void Read(string delivery)
    {
        inboxes = null;
        if (delivery.Length == 0) return;
        try
        {
            var read = SaveJson.FromText<Inboxes>(Inboxes.Unpack(delivery));
            read?.inboxes.RemoveAll(static message => message is null);
            foreach (var message in read?.inboxes ?? []) message.EnsureId();
            inboxes = read;
        }
        catch (Exception error) { Log.Error(error, "reading the messages"); }
    }

    /// <summary>The letters that have arrived for this player, in order. A letter that was opened once stays.</summary>
    public IEnumerable<Inbox> Messages
    {
        get
        {
            var player = DataManager.Instance.userSaveData.loginData?.id;
            return (inboxes?.inboxes ?? []).Where(message => (message.targetedUserId.Length == 0 || message.targetedUserId == player)
                && (StatusOf(message) != InboxStatus.None || LetterCondition.IsMet(message.when)));
        }
    }

    /// <summary>The letter is unread, or its rewards can be claimed.</summary>
    public static bool IsWaiting(Inbox message) => StatusOf(message) == InboxStatus.None || CanClaim(message);

    /// <summary>The letter has rewards that the player has not claimed yet.</summary>
    public static bool CanClaim(Inbox message) => StatusOf(message) != InboxStatus.Claimed && message.Rewards.Count > 0;

    public static InboxStatus StatusOf(Inbox message) => Progress.GetInboxStatus(message.id);

    /// <summary>How many letters are unread or can be claimed.</summary>
    public int Waiting => Messages.Count(IsWaiting);

    /// <summary>Marks an unread letter as read, saves, and updates the red dots.</summary>
    public static void Open(Inbox message)
    {
        if (StatusOf(message) != InboxStatus.None) return;
        Progress.SetInboxStatus(message.id, InboxStatus.Read);
        DataManager.Instance.fullSavePackage.Save();
        NoticeIcon.RecheckState();
    }

    /// <summary>Grants a letter's rewards and saves immediately. Returns false if there is nothing to claim.</summary>
    public static bool Claim(Inbox message)
    {
        if (!CanClaim(message)) return false;
        Progress.SetInboxStatus(message.id, InboxStatus.Claimed);
        RewardHandleController.Instance.ApplyReward([.. message.Rewards], message.Place);
        return true;
    }
}
