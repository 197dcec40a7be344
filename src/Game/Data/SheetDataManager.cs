using Engine.Objects;

namespace Game.Data;

/// <summary>
/// Where every feature reads its configuration. It is built once, while the loading screen stands; after
/// <see cref="isReady"/> nobody changes it.
/// </summary>
public sealed class SheetDataManager : Component
{
    public static SheetDataManager Instance { get; private set; } = null!;

    GameDataConfigSO gameData = new();

    /// <summary>Every configuration object has been built.</summary>
    [NotAuthored] public bool isReady;

    public GameInfo gameInfo => gameData.gameInfo;
    public ItemDictionaryDataSO itemDictionaryData => gameData.itemDictionaryData;
    public FunctionUnlockDataSO functionUnlockData => gameData.functionUnlockData;

    protected override void OnCreated()
    {
        if (Instance != null)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.Survives = true;
    }
}
