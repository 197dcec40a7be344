using System.Numerics;
using Engine;
using Game.Fight.Combat.CameraWork;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Journey.Campaign.Stage;
using Game.Shell.Overlays;
using Game.Shell.Sound;
using Game.Shell.Start;

namespace Game.Village.DressingRoom.Skins;

/// <summary>A map without enemies in which the player can try out a set of skins. Nothing from it is saved.</summary>
public sealed class TrialSkinMapController : GameController
{
    const int Dungeons = 7;   // the trial uses a random map of a random dungeon
    const int MapsPerDungeon = 2;

    static readonly Vector2 Start = new(0, -3);   // where the hunters appear

    public static TrialSkinMapController? Instance { get; private set; }

    public CampaignMapBuilder builder = null!;

    /// <summary>The map's gate would lead nowhere. It stays shut, since there are no enemies whose defeat could open it.</summary>
    public override bool OpensGateAtEnd => true;

    /// <summary>Reports that the scene is open. <see cref="StartTrialSkin"/> then sets up the trial.</summary>
    protected override void OnStart() => Instance = this;

    /// <summary>Leaves the village and opens the trial.</summary>
    /// <param name="skinSet">The last four digits of the skins' item ids.</param>
    /// <param name="back">Called when the player is back in the village.</param>
    public static void StartTrialSkin(string skinSet, Action? back = null) =>
        Controller.Open(SceneKey.TRIAL_SKIN, static () => Instance, stage => stage.SetUp(skinSet, back));

    async Task SetUp(string skinSet, Action? back)
    {
        var player = await SpawnHunters();
        ClearListeners();
        Current = this;
        (isProcessing, isFinished) = (true, false);

        await builder.SetUpPremap(Dice.Range(1, Dungeons + 1), Dice.Range(0, MapsPerDungeon));
        builder.ConfineCamera();
        player.animPars.Get<AnimControlPlayer>()!.SetSkin(skinSet, isTrial: true);
        player.SetUp();
        player.SetPosition(Start, 1);
        CameraController.Instance?.Snap();
        SoundManager.Instance?.PlayMusic(SFX.theme, MusicVolume);
        TrialGameUI.Instance?.SetUp(back);
        RaiseStageStart();
        LevelLoading.Instance.TriggerClose();
    }
}
