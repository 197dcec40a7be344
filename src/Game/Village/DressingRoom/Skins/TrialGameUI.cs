using Game.Fight.Combat.Flow;
using Game.Shell.Panels;

namespace Game.Village.DressingRoom.Skins;

/// <summary>The controls of a skin trial, with a button to return to the village.</summary>
public sealed class TrialGameUI : SinglePanel<TrialGameUI>
{
    bool isLeaving;
    Action? back;

    public override PanelLayer Layer => PanelLayer.Ground;

    /// <param name="back">Called when the player is back in the village.</param>
    public void SetUp(Action? back)
    {
        this.back = back;
        Active();
    }

    public override void OnBack() => Leave();

    /// <summary>Ends the trial and opens the village.</summary>
    public void Leave()
    {
        if (isLeaving) return;
        isLeaving = true;
        Controller.GoHome(back);
    }
}
