using System.Diagnostics;
using System.Globalization;
using System.Numerics;
using Engine;
using Engine.Drawing;
using Engine.Input;
using Engine.Interface;
using Engine.Objects;
using Engine.Time;
using Game;
using Game.Core.Registry;
using Game.Fight.Combat.Flow;
using Game.Fight.Hunters;
using Game.Fight.Hunters.ScreenControls;
using Game.Journey.Battlefield.Maps;
using Game.Journey.Campaign.Stage;
using Game.Journey.Dungeon;
using Game.Journey.Dungeon.AutoPlay;
using Game.Journey.Dungeon.Run;
using Game.Journey.DungeonModes;
using Game.Journey.DungeonModes.Tower;
using Game.Shell.Features;
using Game.Shell.Overlays;
using Game.Shell.Panels;
using Game.Shell.Start;
using Game.Village.DressingRoom.Skins;

namespace Desktop;

/// <summary>
/// Plays the game by a script, for developers: "await Settings; tap Settings; 1; picture settings.png; key Escape".
/// <code>
/// 2.5                  waits 2.5 seconds
/// await NAME           waits until this object can be tapped
/// tap NAME, tap 60,40  taps an object, given by the end of its path, or a place in the window
/// point NAME           moves the mouse onto it
/// key D, down D, up D  presses and releases, only presses, only releases a key; RightShift+F1 means both at once
/// level 1-2-3          starts a level; waits until the village is open, as do the next two
/// dungeon 0 13 7,11    starts dungeon 0 at stage 13 with two cards; "dungeon 0" keeps its saved progress
/// door Shop            opens a feature of the village, even if it is locked; measures how long its panel takes to appear
/// set 7                shows another set of the current dungeon
/// trial SET            starts the trial of a set's skins
/// auto                 lets the hunters play every level by themselves from now on
/// place 52 -3          moves the hunters there
/// picture FILE         writes a picture of the window
/// film blow 12 5       writes twelve pictures, one every five frames: blow-00.png and so on; the game waits for each
/// count                restarts counting pictures
/// frames               prints the longest frame since then, and how long panels took to appear
/// time, memory         prints how long the program has been running, and how much memory it uses
/// </code>
/// </summary>
sealed class Walk(string text, Tally tally)
{
    const int HeldFrames = 4;
    const double LongestWait = 60;   // seconds to wait for an object to appear

