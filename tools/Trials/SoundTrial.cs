/*
 * Plays scenes of the game through PlayTrial while MeasuringSpeakers take the place of the sound
 * output, and prints a table of loudness. Run takes each wanted entry of Scenes twice, with music
 * and then without: it resets the dice and the save, hands the entry's condition to the speakers,
 * plays the scene and reads the results from the speakers. The conditions look at the state of the
 * game, except for the defeat, where PlayDefeat sets isBeaten for its condition to read.
 */
using Engine;
using Engine.Interface;
using Engine.Sound;
using Game;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Journey.Battlefield.Arenas;
using Game.Journey.Campaign;
using Game.Journey.Campaign.Stage;
using Game.Shell.Overlays;
using Game.Shell.Sound;
using Game.Village.Blacksmith.Forge;
using Game.Village.Blacksmith.Wishes;

namespace Trials;

/// <summary>Measures the loudness of some scenes of the game, without a sound card.</summary>
sealed class SoundTrial : IDisposable
{
    const string Fight = "1-2-2", BossFight = "1-2-5", FirstLevel = "1-1-1";   // levels of the campaign
    const int Dungeon = 2;   // its id, for the scene "bombs"
    const int Stage = 9;   // of that dungeon, counted from 0
    const string Bombs = "8,19,25,28";   // ids of the cards in the scene "bombs"

    readonly MeasuringSpeakers speakers = new();
    readonly PlayTrial trial;
    bool isBeaten;   // the hunters have died in the scene "defeat"

    public SoundTrial()
    {
        // Set before PlayTrial is created, so that these speakers are already in place when the
        // game starts.
        Speakers.Current = speakers;
        trial = new PlayTrial();
    }

    /// <summary>All scenes: how they are played, and when the sound counts.</summary>
    IEnumerable<(string Name, Func<bool> IsMeasuring, Action Play)> Scenes =>
    [
        ("village", static () => true, () => trial.Game.Run(60)),
        ("fight", IsFighting, () => trial.Level(Fight, seed: 1)),
        ("boss", IsFighting, () => trial.Level(BossFight, seed: 1)),
        ("bombs", IsFighting, () => trial.Dungeon(Dungeon, tier: -1, seed: 1, Stage, most: 1, Bombs)),
        ("smithy", static () => BlackSmithPanel.Instance is { IsOpen: true }, VisitSmith),
        ("wish", static () => GachaPanel.Instance is { IsOpen: true }, Wish),
        ("defeat", () => isBeaten, PlayDefeat),
    ];

    /// <summary>Plays scenes with and without music, and prints their loudness.</summary>
    /// <param name="wanted">Names of scenes; if empty, all.</param>
    public void Run(string[] wanted, bool listsClips)
    {
        // Reading the names plays nothing, since the scenes are only delegates here; each wanted
        // name is checked before the first scene starts.
        foreach (var name in wanted) Arguments.OneOf(Scenes.Select(static scene => scene.Name), name);
        Console.WriteLine($"{"",-16} {"seconds",7} {"LUFS",7} {"music",7} {"effects",8} {"peak dB",8}");
        foreach (var scene in Scenes.Where(scene => wanted.Length == 0 || wanted.Contains(scene.Name)))
            foreach (var hasMusic in (bool[])[true, false])
            {
                // Dice and strength are set again for each pass, so that both passes of a scene
                // start alike and differ in the music setting.
                Dice.Source = new Random(1);
                Strength.OnDay(7).ApplyToSave();
                SoundManager.isMusicEnabled = hasMusic;
                // Must come before Play. The condition is passed as a function because its answer
                // changes while the scene runs.
                speakers.Begin(scene.IsMeasuring);
                scene.Play();
                var name = scene.Name + (hasMusic ? "" : ", no music");
                Console.WriteLine($"{name,-16} {speakers.All.Seconds,7:0} {speakers.All.Lufs,7:0.0} {speakers.Music.Lufs,7:0.0} "
                    + $"{speakers.Effects.Lufs,8:0.0} {speakers.All.PeakDb,8:0.0}");
                if (!listsClips) continue;
                foreach (var clip in speakers.Played.CountBy(static one => one.Clip).OrderByDescending(static one => one.Value))
                    Console.WriteLine($"  {clip.Value,4}  {clip.Key}");
            }
        // Equal errors of all scenes are printed once, below the table.
        foreach (var error in trial.TakeErrors().Distinct()) Console.WriteLine($"ERROR {error}");
    }

    /// <summary>
    /// Needs both a living hunter and a running arena zone, so time outside the zones or after a
    /// death does not count.
    /// </summary>
    static bool IsFighting() => PlayerController.Instance is { isDead: false } && HeadlessGame.All<BattleArenaZone>().Exists(static zone => zone.IsRunning);

    void VisitSmith()
    {
        BlackSmithPanel.Create(static panel => panel.SetUp());
        trial.Game.Run(20);
        BlackSmithPanel.Instance!.Close();
        trial.Game.Run(3);
    }

    /// <summary>Draws several legend wishes at once and opens them.</summary>
    void Wish()
    {
        // Sets the currency to exactly the amount of one multiple draw, whatever the save held
        // before.
        DataManager.Instance.currency.legendWish = Wishing.MultiCount;
        GachaPanel.Create(static panel => panel.SetUp());
        trial.Game.Run(5);
        GachaPanel.Instance!.amuletBtn.Get<Button>()!.OnPointerClick(null);
        trial.Game.Run(4);
        GachaPanel.Instance.gachaCutScene.OnOpenAll();
        trial.Game.Run(4);
        GachaPanel.Instance.Close();
        trial.Game.Run(2);
    }

    /// <summary>Starts a fight in which the hunters die.</summary>
    void PlayDefeat()
    {
        CampaignGameController.StartCampaign(SheetDataManager.Instance.chapterData.Find(FirstLevel)!);
        trial.Game.WaitFor(static () => PlayerController.Instance is { IsReady: true } && !LevelLoading.Instance.IsShown);
        trial.Game.Run(3);
        // The first zone is started directly, so nobody has to walk there; the level must be
        // loaded by now.
        HeadlessGame.All<BattleArenaZone>()[0].OnActive();
        trial.Game.Run(5);
        PlayerController.Instance!.SetHealth(0, 0);
        // Set before Dead, so that sounds which start within that call are already measured.
        isBeaten = true;
        PlayerController.Instance.Dead();
        trial.Game.Run(15);
        // Reset before the way home, which keeps the village out of the result and lets the next
        // pass begin unmeasured.
        isBeaten = false;
        Controller.GoHome();
        trial.Game.WaitForVillage();
    }

    public void Dispose()
    {
        // The trial ends while the measuring speakers are still set; only then do silent ones
        // replace them.
        trial.Dispose();
        Speakers.Current = new SilentSpeakers();
    }
}
