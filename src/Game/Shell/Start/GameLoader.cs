using Engine;
using Engine.Drawing;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Data.Remote;
using Game.Core.Registry;
using Game.Core.Services;
using Game.Shell.Overlays;
using Game.Shell.Pools;
using Game.Shell.Popups;
using Game.Shell.Services;

namespace Game.Shell.Start;

/// <summary>
/// Prepares tables and save while the village loads, then opens the village. After an error the player can try again or
/// close the game; the save file is not written in that state.
/// </summary>
public sealed class GameLoader : Component
{
    const double SecondsToWaitForAd = 4;   // longest wait until the first advertisement is loaded
    const int FullBarMilliseconds = 1500;   // how long the loading screen stays after the village has opened

    // For TroublePanel: with the English text, since the table of texts may be missing
    static readonly (string Key, string English) FilesErrorText = ("TroublePanel/Files", "Some of the game's files are missing or damaged.");
    static readonly (string Key, string English) SaveErrorText = ("TroublePanel/Save", "Your progress could not be opened. Nothing in it was changed.");

    protected override void OnStart() => Load().Forget();

    /// <summary>Shows the loading screen, loads the village, and opens it when tables and save are ready.</summary>
    static async Task Load()
    {
        SpriteLibrary.ReadAhead("hub/");
        await Tasks.NextFrame();   // then all components of the scene have started
        var loadingScreen = (await GameObjectSpawner.Instance!.GetAsync(nameof(LoadingScreen)))!.Get<LoadingScreen>()!;
        loadingScreen.Show();

        SceneLoader? village = null;
        await RetryUntilDone("opening the village", FilesErrorText, async () =>
        {
            village = new SceneLoader(SceneKey.MENU);
            village.onSceneLoading += loadingScreen.SetProgress;
            await village.Loaded();
        });
        village!.onScenePresented += () => Finish(loadingScreen).Forget();
        await village.ActiveScene(Prepare());
    }

    /// <summary>Reads the tables, then the save.</summary>
    static async Task Prepare()
    {
        await RetryUntilDone("reading the tables", FilesErrorText, PrepareTables);
        await RetryUntilDone("reading the save", SaveErrorText, DataManager.Instance.SetUpData);
    }

    static async Task PrepareTables()
    {
        var tables = SheetDataManager.Instance;
        await tables.SetUp(static () => RemoteConfigHandler.Instance.isReady);
        if (!tables.isReady) throw new InvalidDataException(tables.failure);
    }

    /// <summary>Closes the loading screen, then shows an advertisement and reports an earlier crash, if there are any.</summary>
    static async Task Finish(LoadingScreen loadingScreen)
    {
        await Tasks.RealDelay(FullBarMilliseconds);
        loadingScreen.Hide();

        var ads = AdController.Instance;
        var until = Clock.Now + SecondsToWaitForAd;
        await Tasks.Until(() => !ads.ShowsAds || ads.IsOpenAdAvailable() || Clock.Now >= until);
        ads.ShowOpenAd();
        if (CrashReports.UnreadLog is { } notes) ReportCrash(notes).Forget();
        ReportMissingPictures().Forget();
    }

    /// <summary>Tells the player where the notes on the crash are. Reported only once.</summary>
    static async Task ReportCrash(string notes)
    {
        await MessagePanel.Say(string.Format(LocalizationHandler.GetText("Common/Crashed"), notes));
        CrashReports.MarkRead();
    }

    /// <summary>Tells the player once, in the village, why some pictures are replaced by a checked pattern.</summary>
    static async Task ReportMissingPictures()
    {
        await Tasks.Until(static () => Texture.AreSomeMissing && Scenes.ActiveName == SceneKey.MENU && !LevelLoading.Instance.IsShown);
        await MessagePanel.Say(LocalizationHandler.GetText(FilesErrorText.Key, FilesErrorText.English));
    }

    /// <summary>Runs a step. After an error, repeats it whenever the player wants to try again.</summary>
    /// <param name="what">Names the step in the log.</param>
    /// <param name="trouble">Tells the player what is wrong.</param>
    static async Task RetryUntilDone(string what, (string Key, string English) trouble, Func<Task> step)
    {
        while (true)
            try
            {
                await step();
                return;
            }
            catch (Exception error)
            {
                Log.Error(error, what);
                await TroublePanel.AskToRetry(LocalizationHandler.GetText(trouble.Key, trouble.English), error.Message);
            }
    }
}
