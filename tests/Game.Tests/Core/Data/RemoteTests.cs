/*
 * Checks how remote settings reach the game. The first test writes a settings file, lets a
 * RemoteConfigHandler live for one frame and reads what it made of the file. The second hands
 * service settings to ConfigDataHandler as JSON and looks at what its subscribers receive.
 */
using Engine;
using Engine.Objects;
using Game.Core.Data.Remote;
using Game.Core.Services;

namespace Game.Tests.Core.Data;

public class RemoteTests
{
    const string Default = "event Default, end 0, inbox ''";

    /// <summary>
    /// Each setting falls back by itself: "soon" gives end 0 while inbox 'x' is kept. The end
    /// 9999999999999999999 exceeds a long, and null stands for a missing file.
    /// </summary>
    [Theory]
    [InlineData("""{"HolidayEvent": 2, "HolidayEventEnd": "639000000000000000", "Inbox": "H4sI"}""", "event Chirstmas, end 639000000000000000, inbox 'H4sI'")]
    [InlineData("""{"HolidayEvent": "7", "HolidayEventEnd": "soon", "Inbox": "x", "SdkConfig": "{"}""", "event Default, end 0, inbox 'x'")]
    [InlineData("""{"HolidayEvent": "two", "HolidayEventEnd": "9999999999999999999"}""", Default)]
    [InlineData("""{"HolidayEventEnd": "-5"}""", Default)]
    [InlineData("[1, 2]", Default)]
    [InlineData("{ torn", Default)]
    [InlineData(null, Default)]
    public void Game_becomes_ready_even_with_missing_or_invalid_remote_settings(string? file, string result)
    {
        // The path is static, so it must be set before the handler runs.
        RemoteConfigHandler.SettingsFile = Path.GetTempFileName();
        if (file != null) File.WriteAllText(RemoteConfigHandler.SettingsFile, file);
        else File.Delete(RemoteConfigHandler.SettingsFile);

        using var world = new World();
        var remote = new GameObject("Remote").Add<RemoteConfigHandler>();
        world.Frame();

        Assert.True(remote.isReady);
        Assert.Equal(result, $"event {remote.holidayEvent}, end {remote.eventEndDay.Ticks}, inbox '{remote.inbox}'");
    }

    [Fact]
    public void Remote_settings_of_services_replace_the_packaged_ones()
    {
        SDKConfigData? heard = null;
        ConfigDataHandler.onUpdate += data => heard = data;
        ConfigDataHandler.ApplyData("""{"adConfig": {"configs": [{"key": 1, "value": 30}, {"key": "SKIP_AD", "value": 1}]}}""");
        Assert.Same(heard, ConfigDataHandler.configData);
        var ads = heard!.adConfig;
        // Keys may be numbers or names, and a property without an entry yields null.
        Assert.Equal((30, 1, null), (ads.Get(EAdConfigProperty.COOLDOWN), ads.Get(EAdConfigProperty.SKIP_AD), ads.Get(EAdConfigProperty.GAMECOUNT)));
    }
}
