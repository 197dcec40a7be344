namespace Game.Data;

/// <summary>Every configuration object of the game.</summary>
public class GameDataConfigSO
{
    public GameInfo gameInfo = new();
    public ItemDictionaryDataSO itemDictionaryData = new();
    public FunctionUnlockDataSO functionUnlockData = new();
}
