using Engine.Templates;

namespace Game.Core.Data;

/// <summary>What may differ from build to build.</summary>
public sealed class BuildSettings : DataAsset
{
    /// <summary>16 bytes as 32 hexadecimal digits: the cipher of the save file.</summary>
    public string saveKey = "";
}
