using Engine.Drawing;
using Engine.Motion;
using Engine.Objects;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Services;
using Game.Shell.Services;

namespace Game.Shell.Start;

/// <summary>The first scene. Shows the title, starts the services meanwhile, and opens the loading scene.</summary>
public sealed class InitLoader : Component
{
    const int MillisecondsBeforeServices = 500;   // from the title's start until the services start
    const int TitleMilliseconds = 1700;   // from the start of the services until the title fades out
    const int FadeOutMilliseconds = 300;

    public AnimationController title = null!;

    /// <summary>Starts to read the pictures of the title and of the loading screen.</summary>
    protected override void OnCreated()
    {
        SpriteLibrary.ReadAhead("title/");
        SpriteLibrary.ReadAhead("ui/bar-");   // reads the whole page of drawings
    }

    protected override void OnStart() => Load().Forget();

    /// <summary>Starts the services while the title is visible, then opens the loading scene.</summary>
    async Task Load()
    {
        var next = Scenes.Load(SceneKey.LOADING);
        await next.Loaded();
        SpriteLibrary.ReadAhead("themes/forest/layer-");   // for the loading screen
        await Tasks.RealDelay(MillisecondsBeforeServices);
        if (await CloudServicesManager.Init())
        {
            AttributionHandler.Init();
            SocialSDK.Init();
        }
        AdController.Instance.Init(isAd: true);
        LocalizationHandler.Init();
        await Tasks.RealDelay(TitleMilliseconds);
        title.SetTrigger("Close");
        await Tasks.Delay(FadeOutMilliseconds);
        await next.Activate();
    }
}
