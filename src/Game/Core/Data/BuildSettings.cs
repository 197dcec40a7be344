using Engine.Templates;

namespace Game.Core.Data;

/// <summary>Settings that can differ between builds.</summary>
public sealed class BuildSettings : DataAsset
{
    /// <summary>The encryption key of the save file: 16 bytes as 32 hexadecimal digits.</summary>
    public string saveKey = "";
}
