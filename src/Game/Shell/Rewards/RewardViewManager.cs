using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Game.Core.Data;
using Game.Shell.Kit;

namespace Game.Shell.Rewards;

/// <summary>Shows a list of rewards as cards.</summary>
public sealed class RewardViewManager : Component
{
    const float RowHeight = 234;   // canvas units

    /// <summary>The number of visible rows; more can be scrolled. The half row shows that there are more.</summary>
    const float MostRows = 2.5f;

    /// <summary>The template of a card.</summary>
    [NamesTemplate] public string view = "RewardCard";

    /// <summary>Shown if there are no rewards.</summary>
    public GameObject? emptyObj;

    public ScrollView? scrollRect;

    public Rect? contentSingle;   // the parent of the cards in a single line
    public Rect? contentMultiple;   // their parent in several lines, which scroll

    /// <summary>More cards than this number get several lines.</summary>
    public int mostInOneLine = 5;

    readonly List<RewardView> rewardViews = [];
    float? oneRowHeight;   // height of the background for one row

    /// <summary>Shows these rewards instead of the earlier ones. Leaves out those with an amount of 0.</summary>
    /// <param name="delay">Milliseconds until the cards appear.</param>
    /// <param name="paper">
    /// The background of the cards. Its height in the template is for one row, and it grows by the others, up to
    /// <see cref="MostRows"/>.
    /// </param>
    public void SetUp(List<RewardPackage> rewardPacks, int delay, Rect? paper = null)
    {
        foreach (var rewardView in rewardViews) rewardView.SetActive(false);
        emptyObj?.Hide();
        if (paper != null)
        {
            var rows = Math.Clamp(MathF.Ceiling((float)rewardPacks.Count / mostInOneLine), 1, MostRows);
            paper.Height = (oneRowHeight ??= paper.Height) + (rows - 1) * RowHeight;
        }
        CancelAllCalls();
        if (delay == 0) Fill(rewardPacks);
        else CallLater(() => Fill(rewardPacks), delay / 1000f);
    }

    /// <summary>Shows a card for each reward, in one line or several.</summary>
    void Fill(List<RewardPackage> rewardPacks)
    {
        var parent = contentSingle;
        if (scrollRect != null)
        {
            var isSingle = rewardPacks.Count <= mostInOneLine;
            parent = isSingle ? contentSingle : contentMultiple;
            contentSingle?.Object.Shown = isSingle;
            contentMultiple?.Object.Shown = !isSingle;
            scrollRect.Content = parent;
        }

        foreach (var line in rewardPacks)
        {
            if (line.amount == 0) continue;
            var free = Get(parent!.Object);
            free.SetUp(line);
            free.SetActive(true);
        }
        emptyObj?.Shown = rewardPacks.Count == 0;
    }

    /// <summary>Returns a free card or a new one, still hidden, below that parent.</summary>
    public RewardView Get(GameObject parent)
    {
        foreach (var rewardView in rewardViews)
        {
            if (rewardView.Object.Shown) continue;
            rewardView.Object.SetParent(parent);
            return rewardView;
        }
        var created = Assets.CopyHidden(Assets.Template(view), parent).Get<RewardView>()!;
        rewardViews.Add(created);
        return created;
    }

    /// <summary>Writes the cards' texts in the current language.</summary>
    public void Refresh()
    {
        foreach (var view in rewardViews) view.Refresh();
    }

    /// <summary>Lets the rewards fly to their counters. Only an animation: it grants nothing.</summary>
    public void FlyToCounters()
    {
        foreach (var rewardView in rewardViews)
            if (rewardView is { Object.IsActive: true, rewardPack: { } line }) FlyingPictures.Send(line, rewardView.card.Object);
    }

    /// <summary>Hides all cards with an animation.</summary>
    public void Close()
    {
        CancelAllCalls();
        foreach (var rewardView in rewardViews)
            if (rewardView.Object.Shown) rewardView.DoHide();
    }
}
