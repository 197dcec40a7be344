using Engine.Objects;
using Engine.Storage;
using Engine.Time;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Enemies;
using Game.Fight.Hunters;
using Game.Journey.Campaign.Screens;
using Game.Shell.Overlays;

namespace Game.Journey.Battlefield.Arenas;

/// <summary>
/// The cut scene in which a boss arrives. Its object is hidden in the arena; showing it starts its animation, which moves
/// the actor and the point that the camera follows. It ends only once, also when skipped, behind a transition that hides
/// how the real boss replaces the actor.
/// </summary>
public sealed class SamuraiCutSceneTimelineController : Component, ICutScene
{
    const string SeenKey = "isFisrtCutScene";   // preference: 1 once the player has seen the scene
    const float SecondsUntilSkip = 1.5f;   // until the skip button appears: players may still press the jump key, which chooses buttons
    const float SkippableSeconds = 15;   // after which the skip button disappears
    const float TotalSeconds = 17.5f;   // after which the scene ends by itself

    /// <summary>Longest time in seconds that the transition waits for the boss.</summary>
    const float BossTimeout = 3;

    /// <summary>Followed by the camera.</summary>
    public GameObject cams = null!;

    /// <summary>Button that skips the scene. Shown from the second viewing on.</summary>
    public GameObject skipObj = null!;

    /// <summary>Seconds from the camera's return to the hunters until the screen is covered.</summary>
    public float timeSetBoss = 1;

    /// <summary>Raised at the end of the scene, also when skipped, with the seconds since its start.</summary>
    public static event Action<double>? onWatched;

    Action? onEnded;
    double begun;   // Clock.SceneSeconds when the cut scene began

    /// <summary>Plays the scene, then calls back. Until then the hunters are invulnerable and the controls hidden.</summary>
    public void SetUp(Action onEnded)
    {
        (this.onEnded, begun) = (onEnded, Clock.SceneSeconds);
        var isSeen = Preferences.GetInt(SeenKey) != 0;
        Preferences.Set(SeenKey, 1);
        skipObj.Hide();
        CampaignGameUI.Instance?.Close();
        SetInvulnerable(true);
        Object.Show();
        CameraController.Instance?.Target = cams;
        if (isSeen) CallLater(skipObj.Show, SecondsUntilSkip);
        CallLater(HideSkip, SkippableSeconds);
        CallLater(EndCutScene, TotalSeconds);
    }

    /// <summary>Hides the skip button. From then on the scene cannot be skipped.</summary>
    public void HideSkip() => skipObj.Hide();

    /// <summary>Ends the scene now, unless the skip button is hidden.</summary>
    public void OnSkip()
    {
        if (!skipObj.Shown) return;
        HideSkip();
        CancelCall(EndCutScene);
        Finish().Forget();
    }

    /// <summary>Returns the camera to the hunters, and ends the scene a moment later.</summary>
    public void EndCutScene()
    {
        ReturnCamera();
        CallLater(Cover, timeSetBoss);
    }

    /// <summary>Starts <see cref="Finish"/> without waiting for it.</summary>
    void Cover() => Finish().Forget();

    /// <summary>
    /// Covers the screen, calls back so that the boss replaces the actor, and uncovers the screen once the boss is there.
    /// </summary>
    async Task Finish()
    {
        var transition = Transitioner.Instance;
        if (transition != null) await transition.Trigger();
        if (!Object.IsDestroyed)
        {
            Object.Hide();
            onWatched?.Invoke(Clock.SceneSeconds - begun);
            onEnded?.Invoke();
            CampaignGameUI.Instance?.SetUp();
        }
        if (transition != null)
        {
            var latest = Clock.Now + BossTimeout;
            await Tasks.Until(() => Crowd.HasBoss || Clock.Now >= latest);
            await transition.Release();
        }
        CampaignGameUI.Instance?.BeginFight();
    }

    /// <summary>
    /// Undoes what the scene has changed for the hunters, the camera and the light, also if it was interrupted.
    /// </summary>
    protected override void OnDisabled()
    {
        CancelAllCalls();
        SetInvulnerable(false);
        ReturnCamera();
        CameraController.Instance?.DeactiveDark();
    }

    /// <summary>Makes the hunters invulnerable while they cannot move.</summary>
    static void SetInvulnerable(bool isOn) => PlayerController.Instance?.isVulnerable = !isOn;

    /// <summary>Lets the camera follow the hunters again, if it still follows the scene.</summary>
    void ReturnCamera()
    {
        if (CameraController.Instance is not { } camera || camera.Target != cams) return;
        camera.Target = camera.Hunter;
        camera.CloseUp(1);
    }
}
