using Game.Data.Saves;
using Game.Tests.Shell;

namespace Game.Tests.Campaign;

public sealed class LevelTests
{
    [Fact]
    public void The_first_level_can_be_won_by_walking_and_striking()
    {
        using var village = new Village();
        using var hunters = new Wanderer(village, Wanderer.Level(1, 1, 1));

        Assert.True(hunters.Play(seconds: 180));

        var record = DataManager.Instance.campaignSaveData.GetLevelData(1, 1, 1, 0)!;
        Assert.True(record.isFinished);
        Assert.True(DataManager.Instance.campaignSaveData.IsUnlocked(1, 1, 2, 0));
    }
}
