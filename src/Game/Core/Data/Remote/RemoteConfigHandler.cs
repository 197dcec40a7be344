using System.Globalization;
using System.Text.Json;
using Engine;
using Engine.Objects;
using Engine.Time;
using Game.Core.Services;

namespace Game.Core.Data.Remote;

/// <summary>Holidays with an event of their own. Default: none.</summary>
public enum HolidayEventType { Default, Halloween, Chirstmas }

/// <summary>
/// Settings that can change without a new build: services, messages for the inbox, the holiday event. They come from a
/// JSON file. Mistakes in it are logged, and the game starts without the setting.
/// </summary>
public sealed class RemoteConfigHandler : Component
{
    const long LargestFile = 4 << 20;   // bytes

    static readonly JsonDocumentOptions lenient = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    public static RemoteConfigHandler Instance { get; private set; } = null!;

    /// <summary>The path of the JSON file with the settings, set by the program.</summary>
    public static string SettingsFile { get; set; } = "";

    /// <summary>The settings have been read, or outside services cannot be used.</summary>
    public bool isReady { get; private set; }

    /// <summary>When the holiday event ends. Without a setting this is in the past, and the event is ignored.</summary>
    public DateTime eventEndDay { get; private set; }

    /// <summary>Default if the settings name no holiday. The game's own calendar then decides.</summary>
    public HolidayEventType holidayEvent { get; private set; }

    /// <summary>The messages for the player's inbox as JSON, which may be compressed. Empty if there are none.</summary>
    public string inbox { get; private set; } = "";

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
    }

    protected override void OnStart() => ReadWhenServicesStarted().Forget();

    /// <summary>Waits until outside services have started, then reads the settings. Skips that if they cannot be used.</summary>
    async Task ReadWhenServicesStarted()
    {
        if (await CloudServicesManager.Init()) GetDataAndActive();
        else isReady = true;
    }

    /// <summary>Reads the settings file and applies all settings.</summary>
    public void GetDataAndActive()
    {
        var values = Read(SettingsFile);
        Apply("SdkConfig", static value => { if (value.Length > 0) ConfigDataHandler.ApplyData(value); });
        Apply("Inbox", value => inbox = value);
        Apply("HolidayEvent", value => holidayEvent = ParseEvent(value));
        Apply("HolidayEventEnd", value => eventEndDay = ParseTicks(value));
        isReady = true;

        void Apply(string key, Action<string> take)
        {
            try { take(values.GetValueOrDefault(key, "")); }
            catch (Exception error) { Log.Error(error, $"remote setting {key}"); }
        }
    }

    /// <summary>The settings by name. None if the file is missing or damaged.</summary>
    static Dictionary<string, string> Read(string file)
    {
        try
        {
            if (!File.Exists(file)) return [];
            if (new FileInfo(file).Length > LargestFile) throw new InvalidDataException("the file is too large");
            using var json = JsonDocument.Parse(File.ReadAllBytes(file), lenient);
            var values = new Dictionary<string, string>();
            foreach (var member in json.RootElement.EnumerateObject()) values[member.Name] = member.Value.ToString();
            return values;
        }
        catch (Exception error)
        {
            Log.Error(error, $"reading {file}");
            return [];
        }
    }

    static HolidayEventType ParseEvent(string value) =>
        int.TryParse(value, CultureInfo.InvariantCulture, out var number) && Enum.IsDefined((HolidayEventType)number)
            ? (HolidayEventType)number
            : HolidayEventType.Default;

    static DateTime ParseTicks(string value) =>
        long.TryParse(value, CultureInfo.InvariantCulture, out var ticks) && ticks >= 0 && ticks <= DateTime.MaxValue.Ticks
            ? new DateTime(ticks)
            : default;
}
