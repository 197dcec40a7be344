using Engine.Templates;
using Engine.Time;
using Game.Core.Services;

namespace Game.Core.Data.Remote;

/// <summary>Holds the settings of outside services: the packaged ones, until remote ones arrive.</summary>
public static class ConfigDataHandler
{
    /// <summary>The name of the asset with the packaged settings.</summary>
    public const string Path = "SdkConfig";

    /// <summary>
    /// The current settings; null until <see cref="GetConfig"/> has loaded the packaged ones or remote ones have arrived.
    /// </summary>
    public static SDKConfigData? configData { get; private set; }

    /// <summary>Raised when remote settings replace the current ones.</summary>
    public static event Action<SDKConfigData>? onUpdate;

    /// <summary>Replaces the settings by those of a JSON text. Throws if it is invalid.</summary>
    public static void ApplyData(string data)
    {
        configData = Saves.SaveJson.FromText<SDKConfigData>(data) ?? throw new FormatException("the settings are empty");
        onUpdate?.Invoke(configData);
    }

    /// <summary>The current settings. Loads the packaged ones if no others have arrived yet; null if there are none.</summary>
    public static async Task<SDKConfigData?> GetConfig()
    {
        if (configData != null || !Assets.Has(Path)) return configData;
        await Tasks.NextFrame();
        return configData ??= Assets.Data<SDKConfigData>(Path);
    }
}
