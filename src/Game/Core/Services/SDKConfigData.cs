using System.Text.Json.Serialization;
using Engine.Templates;

namespace Game.Core.Services;

/// <summary>Settings of the outside services. Remote settings can replace the packaged ones.</summary>
public sealed class SDKConfigData : DataAsset
{
    public SDKIdConfig sdkIdConfig = new();
    public AdConfig adConfig = new();
    public bool useAdTest_AdsService, adapterDebug, intergrationHelper;
    public AttributionEnvironment attributionEnvironment;
}

public enum AttributionEnvironment { Sandbox, Production }

/// <summary>Keys and ids that the services need.</summary>
public sealed class SDKIdConfig
{
    public ID[] ids = [];

    public sealed class ID
    {
        public EIDType key;
        public string[] values = [];
    }
}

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

public sealed class AdProperty
{
    public EAdConfigProperty key;
    public int value;
}

[JsonConverter(typeof(JsonStringEnumConverter<EAdConfigProperty>))]
public enum EAdConfigProperty { STARTAFTER, COOLDOWN, GAMECOUNT, OPENAD_ENABLED, SKIP_AD }
