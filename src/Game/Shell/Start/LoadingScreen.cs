using Engine.Interface;
using Engine.Objects;
using Game.Core.Data.Localization;
using Game.Shell.Panels;

namespace Game.Shell.Start;

/// <summary>The screen at start-up: a picture and a progress bar.</summary>
public sealed class LoadingScreen : Component
{
    public Label progressText = null!, waitText = null!;
    public Image progressBar = null!;

    public static LoadingScreen? Instance { get; private set; }

    protected override void OnCreated()
    {
        Instance = this;
        Object.Survives = true;
        SetProgress(0);
    }

    public void Show() => Object.Show();

    /// <summary>Shows the progress, from 0 to 1.</summary>
    public void SetProgress(float progress)
    {
        progressBar.Fill = progress;
        progressText.Text = $"{MathF.Round(progress * 100)}%";
        waitText.Text = LocalizationHandler.GetText("LoadingScreen/Text");   // empty until the tables are loaded
    }

    /// <summary>Fades the screen out, then destroys it.</summary>
    public void Hide() => Get<PanelFadeAnimation>()!.Close(Deactive);

    /// <summary>Destroys the screen: it is shown only at start-up.</summary>
    public void Deactive() => Object.Destroy();
}
