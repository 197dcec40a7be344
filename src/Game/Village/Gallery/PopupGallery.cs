using Engine.Interface;
using Engine.Objects;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Localization;
using Game.Core.Registry;
using Game.Shell.Features;
using Game.Shell.Services;

namespace Game.Village.Gallery;

/// <summary>The developers' scene "Popups": a button for every popup, which opens it with example data.</summary>
public sealed class PopupGallery : Component
{
    /// <summary>The popups by name, each with the function that opens it with example data.</summary>
    public static IReadOnlyList<(string Name, Action Open)> Samples => FeatureRegistry.Samples;

    /// <summary>Holds the buttons.</summary>
    public GameObject buttons = null!;

    protected override void OnStart()
    {
        LocalizationHandler.Init();
        AdController.Instance.Init(isAd: false);   // for the buttons that take gifts of the day
        if (!SheetDataManager.Instance.isReady) SheetDataManager.Instance.InitData();
        AddButtons().Forget();
    }

    /// <summary>Fills the save with example progress and adds the buttons.</summary>
    async Task AddButtons()
    {
        var save = DataManager.Instance;
        await save.SetUpData();
        SampleProfile.Fill(save);
        foreach (var (name, open) in Samples)
        {
            var button = Assets.Copy("SecondButton", buttons);
            button.Name = name;
            button.AllBelow<Label>()[0].Text = name;
            button.Get<Button>()!.Clicked += open;
        }
    }
}
