using Engine.Objects;
using Engine.Time;
using Game.Data.Localization;
using Game.Services;

namespace Game.Shell.Start;

/// <summary>The first scene: it shows the makers' mark while the loading scene gets ready.</summary>
public sealed class InitLoader : Component
{
    const int BeforeServices = 500, MarkStands = 2000;   // milliseconds

    protected override void OnStart() => Load().Forget();

    static async Task Load()
    {
        var next = Scenes.Load(SceneKey.LOADING);
        await next.Loaded();
        await Tasks.Delay(BeforeServices);
        AdController.Instance.Init(isAd: true);
        LocalizationHandler.Init();
        await Tasks.Delay(MarkStands);
        await next.Activate();
    }
}
