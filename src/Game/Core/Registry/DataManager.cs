using Engine;
using Engine.Input;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Saves;
using Game.Core.Data.Wallet;

namespace Game.Core.Registry;

/// <summary>
/// Owns the player's save: loads it or makes a new one, hands out its parts, and writes it from time to time. It stands
/// on an object that survives scene changes.
/// </summary>
public sealed partial class DataManager : Component, IFrame
{
    const int AutoSaveSeconds = 30, FocusSaveSeconds = 5, LookSeconds = 1;

    public static DataManager Instance { get; private set; } = null!;

    public FullSavePackage fullSavePackage { get; private set; } = new();

    /// <summary>The save is loaded and every part of it ready.</summary>
    public bool isInit { get; private set; }

    /// <summary>The player has touched a key, a button or the screen since the last autosave.</summary>
    [NotAuthored] public bool isAlive;

    double lastSaveTime;
    Task? settingUp;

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

    /// <summary>Once, at the start of the game: afterwards every part can be used.</summary>
    public Task SetUpData() => settingUp = settingUp is null or { IsFaulted: true } ? SetUp() : settingUp;

    async Task SetUp()
    {
        SaveStatus.Loaded(await Open());
        SaveStatus.Wrote(await Task.Run(() => SaveUtility.Instance.Save(fullSavePackage)));

        isInit = true;
        lastSaveTime = Clock.RealNow;
        CallLater(AutoSave, AutoSaveSeconds, every: AutoSaveSeconds);
        CallLater(() => fullSavePackage.Look(), LookSeconds, every: LookSeconds);
        if (CurrencyManager.Instance != null) CurrencyManager.Instance.Init();
    }

    public void Frame() => isAlive |= Devices.AnyActivity;

    // When the file is written without being asked

    /// <summary>Every 30 seconds if the player was there and no stage is being played.</summary>
    public void AutoSave()
    {
        if (!isInit || !isAlive || IsStageRunning()) return;
        isAlive = false;
        fullSavePackage.SaveSoon();
    }

    /// <summary>Answered by whoever leads the stages.</summary>
    public static Func<bool> IsStageRunning { get; set; } = static () => false;

    protected override void OnFocus(bool focused)
    {
        if (focused || !isInit || Clock.RealNow - lastSaveTime <= FocusSaveSeconds) return;
        lastSaveTime = Clock.RealNow;
        fullSavePackage.SaveSoon();
    }

    /// <summary>Much of what players do asks for no write of its own; closing the window must not lose it.</summary>
    void SaveOnClosing()
    {
        if (!isInit) return;
        CurrencyManager.Instance?.GiveFareBack();
        fullSavePackage.SaveNow();
    }

    /// <summary>The daily reset. It comes before anybody else hears of the new day.</summary>
    public void OnCheckNewDay() => fullSavePackage.BeginDay(TimeManager.GetCurrentTime());
}
