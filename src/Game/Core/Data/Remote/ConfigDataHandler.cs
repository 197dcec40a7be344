using Engine.Templates;
using Engine.Time;
using Game.Core.Services;

namespace Game.Core.Data.Remote;

/// <summary>Holds the set-up of outside services: the packaged one, until a remote one arrives.</summary>
public static class ConfigDataHandler
{
    public const string Path = "SdkConfig";

    public static SDKConfigData? configData { get; private set; }

    /// <summary>Raised with each record that replaces the packaged one.</summary>
    public static event Action<SDKConfigData>? onUpdate;

    /// <summary>Takes a record as JSON. Throws for a text that is none.</summary>
    public static void ApplyData(string data)
    {
        configData = Saves.SaveJson.FromText<SDKConfigData>(data) ?? throw new FormatException("the record is empty");
        onUpdate?.Invoke(configData);
    }

    /// <summary>The record in force. A remote one that arrives while the packaged one loads wins.</summary>
    public static async Task<SDKConfigData?> GetConfig()
    {
        if (configData != null || !Assets.Has(Path)) return configData;
        await Tasks.NextFrame();
        return configData ??= Assets.Data<SDKConfigData>(Path);
    }
}
