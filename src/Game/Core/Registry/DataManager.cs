using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;

namespace Game.Core.Registry;

/// <summary>
/// Owns the player's save: loads or creates it, gives access to its parts, and saves it regularly. Its object survives
/// scene changes.
/// </summary>
public sealed partial class DataManager : Component, IFrame
{
    const int AutoSaveSeconds = 30;   // from one autosave to the next
    const int FocusSaveSeconds = 5;   // at least, between two saves for losing the focus
    const int CheckSeconds = 1;   // from one call of CheckTime to the next

    public static DataManager Instance { get; private set; } = null!;

    /// <summary>The current save. Until <see cref="isInit"/> it is an empty one.</summary>
    public FullSavePackage fullSavePackage { get; private set; } = new();

    /// <summary>The save is loaded, and all its parts can be used.</summary>
    public bool isInit { get; private set; }

    /// <summary>There was input from the player since the last autosave.</summary>
    [NotAuthored] public bool isAlive;

    double lastSaveTime;   // Clock.RealNow when the game was loaded, or last saved for losing the focus
    Task? settingUp;   // the last attempt to load the save; null before the first

    protected override void OnCreated()
    {
        if (Instance != null) return;
        Instance = this;
        if (Object.Parent is null) Object.Survives = true;
        World.Current.Closing += SaveOnClosing;
    }

    protected override void OnDestroyed()
    {
        if (World.IsRunning) World.Current.Closing -= SaveOnClosing;
        fullSavePackage.End();
    }

    /// <summary>Loads the save at the start of the game. Further calls return the same task, or try again if it failed.</summary>
    public Task SetUpData() => settingUp = settingUp is null or { IsFaulted: true } ? SetUp() : settingUp;

    /// <summary>Loads the save, writes it at once, and starts the autosaves and the regular checks of the time.</summary>
    async Task SetUp()
    {
        SaveStatus.ReportLoad(await Open());
        SaveStatus.ReportWrite(await Task.Run(() => SaveUtility.Instance.Save(fullSavePackage)));

        isInit = true;
        lastSaveTime = Clock.RealNow;
        CallLater(AutoSave, AutoSaveSeconds, every: AutoSaveSeconds);
        CallLater(() => fullSavePackage.CheckTime(), CheckSeconds, every: CheckSeconds);
        if (CurrencyManager.Instance != null) CurrencyManager.Instance.Init();
    }

    /// <summary>One frame: notes whether the player did anything, for <see cref="AutoSave"/>.</summary>
    public void Frame() => isAlive |= Devices.AnyActivity;

    // Automatic saving

    /// <summary>Runs every 30 seconds. Saves only if there was input since the last time and no stage is running.</summary>
    public void AutoSave()
    {
        if (!isInit || !isAlive || IsStageRunning()) return;
        isAlive = false;
        fullSavePackage.SaveSoon();
    }

    /// <summary>Whether a stage is running. Set by the storey of fights, which this one cannot call directly.</summary>
    public static Func<bool> IsStageRunning { get; set; } = static () => false;

    /// <summary>Saves when the window loses its focus, but not again within 5 seconds.</summary>
    protected override void OnFocus(bool focused)
    {
        if (focused || !isInit || Clock.RealNow - lastSaveTime <= FocusSaveSeconds) return;
        lastSaveTime = Clock.RealNow;
        fullSavePackage.SaveSoon();
    }

    /// <summary>Saves when the window is closed, since many changes are only written with the next save.</summary>
    void SaveOnClosing()
    {
        if (!isInit) return;
        CurrencyManager.Instance?.Refund();
        fullSavePackage.SaveNow();
    }

    /// <summary>Resets the parts of the save for a new day, before <see cref="TimeManager.onDailyRefresh"/> is raised.</summary>
    public void OnCheckNewDay() => fullSavePackage.BeginDay(TimeManager.GetCurrentTime());
}