    readonly Queue<string> steps = new(text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries));
    double waitsUntil;   // real time until which no step runs; the time limit while an object is awaited
    Action? release;   // releases the keys or the finger that the last step holds
    long releasedAt;   // the frame in which that happens
    string? awaited;   // an object that must be possible to tap before the next step runs
    double? requestedAt;   // real time at which a door was opened whose panel has not appeared yet
    bool playsLevels;
    (string Name, int Count, int Every, int Frame) film;

    /// <summary>True while filming: then every frame must be shown, however long a picture takes.</summary>
    public bool IsFilming => film.Frame < film.Count * film.Every;

    public bool IsDone => IsAtLastWait && Clock.RealNow >= waitsUntil;

    /// <summary>True once only the last wait is left, during which a person may play.</summary>
    public bool IsAtLastWait => steps.Count == 0 && !IsFilming && release == null && awaited == null;

    /// <summary>Runs the next steps; call it between two frames. Returns the file name of a picture to take now, or null.</summary>
    public string? Update()
    {
        if (playsLevels) PlayLevel();
        if (requestedAt is { } since && PanelManager.Instance!.Panels.Any(panel => panel.ShownAt >= since && HasAppeared(panel)))
        {
            tally.AddPanel((Clock.RealNow - since) * 1000);
            requestedAt = null;
        }
        if (release != null)
        {
            if (Clock.Frames < releasedAt) return null;
            release();
            release = null;
        }
        if (IsFilming)
        {
            var frame = film.Frame++;
            return frame % film.Every == 0 ? $"{film.Name}-{frame / film.Every:00}.png" : null;
        }
        if (awaited != null)
        {
            if (!CanTap(awaited))
                return Clock.RealNow < waitsUntil ? null : throw new InvalidOptionException($"\"{awaited}\" could not be tapped for {LongestWait} s");
            (awaited, waitsUntil) = (null, 0);
        }
        if (Clock.RealNow < waitsUntil || !steps.TryPeek(out var step) || !IsReadyFor(step)) return null;
        steps.Dequeue();
        try { return Run(step); }
        catch (Exception error) when (error is ArgumentException or FormatException)
        {
            throw new InvalidOptionException($"the step \"{step}\" is not possible: {error.Message}");
        }
    }

    /// <summary>False for a page whose screen is still loading.</summary>
    static bool HasAppeared(Panel panel) => panel is { IsOpen: true, IsLoading: false } && panel.Object.Parent?.Owner<Panel>() is not { IsLoading: true };

    string? Run(string step)
    {
        var (verb, what) = step.Split(' ', 2) is [var first, var rest] ? (first, rest) : (step, "");
        switch (verb)
        {
            case "picture": return what;
            case "film" when what.Split(' ') is [var name, var count, var every]: film = (name, int.Parse(count), int.Parse(every), 0); break;
            case "key": Hold(() => ForEachKey(what, DeviceFeed.Press), () => ForEachKey(what, DeviceFeed.Release)); break;
            case "down": ForEachKey(what, DeviceFeed.Press); break;
            case "up": ForEachKey(what, DeviceFeed.Release); break;
            case "tap": Tap(what); break;
            case "point": Point(what); break;
            case "await": (awaited, waitsUntil) = (what, Clock.RealNow + LongestWait); break;
            case "level": CampaignGameController.StartCampaign(DataManager.Instance.campaignSaveData.OpenUpTo(what)); break;
            case "dungeon": OpenDungeon(what.Split(' ')); break;
            case "door":
                requestedAt = Clock.RealNow;
                Door.Parse(what).Open();
                break;
            case "set": StageSet.Change(BattleDungeonController.Instance!.mainMap!, int.Parse(what) - 1); break;
            case "trial": TrialSkinMapController.StartTrialSkin(what); break;
            case "auto": playsLevels = true; break;
            case "place": PlaceHunters(what.Split(' ')); break;
            case "count": tally.Restart(); break;
            case "frames": Console.WriteLine(tally.Smoothness); break;
            case "memory": Console.WriteLine($"holds {Environment.WorkingSet >> 20} MB"); break;
            case "time": Console.WriteLine($"after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms"); break;
            case var wait when double.TryParse(wait, CultureInfo.InvariantCulture, out var seconds): waitsUntil = Clock.RealNow + seconds; break;
            default: throw new InvalidOptionException($"the step \"{step}\" is unknown; src/Desktop/Walk.cs lists all steps");
        }
        return null;
    }

    /// <summary>Starts a dungeon: "0", or "0 13 7,11,12" for stage 13 with those cards.</summary>
    static void OpenDungeon(string[] what)
    {
        var id = int.Parse(what[0]);
        var known = SheetDataManager.Instance.dungeonMapData.dungeonStageData;
        if (!known.TryGetValue(id, out var dungeon)) throw new ArgumentException($"there is no dungeon {id}, but {string.Join(", ", known.Keys)}");
        if (what.Length > 1)
        {
            var stage = int.Parse(what[1]);
            if (stage < 1 || stage > dungeon.stages.Count) throw new ArgumentException($"it has the stages 1 to {dungeon.stages.Count}");
            var cards = what.Skip(2).SelectMany(static list => list.Split(','));
            RunKinds.Of(id).Record = new DungeonSaveData(id, isUnlocked: true)
            {
                battleId = "walk", stage = stage - 1, step = what.Length > 2 ? StageStep.Ready : StageStep.Begin,
                buffs = [.. cards.Select(static card => new DungeonBuffSaveData(int.Parse(card), level: 1, isUsed: false))],
            };
        }
        else if (RunKinds.Of(id) is TowerClimb)   // has no record before the player opens the tower
            DataManager.Instance.towerSaveData.saves.TryAdd(id, new DungeonSaveData(id, isUnlocked: true));
        BattleDungeonController.StartDungeon(id);
    }

    /// <summary>Hides the controls and lets the hunters play the level with the auto-play of dungeons.</summary>
    static void PlayLevel()
    {
        if (GameController.Current is not CampaignGameController level) return;
        if (OnScreenKeyHandler.Instance is not { IsActive: true } controls || LevelLoading.Instance.IsShown) return;
        controls.Object.Hide();
        new GameObject("AutoPlay", level.Object).Add(new PlayerDungeonBehaviorController()).StartAuto();
    }

    static void PlaceHunters(string[] at)
    {
        if (at is not [var x, var y]) Log.Error("write \"place 52 -3\"");
        else if (PlayerController.Instance is not { } hunters) Log.Error("there are no hunters in this scene");
        else hunters.Object.Position = new Vector2(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture));
    }

    /// <summary>False if the step needs a scene that is not open yet, or that is about to change.</summary>
    static bool IsReadyFor(string step) => step.Split(' ')[0] switch
    {
        "level" or "dungeon" or "trial" => Scenes.ActiveIndex > 1 && !LevelLoading.Instance.IsShown,
        "set" => BattleDungeonController.Instance is { mainMap: not null } && !LevelLoading.Instance.IsShown,
        "door" or "place" => Scenes.ActiveIndex is not (0 or 1)   // also in the developers' scenes
            && LoadingScreen.Instance is null && LevelLoading.Instance is not { IsShown: true },
        _ => true,
    };

    void Hold(Action press, Action release)
    {
        press();
        (this.release, releasedAt) = (release, Clock.Frames + HeldFrames);
    }

    /// <summary>Calls an action for one key, or for several at once: "RightShift+F1".</summary>
    static void ForEachKey(string keys, Action<Key> action)
    {
        var known = Enum.GetNames<Key>();
        foreach (var key in keys.Split('+'))
            action(known.Contains(key) ? Enum.Parse<Key>(key)
                : throw new InvalidOptionException($"no key is called \"{key}\": there are {string.Join(", ", known)}"));
    }

    void Tap(string name)
    {
        if (Middle(name) is { } at) Hold(() => DeviceFeed.TouchDown(0, at), () => DeviceFeed.TouchUp(0, at));
        else Log.Error($"there is no \"{name}\" to tap");
    }

    static void Point(string name)
    {
        if (Middle(name) is { } at) DeviceFeed.Point(at);
        else Log.Error($"there is no \"{name}\" to point at");
    }

    /// <summary>True if the object is inside the window and not covered by another one.</summary>
    static bool CanTap(string name)
    {
        if (Middle(name) is not { } at || at.X < 0 || at.Y < 0 || at.X >= Screen.Width || at.Y >= Screen.Height) return false;
        return Pointers.At(at) is { } under && Path(under).EndsWith("/" + name);
    }

    /// <summary>Returns the centre of an object in window pixels, found by the end of its path, or a place given as "x,y".</summary>
    static Vector2? Middle(string name)
    {
        if (name.Split(',') is [var x, var y]) return new Vector2(float.Parse(x, CultureInfo.InvariantCulture), float.Parse(y, CultureInfo.InvariantCulture));
        var found = World.Current.Roots.SelectMany(static root => root.AllBelow<Rect>()).LastOrDefault(rect => Path(rect.Object).EndsWith("/" + name));
        return found?.Object.Owner<Canvas>() is { } canvas ? Vector2.Transform(found.Object.ToWorld(found.Centre), canvas.ToWindow) : null;
    }

    static string Path(GameObject one) => (one.Parent is { } parent ? Path(parent) : "") + "/" + one.Name;
}

/// <summary>An option, or a step of --walk, that is not possible. The message is for the developer who wrote it; the game itself works.</summary>
sealed class InvalidOptionException(string message) : Exception(message);
