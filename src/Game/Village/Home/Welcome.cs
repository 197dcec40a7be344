using System.Numerics;
using Engine.Interface;
using Engine.Templates;
using Engine.Time;
using Game.Core.Data.Saves;
using Game.Core.Registry;
using Game.Journey.Campaign.Lessons;
using Game.Shell.Popups;

namespace Game.Village.Home;

/// <summary>Welcomes a new player and leads to the first lesson.</summary>
static class Welcome
{
    /// <summary>The player who has been welcomed since the game was started.</summary>
    static UserData? welcomedPlayer;

    /// <summary>
    /// Lets the play button start the first lesson, and welcomes the player or, the next times, only points at the button. Called
    /// each time a player who has not finished the first lesson comes to the village.
    /// </summary>
    public static void SetUp(HomeController village)
    {
        village.RegisterPlayGameEvent(TutorialData.StartLesson);
        if (welcomedPlayer == DataManager.Instance.userSaveData) village.ShowHomeTut();
        else ShowDialog().Forget();
    }

    /// <summary>Shows the welcome once the village is visible, then points at the play button.</summary>
    static async Task ShowDialog()
    {
        welcomedPlayer = DataManager.Instance.userSaveData;
        await HomeController.UntilVisible();
        if (HomeController.Instance is not { Object.IsActive: true }) return;   // the player has already left
        var box = await DialogBox.CreateAsync();
        box.SetUp(Assets.Data<TutorialData>(nameof(TutorialData)).npcTutDialog, () => PointAtPlay(box.PressedAt));
    }

    /// <summary>
    /// Points at the play button after the dialogue. Its last line asks the player to press Play: if the press that closed it was
    /// on the play button, the lesson starts at once.
    /// </summary>
    /// <param name="pressedAt">Where that press was, in window pixels; null if it was a key.</param>
    static void PointAtPlay(Vector2? pressedAt)
    {
        if (HomeController.Instance is not { } village) return;
        village.ShowHomeTut();
        if (pressedAt is { } place && Pointers.At(place) is { } met && met == village.homeTutObj?.Parent) village.OnClickPlayGame();
    }
}
