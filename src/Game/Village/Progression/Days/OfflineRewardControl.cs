using Game.Core;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Village.Progression.Days;

/// <summary>The forest watch: the running watch, when it ends, and how often each choice was made today.</summary>
public sealed class OfflineRewardControl : ISavePart
{
    const int None = -1;   // value of selectedOption while no watch is running

    /// <summary>The running watch, as an index in the table of choices; -1 if there is none.</summary>
    public int selectedOption = None;

    /// <summary>How often each choice was made today.</summary>
    public List<int> numClaimRewards = [];

    /// <summary>When the running watch ends and its reward can be claimed.</summary>
    public DateTime timeClaim;

    static List<OfflineRewardDataSO.OfflineRewardOptionInfo> Options => SheetDataManager.Instance.offlineRewardDataSO.listOptions;

    /// <summary>Adapts the counters of today's choices to the number of choices in the table.</summary>
    void ISavePart.Begin() => Check();
    void ISavePart.BeginDay(DateTime now) => ResetDay();

    /// <summary>After the clock was set back: limits the wait to the watch's full duration.</summary>
    void ISavePart.ShortenWaits(DateTime now)
    {
        if (Options.ElementAtOrDefault(selectedOption) is not { } watch) return;
        var latest = now.AddHours(watch.timeClaim);
        if (timeClaim > latest) timeClaim = latest;
    }

    /// <summary>Adapts the list of counts to the number of choices in the table.</summary>
    public void Check()
    {
        var counts = Options.Count;
        if (numClaimRewards.Count > counts) numClaimRewards.RemoveRange(counts, numClaimRewards.Count - counts);
        while (numClaimRewards.Count < counts) numClaimRewards.Add(0);
    }

    /// <summary>Makes all choices available again. Called at the daily reset.</summary>
    public void ResetDay()
    {
        for (var option = 0; option < numClaimRewards.Count; option++) numClaimRewards[option] = 0;
    }

    /// <summary>How often the choice can still be made today.</summary>
    public int Left(int option) => Math.Max(0, Options[option].num - numClaimRewards.ElementAtOrDefault(option));

    /// <summary>Starts a watch and saves. Returns false if one is running, or if this choice is used up for today.</summary>
    public bool OnSelect(int index)
    {
        Check();
        if (!CanSelect() || Left(index) == 0) return false;
        selectedOption = index;
        numClaimRewards[index]++;
        timeClaim = TimeManager.GetCurrentTime().AddHours(Options[index].timeClaim);
        DataManager.Instance.fullSavePackage.SaveSoon();
        return true;
    }

    /// <summary>No watch is running. True even if all choices have reached their daily limit.</summary>
    public bool CanSelect() => selectedOption == None;

    /// <summary>The running watch's index, or -1. If the table does not have it any more, the last index in the table.</summary>
    public int GetSelectedOption() => selectedOption = Math.Min(selectedOption, Options.Count - 1);

    /// <summary>A watch has ended, and its reward can be claimed.</summary>
    public bool IsReady => !CanSelect() && timeClaim <= TimeManager.GetCurrentTime();

    /// <summary>The player can claim a watch's reward or start a watch.</summary>
    public bool IsWaiting() => CanSelect() ? Enumerable.Range(0, Options.Count).Any(option => Left(option) > 0) : IsReady;

    /// <summary>Ends the watch. The caller grants the reward.</summary>
    public void OnClaim() => selectedOption = None;
}
