using Game.Data.Saves;
using Game.Registry;

namespace Game.Progression;

/// <summary>The idle reward: which watch runs, until when, and how often each was picked today.</summary>
public sealed class OfflineRewardControl : ISavePart
{
    const int None = -1;

    public int selectedOption = None;
    public List<int> numClaimRewards = [];
    public DateTime timeClaim;

    void ISavePart.BeginDay(DateTime now) => ResetDay();

    void ISavePart.TurnBack(DateTime now)
    {
        if (SheetDataManager.Instance.offlineRewardDataSO.listOptions.ElementAtOrDefault(selectedOption) is not { } watch) return;
        var latest = now.AddHours(watch.timeClaim);
        if (timeClaim > latest) timeClaim = latest;
    }

    /// <summary>At the daily reset.</summary>
    public void ResetDay()
    {
        for (var option = 0; option < numClaimRewards.Count; option++) numClaimRewards[option] = 0;
    }

    public bool CanSelect() => selectedOption == None;
    public void OnClaim() => selectedOption = None;
}
