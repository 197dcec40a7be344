using Game.Core;
using Game.Core.Data.Saves;
using Game.Core.Registry;

namespace Game.Village.Progression.Days;

/// <summary>The forest watch: which one runs, until when, and how often each was picked today.</summary>
public sealed class OfflineRewardControl : ISavePart
{
    const int None = -1;

    public int selectedOption = None;
    public List<int> numClaimRewards = [];
    public DateTime timeClaim;

    static List<OfflineRewardDataSO.OfflineRewardOptionInfo> Options => SheetDataManager.Instance.offlineRewardDataSO.listOptions;

    void ISavePart.Begin() => Check();
    void ISavePart.BeginDay(DateTime now) => ResetDay();

    /// <summary>Nobody waits longer than the watch takes.</summary>
    void ISavePart.ShortenWaits(DateTime now)
    {
        if (Options.ElementAtOrDefault(selectedOption) is not { } watch) return;
        var latest = now.AddHours(watch.timeClaim);
        if (timeClaim > latest) timeClaim = latest;
    }

    /// <summary>One count for each watch that the table has.</summary>
    public void Check()
    {
        var counts = Options.Count;
        if (numClaimRewards.Count > counts) numClaimRewards.RemoveRange(counts, numClaimRewards.Count - counts);
        while (numClaimRewards.Count < counts) numClaimRewards.Add(0);
    }

    /// <summary>At the daily reset.</summary>
    public void ResetDay()
    {
        for (var option = 0; option < numClaimRewards.Count; option++) numClaimRewards[option] = 0;
    }

    public int Left(int option) => Math.Max(0, Options[option].num - numClaimRewards.ElementAtOrDefault(option));

    /// <summary>Begins a watch. False if one runs, or if this one was picked often enough today.</summary>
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

    public bool CanSelect() => selectedOption == None;

    /// <summary>The watch that runs, or -1; one that the table has lost becomes its last.</summary>
    public int GetSelectedOption() => selectedOption = Math.Min(selectedOption, Options.Count - 1);

    public bool IsReady => !CanSelect() && timeClaim <= TimeManager.GetCurrentTime();

    /// <summary>A watch has ended, or one can be begun.</summary>
    public bool IsWaiting() => CanSelect() ? Enumerable.Range(0, Options.Count).Any(option => Left(option) > 0) : IsReady;

    public void OnClaim() => selectedOption = None;
}
