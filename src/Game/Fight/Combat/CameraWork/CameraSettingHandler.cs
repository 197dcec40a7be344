using Engine.Objects;
using Game.Shell.Settings;

namespace Game.Fight.Combat.CameraWork;

/// <summary>Shows light effects if the player has chosen high graphics quality. Belongs on the camera's object.</summary>
public sealed class CameraSettingHandler : Component
{
    /// <summary>The light effects over the scene.</summary>
    public GameObject? settings;

    protected override void OnEnabled()
    {
        SettingPanel.onGraphicChanged += SetActivePostProcessing;
        SetActivePostProcessing(SettingPanel.isHD);
    }

    protected override void OnDisabled() => SettingPanel.onGraphicChanged -= SetActivePostProcessing;

    /// <summary>Shows or hides the light effects.</summary>
    public void SetActivePostProcessing(bool active)
    {
        if (settings is not null) settings.Shown = active;
    }
}
