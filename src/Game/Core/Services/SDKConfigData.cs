using System.Text.Json.Serialization;
using Engine.Templates;

namespace Game.Core.Services;

/// <summary>Settings of the outside services. Remote settings can replace the packaged ones.</summary>
public sealed class SDKConfigData : DataAsset
{
    public SDKIdConfig sdkIdConfig = new();
    public AdConfig adConfig = new();

    /// <summary>For testing the services. The game itself does not read these.</summary>
    public bool useAdTest_AdsService, adapterDebug, intergrationHelper;
    public AttributionEnvironment attributionEnvironment;
}

/// <summary>Whether the attribution service counts what it receives (production) or only tests it (sandbox).</summary>
public enum AttributionEnvironment { Sandbox, Production }

/// <summary>Keys and ids that the services need.</summary>
public sealed class SDKIdConfig
{
    public ID[] ids = [];

    /// <summary>The values of one kind of key or id.</summary>
    public sealed class ID
    {
        public EIDType key;
        public string[] values = [];
    }
}

/// <summary>Keys and ids of an advertising service, of a service that mediates between several, and of attribution.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<EIDType>))]
public enum EIDType
{
    ADS_SERVICE_APP_KEY, ADS_SERVICE_INTERSTITIAL_AD, ADS_SERVICE_REWARD_AD, ADS_SERVICE_BANNER_AD, ADS_SERVICE_OPEN_AD, ADS_SERVICE_NATIVE_AD,
    MEDIATION_APP_KEY, MEDIATION_INTERSTITIAL_AD, MEDIATION_REWARD_AD, MEDIATION_BANNER_AD, MEDIATION_OPEN_AD, MEDIATION_NATIVE_AD, ATTRIBUTION,
}

/// <summary>When advertisements are shown.</summary>
public sealed class AdConfig
{
    public AdProperty[] configs = [];

    /// <summary>Null for a property that is not set.</summary>
    public int? Get(EAdConfigProperty key) => Array.Find(configs, config => config.key == key)?.value;
}

/// <summary>One setting for advertisements.</summary>
public sealed class AdProperty
{
    public EAdConfigProperty key;
    public int value;
}

/// <summary>Settings for advertisements. The game reads only OPENAD_ENABLED and SKIP_AD: 0 is no, 1 is yes.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<EAdConfigProperty>))]
public enum EAdConfigProperty { STARTAFTER, COOLDOWN, GAMECOUNT, OPENAD_ENABLED, SKIP_AD }
